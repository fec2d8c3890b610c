import { createSlice } from '@reduxjs/toolkit';
import { recordList } from '../recordList';
import type { Supplier } from '../records/supplier';

const list = recordList({
  list: 'suppliers',
  active: 'activeSupplier',
  idOf: (supplier: Supplier) => supplier.supplierId,
});

export const suppliersSlice = createSlice({
  name: 'suppliers',
  initialState: list.initialState,
  reducers: {
    setSuppliers: list.setWhole,
    saveSupplier: list.save,
    setActiveSupplier: list.setActive,
    resetSuppliersSlice: list.reset,
  },
});

export const { setSuppliers, saveSupplier, setActiveSupplier, resetSuppliersSlice } =
  suppliersSlice.actions;
