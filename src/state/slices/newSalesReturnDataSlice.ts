import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { without } from '../recordList';
import type { Sale } from '../records/sale';
import type { SalesReturnItem } from '../records/salesReturn';

interface NewSalesReturnState {
  /** The sale that the goods come back from. */
  referenceSale: Sale | null;
  salesReturnItems: SalesReturnItem[];
}

const initialState: NewSalesReturnState = { referenceSale: null, salesReturnItems: [] };

/** The return from a customer being built. */
export const newSalesReturnDataSlice = createSlice({
  name: 'newSalesReturn',
  initialState,
  reducers: {
    setReferenceSale(state, { payload }: PayloadAction<Sale | null>) {
      state.referenceSale = payload;
    },
    replaceSalesReturnItems(state, { payload }: PayloadAction<SalesReturnItem[]>) {
      state.salesReturnItems = payload;
    },
    updateSalesReturnItem(state, { payload }: PayloadAction<SalesReturnItem>) {
      const index = state.salesReturnItems.findIndex(
        ({ salesReturnItemId }) => salesReturnItemId === payload.salesReturnItemId,
      );
      if (index >= 0) state.salesReturnItems[index] = payload;
    },
    removeSalesReturnItem(
      state,
      { payload }: PayloadAction<Pick<SalesReturnItem, 'salesReturnItemId'>>,
    ) {
      state.salesReturnItems = without(
        state.salesReturnItems,
        ({ salesReturnItemId }) => salesReturnItemId === payload.salesReturnItemId,
      );
    },
    resetNewSalesReturnData: () => initialState,
  },
});

export const {
  setReferenceSale,
  replaceSalesReturnItems,
  updateSalesReturnItem,
  removeSalesReturnItem,
  resetNewSalesReturnData,
} = newSalesReturnDataSlice.actions;
