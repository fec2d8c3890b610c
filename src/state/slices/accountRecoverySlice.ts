/*
 * Holds the e-mail address and the code of a password reset, so that its steps can share them.
 * Both start as null, and each action replaces one and leaves the other as it was.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface AccountRecoveryState {
  email: string | null;
  resetCode: string | null;
}

const initialState: AccountRecoveryState = { email: null, resetCode: null };

/** The password reset in progress on the sign-in screens. */
export const accountRecoverySlice = createSlice({
  name: 'accountRecoverySlice',
  initialState,
  reducers: {
    setResetPasswordEmail(state, { payload }: PayloadAction<string>) {
      state.email = payload;
    },
    setResetPasswordCode(state, { payload }: PayloadAction<string>) {
      state.resetCode = payload;
    },
  },
});

export const { setResetPasswordEmail, setResetPasswordCode } = accountRecoverySlice.actions;
