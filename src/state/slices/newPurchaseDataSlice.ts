import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { purchaseLineAmounts, totalAtPrice } from '../money';
import type { PurchaseItem } from '../records/purchase';
import { removeLine } from '../reducers';

interface NewPurchaseState {
  purchaseItems: PurchaseItem[];
}

const initialState: NewPurchaseState = { purchaseItems: [] };

/** The purchase being built. */
export const newPurchaseDataSlice = createSlice({
  name: 'newPurchase',
  initialState,
  reducers: {
    addPurchaseItem(state, { payload }: PayloadAction<PurchaseItem>) {
      const line = { ...payload };
      if (line.itemStartingPrice !== undefined) refreshAmounts(line);
      state.purchaseItems.push(line);
    },
    updateItemQty(state, { payload }: PayloadAction<{ id: number; quantity: number }>) {
      changeLine(state, payload.id, (line) => {
        line.itemQuantity = payload.quantity;
      });
    },
    updateItemDiscount(state, { payload }: PayloadAction<{ id: number; discount: number }>) {
      changeLine(state, payload.id, (line) => {
        line.itemDiscount = payload.discount;
      });
    },
    /** From here on the line keeps the typed total, and its unit price follows. */
    updateItemTotal(state, { payload }: PayloadAction<{ id: number; total: number }>) {
      changeLine(state, payload.id, (line) => {
        delete line.itemStartingPrice;
        line.itemTypedTotal = payload.total;
      });
    },
    removePurchaseItem: removeLine('purchaseItems', 'purchaseItemId'),
    resetNewPurchaseData: () => initialState,
  },
});

function changeLine(state: NewPurchaseState, id: number, change: (line: PurchaseItem) => void) {
  const line = state.purchaseItems.find(({ purchaseItemId }) => purchaseItemId === id);
  if (!line) return;
  change(line);
  refreshAmounts(line);
}

function refreshAmounts(line: PurchaseItem) {
  if (line.itemStartingPrice !== undefined) {
    line.itemTypedTotal = totalAtPrice(line.itemStartingPrice, line.itemQuantity);
  }
  Object.assign(
    line,
    purchaseLineAmounts(line.itemTypedTotal, line.itemDiscount, line.itemQuantity),
  );
}

export const {
  addPurchaseItem,
  updateItemQty,
  updateItemDiscount,
  updateItemTotal,
  removePurchaseItem,
  resetNewPurchaseData,
} = newPurchaseDataSlice.actions;
