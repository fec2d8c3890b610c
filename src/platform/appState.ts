import { AppState } from 'react-native';

const onAppState = (matches: (state: string) => boolean) => (listener: () => void) => {
  const subscription = AppState.addEventListener('change', (state) => {
    if (matches(state)) listener();
  });
  return () => subscription.remove();
};

/** Calls the listener each time the app comes back to the foreground. */
export const onForeground = onAppState((state) => state === 'active');

/** Calls the listener each time the app goes out of sight, or the page is hidden or closed. */
export const onBackground = onAppState((state) => state !== 'active');

/** False only when another app is known to be in front, or the phone is locked. */
export const isInFront = (): boolean => AppState.currentState !== 'background';
