import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** By the draft's name: what the user has chosen and typed for it, and nothing that follows from other values. */
type DraftsState = Partial<Record<string, object>>;

const initialState: DraftsState = {};

/** What is chosen for the records in the making, beside their lines. */
export const draftsSlice = createSlice({
  name: 'drafts',
  initialState,
  reducers: {
    changeDraft(state, { payload }: PayloadAction<{ name: string; changes: object }>) {
      state[payload.name] = { ...state[payload.name], ...payload.changes };
    },
    /** It has been recorded or given up: the next one starts anew. */
    endDraft(state, { payload: name }: PayloadAction<string>) {
      delete state[name];
    },
    resetDrafts: () => initialState,
  },
});

export const { changeDraft, endDraft, resetDrafts } = draftsSlice.actions;
