/* On a phone there is only the hardware back button, which dialogs hear for themselves. */

export const followBrowserBack = (_leaveScreen: () => boolean): void => {};

export const onBrowserBack =
  (_goBack: () => void, _wants?: () => boolean): (() => void) =>
  () => {};
