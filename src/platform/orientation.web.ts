export interface ScreenSize {
  width: number;
  height: number;
}

/** A browser tab can't hold the screen upright. */
export const lockPortrait = async (): Promise<void> => {};

export const unlockOrientation = async (): Promise<void> => {};

export const screenSize = (): ScreenSize => ({
  width: window.screen.width,
  height: window.screen.height,
});

export function onScreenSizeChange(listener: (size: ScreenSize) => void): () => void {
  const report = () => listener(screenSize());
  window.addEventListener('resize', report);
  return () => window.removeEventListener('resize', report);
}
