import { BackHandler } from 'react-native';

/**
 * The handler answers true when it has dealt with the press. Gives the routine that removes it. In a browser
 * `wantsBrowserBack` tells which presses are for the handler; the others go to an older one, or close the screen.
 */
export function onHardwareBack(
  handler: () => boolean,
  _wantsBrowserBack?: () => boolean,
): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

export const canLeaveApp = true;

/** Puts the app away, as the back button does on its first screen. */
export const leaveApp = (): void => BackHandler.exitApp();
