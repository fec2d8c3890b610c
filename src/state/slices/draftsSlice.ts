import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface DraftsState {
  /** What the user has chosen and typed for each draft, and nothing that follows from other values. */
  touched: Partial<Record<string, object>>;
}

const initialState: DraftsState = { touched: {} };

/**
 * How the names of drafts begin whose loss may go unnoticed, under the words for them: a counted delivery starts
 * with the whole order again.
 */
export const draftsToWarnOf = {
  delivery: 'delivery:',
  transfer: 'receiveTransfer:',
  return: 'returnWithoutPurchase',
  move: 'centerMove:',
  import: 'import:',
} as const;

/** What is chosen for the records in the making, beside their lines. */
export const draftsSlice = createSlice({
  name: 'drafts',
  initialState,
  reducers: {
    changeDraft(state, { payload }: PayloadAction<{ name: string; changes: object }>) {
      state.touched[payload.name] = { ...state.touched[payload.name], ...payload.changes };
    },
    /** It has been recorded or given up: the next one starts anew. */
    endDraft(state, { payload: name }: PayloadAction<string>) {
      delete state.touched[name];
    },
    resetDrafts: () => initialState,
  },
});

export const { changeDraft, endDraft, resetDrafts } = draftsSlice.actions;
