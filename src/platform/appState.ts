import { AppState } from 'react-native';
import { lookAtTimeZone } from './timeZone';

const onAppState = (matches: (state: string) => boolean) => (listener: () => void) => {
  const subscription = AppState.addEventListener('change', (state) => {
    if (matches(state)) listener();
  });
  return () => subscription.remove();
};

/** Calls the listener each time the app comes back to the foreground. */
export const onForeground = onAppState((state) => state === 'active');

// Before any other listener asks for the day.
onForeground(lookAtTimeZone);

/** Calls the listener each time the app goes out of sight, or the page is hidden or closed. */
export const onBackground = onAppState((state) => state !== 'active');

/** Whether another app is in front, or the page is hidden. */
export const isInBackground = (): boolean => AppState.currentState === 'background';
