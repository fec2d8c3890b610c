import { BackHandler } from 'react-native';

/** The handler answers true when it has dealt with the press. Gives the routine that removes it. */
export function onHardwareBack(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

/** Puts the app away, as the back button does on its first screen. */
export const leaveApp = (): void => BackHandler.exitApp();
