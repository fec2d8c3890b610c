import type { ReactNode } from 'react';

/** What a sign-out wants to know about the cashier's open shifts. */
interface CloseShiftPrompt {
  /** True when the user may leave: no shift is open, or the user has settled what becomes of it. */
  confirmShiftClosed: () => Promise<boolean>;
  /** Must be shown by the screen that asks. */
  closeShiftDialog: ReactNode;
  checking: boolean;
}

const noneOpen: CloseShiftPrompt = {
  confirmShiftClosed: async () => true,
  closeShiftDialog: null,
  checking: false,
};

/** The app opens no shifts yet, so there is never one to close. */
export const useCloseShiftPrompt = (): CloseShiftPrompt => noneOpen;
