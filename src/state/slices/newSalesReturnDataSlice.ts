import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { Sale } from '../records/sale';
import type { SalesReturnItem } from '../records/salesReturn';
import { fieldSetter, removeLine } from '../reducers';

interface NewSalesReturnState {
  /** The sale that the goods come back from. */
  referenceSale: Sale | null;
  salesReturnItems: SalesReturnItem[];
}

const initialState: NewSalesReturnState = { referenceSale: null, salesReturnItems: [] };
const set = fieldSetter<NewSalesReturnState>();

/** The return from a customer being built. */
export const newSalesReturnDataSlice = createSlice({
  name: 'newSalesReturn',
  initialState,
  reducers: {
    setReferenceSale: set('referenceSale'),
    replaceSalesReturnItems: set('salesReturnItems'),
    updateSalesReturnItem(state, { payload }: PayloadAction<SalesReturnItem>) {
      const index = state.salesReturnItems.findIndex(
        ({ salesReturnItemId }) => salesReturnItemId === payload.salesReturnItemId,
      );
      if (index >= 0) state.salesReturnItems[index] = payload;
    },
    removeSalesReturnItem: removeLine('salesReturnItems', 'salesReturnItemId'),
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
