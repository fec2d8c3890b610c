import { useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { CustomerService } from '../../server/services/CustomerService';
import { addCustomer } from '../../state/slices/customersSlice';
import { setSaleCustomerId } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { useRouteParams } from '../../ui';
import { CustomerFormScreen } from './CustomerFormScreen';

/** The sale being built: the same one for as long as its first line stays and nobody else is picked. */
function currentSale() {
  const { saleItems, customerId } = store.getState().newSaleDataSlice;
  return `${saleItems[0]?.saleItemId} ${customerId}`;
}

export function AddCustomerScreen() {
  const forSale = useRouteParams('AddCustomerScreen')?.forSale === true;
  const [sale] = useState(currentSale);
  return (
    <CustomerFormScreen
      title="New Customer"
      customer={null}
      offlineText="You're offline. Connect to add a customer."
      saveLabel={forSale ? 'Add and pick for this sale' : 'Add Customer'}
      action="add"
      send={CustomerService.addCustomer}
      onSaved={(customer, storeId) => {
        dispatchForStore(storeId, addCustomer(customer));
        // On a slow line the cashier may have gone on: the next sale isn't this customer's.
        if (forSale && currentSale() === sale)
          store.dispatch(setSaleCustomerId(customer.customerId));
      }}
    />
  );
}
