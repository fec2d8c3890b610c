import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { supplierReturnLineTotal } from '../money';
import type { PurchasesReturnItem } from '../records/purchasesReturn';
import { removeLine } from '../reducers';

const initialState: { purchasesReturnItems: PurchasesReturnItem[] } = { purchasesReturnItems: [] };

/** The return to a supplier being built. */
export const newPurchasesReturnDataSlice = createSlice({
  name: 'newPurchasesReturn',
  initialState,
  reducers: {
    addPurchasesReturnItem(state, { payload }: PayloadAction<PurchasesReturnItem>) {
      state.purchasesReturnItems.push(payload);
    },
    updateItemQty(
      state,
      { payload }: PayloadAction<{ id: number; quantity: number; total?: number }>,
    ) {
      const line = state.purchasesReturnItems.find(
        ({ purchasesReturnItemId }) => purchasesReturnItemId === payload.id,
      );
      if (!line) return;
      line.itemQuantity = payload.quantity;
      line.itemTotal = payload.total ?? supplierReturnLineTotal(line.itemPrice, payload.quantity);
    },
    removePurchasesReturnItem: removeLine('purchasesReturnItems', 'purchasesReturnItemId'),
    resetNewPurchasesReturnData: () => initialState,
  },
});

export const {
  addPurchasesReturnItem,
  updateItemQty,
  removePurchasesReturnItem,
  resetNewPurchasesReturnData,
} = newPurchasesReturnDataSlice.actions;
