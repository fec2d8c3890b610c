import { Alert } from 'react-native';
import { type AlertPresenter, type AlertRequest, OK_CHOICE } from './alertTypes';
import { isInBackground, onForeground } from './appState';

export type { AlertPresenter, AlertRequest, PresentedAlert } from './alertTypes';

/** Each alert waits for the one before: Android puts an open one away, unread, for the next. */
let lastAnswer: Promise<unknown> = Promise.resolve();
const openQuestions = new Set<string>();

/** Shows the phone's own alert; gives the chosen key, or null when it was dismissed. */
export function systemAlert(request: AlertRequest): Promise<string | null> {
  const question = request.choices ? JSON.stringify(request) : null;
  // A button that was pressed twice while the app was busy asks once.
  if (question && openQuestions.has(question)) return Promise.resolve(null);
  if (question) openQuestions.add(question);
  const answer = lastAnswer
    .then(() => ask(request))
    .finally(() => question && openQuestions.delete(question));
  lastAnswer = answer.catch(() => {});
  return answer;
}

/**
 * Android forgets an alert that is asked for while another app is in front, and one that is open while it
 * draws the app anew; the answer would never come. So it is shown again whenever the app comes to the front.
 */
function ask({ title, message, choices, dismissible = false }: AlertRequest) {
  return new Promise<string | null>((resolve) => {
    let timesShown = 0;
    const show = () => {
      timesShown += 1;
      const time = timesShown;
      Alert.alert(
        title,
        message,
        (choices ?? [OK_CHOICE]).map(({ key, label, destructive }) => ({
          text: label,
          style: destructive ? 'destructive' : key === 'cancel' ? 'cancel' : 'default',
          onPress: () => answer(key),
        })),
        {
          cancelable: dismissible,
          // Android says so too of what it puts away by itself.
          onDismiss: () => {
            if (dismissible && time === timesShown) answer(null);
          },
        },
      );
    };
    const stopShowing = onForeground(show);
    const answer = (key: string | null) => {
      stopShowing();
      resolve(key);
    };
    if (!isInBackground()) show();
  });
}

/** Only the browser needs a presenter; the phone brings its own alerts. */
export function setAlertPresenter(_presenter: AlertPresenter | null): void {}
