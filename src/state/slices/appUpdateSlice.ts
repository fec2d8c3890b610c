/*
 * Keeps the last update decision and whether its popup shows, so that the popup is never visible
 * without an optional update.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { NO_UPDATE, type UpdateDecision } from '../records/updateDecision';

interface AppUpdateState {
  /** Of the last check that gave an answer. */
  decision: UpdateDecision;
  /** Only an optional update has a popup. */
  popupVisible: boolean;
}

const initialState: AppUpdateState = { decision: NO_UPDATE, popupVisible: false };

export const appUpdateSlice = createSlice({
  name: 'appUpdate',
  initialState,
  reducers: {
    setUpdateDecision(state, { payload }: PayloadAction<UpdateDecision>) {
      state.decision = payload;
      // A new optional decision leaves the popup as it was and doesn't open it.
      if (payload.kind !== 'optional') state.popupVisible = false;
    },
    setUpdatePopupVisible(state, { payload }: PayloadAction<boolean>) {
      // With any other decision true becomes false, so the decision must be set first.
      state.popupVisible = payload && state.decision.kind === 'optional';
    },
  },
});

export const { setUpdateDecision, setUpdatePopupVisible } = appUpdateSlice.actions;
