import { BackHandler } from 'react-native';

/**
 * The newest handler gets the press of the back button if it `wants` it, else an older one, and in the end the
 * screen. Gives the routine that removes it.
 */
export function onHardwareBack(goBack: () => void, wants = () => true): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    if (!wants()) return false;
    goBack();
    return true;
  });
  return () => subscription.remove();
}

export const canLeaveApp = true;

/** Puts the app away, as the back button does on its first screen. */
export const leaveApp = (): void => BackHandler.exitApp();

/** Only a browser has a history to follow. */
export const followBrowserBack = (_leaveScreen: () => boolean): void => {};
