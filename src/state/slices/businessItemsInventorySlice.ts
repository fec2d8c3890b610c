import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { asStored, surfaceFrozen } from '../recordList';
import type { BusinessItemInventory, StockTotals } from '../records/businessItemInventory';
import { refreshedRow } from '../rules/stockLevels';

interface BusinessItemsInventoryState {
  businessItemsInventory: BusinessItemInventory[];
  activeBusinessItemInventory: BusinessItemInventory | null;
  stockTotals: StockTotals | null;
}

const initialState: BusinessItemsInventoryState = {
  businessItemsInventory: [],
  activeBusinessItemInventory: null,
  stockTotals: null,
};

/** The open store's stock rows. */
export const businessItemsInventorySlice = createSlice({
  name: 'businessItemsInventory',
  initialState,
  reducers: {
    setBusinessItemsInventory(state, { payload }: PayloadAction<BusinessItemInventory[]>) {
      const before = asStored(state);
      if (payload === before.businessItemsInventory) return before;
      return surfaceFrozen({ ...before, businessItemsInventory: payload });
    },
    setStockTotals(state, { payload }: PayloadAction<StockTotals | null>) {
      state.stockTotals = payload;
    },
    setActiveBusinessItemInventory(
      state,
      { payload }: PayloadAction<BusinessItemInventory | null>,
    ) {
      state.activeBusinessItemInventory = payload;
    },
    refreshActiveBusinessItemInventory(state, { payload }: PayloadAction<BusinessItemInventory[]>) {
      state.activeBusinessItemInventory = refreshedRow(
        asStored(state).activeBusinessItemInventory,
        payload,
      );
    },
    resetActiveBusinessItemInventory(state) {
      state.activeBusinessItemInventory = null;
    },
    resetBusinessItemsInventorySlice: () => initialState,
  },
});

export const {
  setBusinessItemsInventory,
  setStockTotals,
  setActiveBusinessItemInventory,
  refreshActiveBusinessItemInventory,
  resetActiveBusinessItemInventory,
  resetBusinessItemsInventorySlice,
} = businessItemsInventorySlice.actions;
