import { Alert } from 'react-native';
import { type AlertPresenter, type AlertRequest, OK_CHOICE } from './alertTypes';

export type { AlertPresenter, AlertRequest, PresentedAlert } from './alertTypes';

/** Shows the phone's own alert; gives the chosen key, or null when it was dismissed. */
export function systemAlert(request: AlertRequest): Promise<string | null> {
  return new Promise((resolve) => {
    Alert.alert(
      request.title,
      request.message,
      (request.choices ?? [OK_CHOICE]).map(({ key, label, destructive }) => ({
        text: label,
        style: destructive ? 'destructive' : key === 'cancel' ? 'cancel' : 'default',
        onPress: () => resolve(key),
      })),
      { cancelable: request.dismissible ?? false, onDismiss: () => resolve(null) },
    );
  });
}

/** Only the browser needs a presenter; the phone brings its own alerts. */
export function setAlertPresenter(_presenter: AlertPresenter | null): void {}
