import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { MobileMoneyProvider } from '../records/mobileMoneyProvider';

interface MobileMoneyProvidersState {
  country: string | null;
  providers: MobileMoneyProvider[];
}

const initialState: MobileMoneyProvidersState = { country: null, providers: [] };

export const mobileMoneyProvidersSlice = createSlice({
  name: 'mobileMoneyProviders',
  initialState,
  reducers: {
    setMobileMoneyProviders: (
      _state,
      {
        payload,
      }: PayloadAction<{ country?: string | null; providers?: MobileMoneyProvider[] | null }>,
    ) => ({ country: payload.country ?? null, providers: payload.providers ?? [] }),
    resetMobileMoneyProvidersSlice: () => initialState,
  },
});

export const { setMobileMoneyProviders, resetMobileMoneyProvidersSlice } =
  mobileMoneyProvidersSlice.actions;
