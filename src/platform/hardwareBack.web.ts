import { onBrowserBack } from './browserBack';

/** A browser has no hardware back button; its own does the same. */
export const onHardwareBack = (
  handler: () => boolean,
  wantsBrowserBack?: () => boolean,
): (() => void) => onBrowserBack(handler, wantsBrowserBack);

/** A page can't close itself. */
export const canLeaveApp = false;
export const leaveApp = (): void => {};
