import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { sameAsTexts } from '../ids';
import { asStored, recordList, without } from '../recordList';
import type { Customer } from '../records/customer';
import { sortCustomers } from '../rules/customers';

const list = recordList({
  list: 'customers',
  active: 'activeCustomer',
  idOf: (customer: Customer) => customer.customerId,
});

export const customersSlice = createSlice({
  name: 'customers',
  initialState: list.initialState,
  reducers: {
    /** Kept in the service's order; the first change sorts. */
    setCustomers(state, { payload }: PayloadAction<Customer[] | null | undefined>) {
      state.customers = payload ?? [];
    },
    addCustomer(state, { payload }: PayloadAction<Customer>) {
      const others = without(asStored(state).customers, sameCustomer(payload));
      state.customers = sortCustomers([...others, payload]);
    },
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
  addCustomer,
  updateCustomer,
  removeCustomer,
  setActiveCustomer,
  resetCustomersSlice,
} = customersSlice.actions;
