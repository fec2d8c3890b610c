import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { StoreType } from '../records/store';

const initialState: { storeTypes: StoreType[]; isLoaded: boolean } = {
  storeTypes: [],
  isLoaded: false,
};

export const storeTypesSlice = createSlice({
  name: 'storeTypes',
  initialState,
  reducers: {
    setStoreTypes: (_state, { payload }: PayloadAction<StoreType[]>) => ({
      storeTypes: payload,
      isLoaded: true,
    }),
    resetStoreTypesSlice: () => initialState,
  },
});

export const { setStoreTypes, resetStoreTypesSlice } = storeTypesSlice.actions;
