import { CustomerService } from '../../server/services/CustomerService';
import { addCustomer } from '../../state/slices/customersSlice';
import { setSaleCustomerId } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { useRouteParams } from '../../ui';
import { CustomerFormScreen } from './CustomerFormScreen';

export function AddCustomerScreen() {
  const forSale = useRouteParams('AddCustomerScreen')?.forSale === true;
  return (
    <CustomerFormScreen
      title="New Customer"
      customer={null}
      offlineText="You're offline. Connect to add a customer."
      saveLabel={forSale ? 'Add and pick for this sale' : 'Add Customer'}
      action="add"
      send={CustomerService.addCustomer}
      onSaved={(customer) => {
        store.dispatch(addCustomer(customer));
        if (forSale) store.dispatch(setSaleCustomerId(customer.customerId));
      }}
    />
  );
}
