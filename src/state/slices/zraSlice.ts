import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { TaxProfile } from '../records/taxProfile';
import type { ZraStatus, ZraSyncLogEntry } from '../records/zra';

interface ZraState extends ZraStatus {
  /** Before it has been read, an approved store has no status either. */
  isKnown: boolean;
  taxProfile: TaxProfile | null;
  /** The pages read so far. */
  syncLog: ZraSyncLogEntry[];
  /** The last page read; 0 for none. */
  syncLogPage: number;
}

const initialState: ZraState = {
  isKnown: false,
  status: null,
  syncedCount: 0,
  pendingCount: 0,
  failedCount: 0,
  deviceInfo: null,
  requestedAt: null,
  rejectionReason: null,
  taxProfile: null,
  syncLog: [],
  syncLogPage: 0,
};

/** How the open store stands with the tax authority. */
export const zraSlice = createSlice({
  name: 'zra',
  initialState,
  reducers: {
    setZraStatus(state, { payload }: PayloadAction<ZraStatus>) {
      state.isKnown = true;
      state.status = payload.status;
      state.syncedCount = payload.syncedCount;
      state.pendingCount = payload.pendingCount;
      state.failedCount = payload.failedCount;
      state.deviceInfo = payload.deviceInfo;
      state.requestedAt = payload.requestedAt;
      state.rejectionReason = payload.rejectionReason;
      state.taxProfile = payload.taxProfile ?? null;
    },
    setZraStatusValueOnly(state, { payload }: PayloadAction<string | null>) {
      state.isKnown = true;
      state.status = payload;
    },
    setZraTaxProfile(state, { payload }: PayloadAction<TaxProfile | null>) {
      state.taxProfile = payload;
    },
    appendSyncLog(state, { payload }: PayloadAction<{ entries: ZraSyncLogEntry[]; page: number }>) {
      const { entries, page } = payload;
      // One that failed is read again by the app, and perhaps by the user as well.
      if (page !== 1 && page !== state.syncLogPage + 1) return;
      // What was sold since the page before has moved its last entries onto this one.
      const held = new Set(state.syncLog.map(({ zraSyncLogId }) => String(zraSyncLogId)));
      const further = entries.filter(({ zraSyncLogId }) => !held.has(String(zraSyncLogId)));
      state.syncLog = page === 1 ? entries : [...state.syncLog, ...further];
      state.syncLogPage = page;
    },
    resetSyncLog(state) {
      state.syncLog = initialState.syncLog;
      state.syncLogPage = 0;
    },
    resetZraSlice: () => initialState,
  },
});

export const {
  setZraStatus,
  setZraStatusValueOnly,
  setZraTaxProfile,
  appendSyncLog,
  resetSyncLog,
  resetZraSlice,
} = zraSlice.actions;
