import { createSlice } from '@reduxjs/toolkit';
import { recordList } from '../recordList';
import type { SalesReturn } from '../records/salesReturn';

const list = recordList({
  list: 'salesReturns',
  active: 'activeSalesReturn',
  idOf: (salesReturn: SalesReturn) => salesReturn.salesReturnId,
});

export const salesReturnsSlice = createSlice({
  name: 'salesReturns',
  initialState: list.initialState,
  reducers: {
    setSalesReturns: list.setWhole,
    addSalesReturn: list.add,
    setActiveSalesReturn: list.setActive,
    /** The whole slice, whatever the name says. */
    resetActiveSalesReturn: list.reset,
  },
});

export const { setSalesReturns, addSalesReturn, setActiveSalesReturn, resetActiveSalesReturn } =
  salesReturnsSlice.actions;
