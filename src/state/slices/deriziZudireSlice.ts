import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { CalendarDay } from '../calendar';
import { type RecordId, sameAsNumbers, sameLoosely } from '../ids';
import type { Store, StoreStatistics } from '../records/store';
import type { StoreDashboardSummary } from '../records/storeDashboard';
import { fieldSetter } from '../reducers';

/** A dashboard with the store it belongs to, so that no other store ever shows it. */
interface ActiveStoreDashboard {
  storeId: RecordId;
  dashboard: StoreDashboardSummary;
  /** The phone's day when it was asked for. */
  askedOn: CalendarDay;
}

interface ActiveStoreStatistics extends StoreStatistics {
  /** The phone's day when they were asked for. */
  askedOn: CalendarDay;
}

interface DeriziZudireState {
  /** The user's own stores, archived ones included. */
  stores: Store[];
  storesImAssisting: Store[];
  /** The store being opened, edited or open; it stays after the store is left. */
  activeStore: Store | null;
  activeStoreStatistics: ActiveStoreStatistics | null;
  activeStoreDashboard: ActiveStoreDashboard | null;
}

const initialState: DeriziZudireState = {
  stores: [],
  storesImAssisting: [],
  activeStore: null,
  activeStoreStatistics: null,
  activeStoreDashboard: null,
};
const set = fieldSetter<DeriziZudireState>();

/** The user's stores and the open one. */
export const deriziZudireSlice = createSlice({
  name: 'deriziZudire',
  initialState,
  reducers: {
    setStores: set('stores'),
    setStoresImAssisting: set('storesImAssisting'),
    addStore(state, { payload }: PayloadAction<Store>) {
      // The list may have been read anew before a late answer comes.
      const others = state.stores.filter(({ storeId }) => !sameLoosely(storeId, payload.storeId));
      state.stores = [...others, payload];
    },
    updateStore(state, { payload }: PayloadAction<Store>) {
      const index = state.stores.findIndex(({ storeId }) => sameLoosely(storeId, payload.storeId));
      if (index >= 0) state.stores[index] = payload;
    },
    archiveStore(state, { payload }: PayloadAction<Store>) {
      const store = state.stores.find(({ storeId }) => sameLoosely(storeId, payload.storeId));
      if (store) store.storeStatus = 'archived';
    },
    setActiveStore: set('activeStore'),
    setActiveStoreStatistics(state, { payload }: PayloadAction<ActiveStoreStatistics>) {
      state.activeStoreStatistics = payload;
    },
    setActiveStoreDashboard(state, { payload }: PayloadAction<ActiveStoreDashboard>) {
      if (sameAsNumbers(state.activeStore?.storeId, payload.storeId)) {
        state.activeStoreDashboard = payload;
      }
    },
    resetActiveStoreDashboard(state) {
      state.activeStoreDashboard = null;
    },
    /** The open store's figures only: the lists and the active store stay. */
    resetDeriziZudireSlice(state) {
      state.activeStoreStatistics = null;
      state.activeStoreDashboard = null;
    },
  },
});

export const {
  setStores,
  setStoresImAssisting,
  addStore,
  updateStore,
  archiveStore,
  setActiveStore,
  setActiveStoreStatistics,
  setActiveStoreDashboard,
  resetActiveStoreDashboard,
  resetDeriziZudireSlice,
} = deriziZudireSlice.actions;
