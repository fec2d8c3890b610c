import { createSlice } from '@reduxjs/toolkit';
import { recordList } from '../recordList';
import type { PurchasesReturn } from '../records/purchasesReturn';

const list = recordList({
  list: 'purchasesReturns',
  active: 'activePurchasesReturn',
  idOf: (purchasesReturn: PurchasesReturn) => purchasesReturn.purchasesReturnId,
});

export const purchasesReturnsSlice = createSlice({
  name: 'purchasesReturns',
  initialState: list.initialState,
  reducers: {
    setPurchasesReturns: list.setWhole,
    addPurchasesReturn: list.add,
    setActivePurchasesReturn: list.setActive,
    resetPurchasesReturnsSlice: list.reset,
  },
});

export const {
  setPurchasesReturns,
  addPurchasesReturn,
  setActivePurchasesReturn,
  resetPurchasesReturnsSlice,
} = purchasesReturnsSlice.actions;
