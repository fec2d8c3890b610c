import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { StoreNavigation } from '../records/storeNavigation';

const initialState: { navigation: StoreNavigation | null } = { navigation: null };

/** What the service lets the user see and do in the open store. */
export const storeNavigationSlice = createSlice({
  name: 'storeNavigation',
  initialState,
  reducers: {
    setStoreNavigation(state, { payload }: PayloadAction<StoreNavigation>) {
      // It is read again and again, and all screens are drawn anew for other rights.
      if (JSON.stringify(payload) !== JSON.stringify(state.navigation)) state.navigation = payload;
    },
    resetStoreNavigationSlice: () => initialState,
  },
});

export const { setStoreNavigation, resetStoreNavigationSlice } = storeNavigationSlice.actions;
