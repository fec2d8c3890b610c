import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { Store } from '../records/store';

/** Newest first. */
const initialState: { stores: Store[] } = { stores: [] };

export const recentlyOpenedStoresSlice = createSlice({
  name: 'recentlyOpenedStores',
  initialState,
  reducers: {
    setRecentlyOpenedStores(state, { payload }: PayloadAction<Store[]>) {
      state.stores = payload;
    },
    resetRecentlyOpenedStoresSlice: () => initialState,
  },
});

export const { setRecentlyOpenedStores, resetRecentlyOpenedStoresSlice } =
  recentlyOpenedStoresSlice.actions;
