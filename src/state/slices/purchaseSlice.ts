import { createSlice } from '@reduxjs/toolkit';
import { recordList } from '../recordList';
import type { Purchase } from '../records/purchase';

const list = recordList({
  list: 'purchases',
  active: 'activePurchase',
  idOf: (purchase: Purchase) => purchase.purchaseId,
});

export const purchaseSlice = createSlice({
  name: 'purchases',
  initialState: list.initialState,
  reducers: {
    setPurchases: list.set,
    addPurchase: list.add,
    updatePurchase: list.update,
    setActivePurchase: list.setActive,
    resetPurchasesSlice: list.reset,
  },
});

export const { setPurchases, addPurchase, updatePurchase, setActivePurchase, resetPurchasesSlice } =
  purchaseSlice.actions;
