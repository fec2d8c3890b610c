import * as ScreenOrientation from 'expo-screen-orientation';
import { Dimensions } from 'react-native';

export interface ScreenSize {
  width: number;
  height: number;
}

export const lockPortrait = (): Promise<void> =>
  ScreenOrientation.lockAsync(ScreenOrientation.OrientationLock.PORTRAIT_UP);

export const unlockOrientation = (): Promise<void> => ScreenOrientation.unlockAsync();

/** The whole physical screen, not the app's window. */
export const screenSize = (): ScreenSize => Dimensions.get('screen');

export function onScreenSizeChange(listener: (size: ScreenSize) => void): () => void {
  const subscription = Dimensions.addEventListener('change', ({ screen }) => listener(screen));
  return () => subscription.remove();
}
