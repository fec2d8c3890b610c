import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { SaleQueueRow, WaitingDebt } from '../records/saleQueueRow';
import { fieldSetter } from '../reducers';

interface OfflineState {
  isOffline: boolean;
  /** When the app was last marked offline after being online: ISO 8601 in UTC. */
  offlineSince: string | null;
  /** The signed-in user's unsent sales, oldest first. */
  rows: SaleQueueRow[];
  /** Unsent sales of other users kept on this phone. */
  otherUsersWaiting: number;
  /** Those of all users' unsent sales on this phone. */
  waitingDebts: WaitingDebt[];
  sending: boolean;
  /** The service refused the sender's sign-in. */
  needsSignIn: boolean;
  /** Stores whose items are saved on the phone. */
  cachedStoreIds: number[];
  /** Waiting to be shown. */
  notices: string[];
}

/** What belongs to the signed-in user. */
const nobodysSales: Omit<OfflineState, 'isOffline' | 'offlineSince'> = {
  rows: [],
  otherUsersWaiting: 0,
  waitingDebts: [],
  sending: false,
  needsSignIn: false,
  cachedStoreIds: [],
  notices: [],
};

const initialState: OfflineState = { isOffline: false, offlineSince: null, ...nobodysSales };
const set = fieldSetter<OfflineState>();

export const offlineSlice = createSlice({
  name: 'offline',
  initialState,
  reducers: {
    setOnline(state) {
      state.isOffline = false;
      state.offlineSince = null;
    },
    /** Told again while offline, it keeps the first time. */
    setOffline(state, { payload }: PayloadAction<string>) {
      if (!state.isOffline) state.offlineSince = payload;
      state.isOffline = true;
    },
    setRows: set('rows'),
    setOtherUsersWaiting: set('otherUsersWaiting'),
    setWaitingDebts: set('waitingDebts'),
    setSending: set('sending'),
    setNeedsSignIn: set('needsSignIn'),
    setCachedStoreIds: set('cachedStoreIds'),
    addNotices(state, { payload }: PayloadAction<string[]>) {
      state.notices.push(...payload);
    },
    clearNotices(state) {
      state.notices = nobodysSales.notices;
    },
    /** The network doesn't change with the user, so the offline mark stays. */
    resetOfflineSlice(state) {
      Object.assign(state, nobodysSales);
    },
  },
});

export const {
  setOnline,
  setOffline,
  setRows,
  setOtherUsersWaiting,
  setWaitingDebts,
  setSending,
  setNeedsSignIn,
  setCachedStoreIds,
  addNotices,
  clearNotices,
  resetOfflineSlice,
} = offlineSlice.actions;
