import { useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { CustomerService } from '../../server/services/CustomerService';
import { sameAsTexts } from '../../state/ids';
import { isDefaultCustomer } from '../../state/rules';
import { setActiveCustomer, updateCustomer } from '../../state/slices/customersSlice';
import { store } from '../../state/store';
import { CustomerFormScreen } from './CustomerFormScreen';

export function EditCustomerScreen() {
  // The form stays with the customer it opened with, whoever becomes the active one meanwhile.
  const [customer] = useState(() => store.getState().customers.activeCustomer);
  return (
    <CustomerFormScreen
      title="Edit Customer"
      customer={customer}
      locked={
        !customer || isDefaultCustomer(customer) ? 'The walk-in customer cannot be changed.' : null
      }
      offlineText="You're offline. Connect to save changes."
      saveLabel="Update Customer"
      action="update"
      send={(storeId, form) =>
        CustomerService.updateCustomer(storeId, customer?.customerId ?? '', form)
      }
      onSaved={(saved, storeId) => {
        dispatchForStore(storeId, updateCustomer(saved));
        const { activeCustomer } = store.getState().customers;
        if (sameAsTexts(activeCustomer?.customerId, saved.customerId)) {
          store.dispatch(setActiveCustomer(saved));
        }
      }}
    />
  );
}
