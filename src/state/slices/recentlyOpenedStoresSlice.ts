import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { Store } from '../records/store';

interface RecentlyOpenedStoresState {
  /** Newest first. */
  stores: Store[];
  isLoaded: boolean;
}

const initialState: RecentlyOpenedStoresState = { stores: [], isLoaded: false };

export const recentlyOpenedStoresSlice = createSlice({
  name: 'recentlyOpenedStores',
  initialState,
  reducers: {
    setRecentlyOpenedStores(state, { payload }: PayloadAction<Store[]>) {
      state.stores = payload;
      state.isLoaded = true;
    },
    resetRecentlyOpenedStoresSlice: () => initialState,
  },
});

export const { setRecentlyOpenedStores, resetRecentlyOpenedStoresSlice } =
  recentlyOpenedStoresSlice.actions;
