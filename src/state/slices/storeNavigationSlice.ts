import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { StoreNavigation } from '../records/storeNavigation';

const initialState: { navigation: StoreNavigation | null } = { navigation: null };

/** What the service lets the user see and do in the open store. */
export const storeNavigationSlice = createSlice({
  name: 'storeNavigation',
  initialState,
  reducers: {
    setStoreNavigation(state, { payload }: PayloadAction<StoreNavigation>) {
      state.navigation = payload;
    },
    resetStoreNavigationSlice: () => initialState,
  },
});

export const { setStoreNavigation, resetStoreNavigationSlice } = storeNavigationSlice.actions;
