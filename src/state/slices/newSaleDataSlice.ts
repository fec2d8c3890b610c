import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { RecordId } from '../ids';
import { computeSaleItemTotals, nearestDecimal } from '../money';
import type { SaleItem } from '../records/sale';
import { removeLine } from '../reducers';

interface NewSaleState {
  saleItems: SaleItem[];
  customerId: RecordId | null;
}

const initialState: NewSaleState = { saleItems: [], customerId: null };

/** The cart. */
export const newSaleDataSlice = createSlice({
  name: 'newSale',
  initialState,
  reducers: {
    addSaleItem(state, { payload }: PayloadAction<SaleItem>) {
      state.saleItems.push(payload);
    },
    updateItemQty(state, { payload }: PayloadAction<{ id: number; quantity: number }>) {
      changeLine(state, payload.id, { itemQuantity: payload.quantity });
    },
    updateItemDiscount(state, { payload }: PayloadAction<{ id: number; discount: number }>) {
      changeLine(state, payload.id, { itemDiscount: payload.discount });
    },
    /** The total includes the tax, and stays. */
    updateItemTax(
      state,
      { payload }: PayloadAction<{ id: number; itemTaxCode: string; itemTaxRate: number }>,
    ) {
      const { id, ...tax } = payload;
      changeLine(state, id, tax);
    },
    removeSaleItem(state, action: PayloadAction<Pick<SaleItem, 'saleItemId'>>) {
      removeLine('saleItems', 'saleItemId')(state, action);
      // Whoever comes next isn't this one's customer.
      if (state.saleItems.length === 0) state.customerId = null;
    },
    setSaleCustomerId(state, { payload }: PayloadAction<RecordId | null>) {
      state.customerId = payload;
    },
    /** Takes out what was sold, and its customer. Whatever was added while the sale was on its way stays. */
    removeSoldItems(state, { payload }: PayloadAction<SaleItem[]>) {
      for (const { saleItemId: id, itemQuantity: sold } of payload) {
        const line = state.saleItems.find(({ saleItemId }) => saleItemId === id);
        if (!line) continue;
        state.customerId = null;
        changeLine(state, id, {
          itemQuantity: nearestDecimal(line.itemQuantity - sold, 3),
          itemDiscount: 0,
        });
        if (line.itemQuantity <= 0) state.saleItems.splice(state.saleItems.indexOf(line), 1);
      }
    },
    resetNewSaleData: () => initialState,
  },
});

function changeLine(
  state: NewSaleState,
  id: number,
  change: Partial<Pick<SaleItem, 'itemQuantity' | 'itemDiscount' | 'itemTaxCode' | 'itemTaxRate'>>,
) {
  const line = state.saleItems.find(({ saleItemId }) => saleItemId === id);
  if (!line) return;
  Object.assign(line, change);
  Object.assign(
    line,
    computeSaleItemTotals(line.itemPrice, line.itemQuantity, line.itemDiscount, line.itemTaxRate),
  );
}

export const {
  addSaleItem,
  updateItemQty,
  updateItemDiscount,
  updateItemTax,
  removeSaleItem,
  removeSoldItems,
  setSaleCustomerId,
  resetNewSaleData,
} = newSaleDataSlice.actions;
