import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { sameAsTexts } from '../ids';
import { asStored, recordList, without } from '../recordList';
import type { Customer } from '../records/customer';
import { sortCustomers } from '../rules/customers';

const list = recordList({
  list: 'customers',
  active: 'activeCustomer',
  idOf: (customer: Customer) => customer.customerId,
  inOrder: sortCustomers,
});

export const customersSlice = createSlice({
  name: 'customers',
  initialState: list.initialState,
  reducers: {
    /** Kept in the service's order; the first change sorts. */
    setCustomers: list.setWhole,
    saveCustomer: list.save,
    updateCustomer(state, { payload }: PayloadAction<Customer>) {
      const isUpdated = sameCustomer(payload);
      state.customers = sortCustomers(
        asStored(state).customers.map((customer) => (isUpdated(customer) ? payload : customer)),
      );
    },
    removeCustomer(state, { payload }: PayloadAction<Pick<Customer, 'customerId'>>) {
      state.customers = without(asStored(state).customers, sameCustomer(payload));
    },
    setActiveCustomer: list.setActive,
    resetCustomersSlice: list.reset,
  },
});

function sameCustomer(wanted: Pick<Customer, 'customerId'>) {
  return (customer: Customer) => sameAsTexts(customer.customerId, wanted.customerId);
}

export const {
  setCustomers,
  saveCustomer,
  updateCustomer,
  removeCustomer,
  setActiveCustomer,
  resetCustomersSlice,
} = customersSlice.actions;
