import { createSlice } from '@reduxjs/toolkit';
import { recordList } from '../recordList';
import type { Sale } from '../records/sale';

const list = recordList({
  list: 'sales',
  active: 'activeSale',
  idOf: (sale: Sale) => sale.saleId,
});

export const saleSlice = createSlice({
  name: 'sales',
  initialState: list.initialState,
  reducers: {
    setSales: list.setWhole,
    /** A sale sent from the waiting list may already have come with the service's list. */
    addSale: list.add,
    setActiveSale: list.setActive,
    resetSalesSlice: list.reset,
  },
});

export const { setSales, addSale, setActiveSale, resetSalesSlice } = saleSlice.actions;
