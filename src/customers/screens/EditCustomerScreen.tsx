/*
 * Changes the customer that the app's store holds as activeCustomer, by way of the shared record
 * form. The form is locked for the default customer and can't be saved offline; after a save the
 * store's customers are read again.
 */
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { isDefaultCustomer } from '../../state/rules';
import { useAppSelector } from '../../state/store';
import { InfoBanner, RecordForm, useNetworkStatus } from '../../ui';
import { customerForm } from '../form/customerForm';

export function EditCustomerScreen() {
  const customer = useAppSelector((state) => state.customers.activeCustomer);
  const { isOffline } = useNetworkStatus();
  const { loadCustomers } = useAppDataLoader();
  // A missing customer locks the form too, as there is no record to update. The lock is also asked
  // about before the network in the banner, so a locked record shows only the lock while offline.
  const locked = !customer || isDefaultCustomer(customer);
  return (
    <RecordForm
      kind={customerForm}
      action="update"
      record={customer}
      locked={locked}
      maySave={!isOffline}
      head={() =>
        locked ? (
          <InfoBanner icon="lock-outline">The walk-in customer cannot be changed.</InfoBanner>
        ) : isOffline ? (
          <InfoBanner icon="wifi-off">You're offline. Connect to save changes.</InfoBanner>
        ) : null
      }
      onSaved={(_, storeId) => readAgain(storeId, loadCustomers)}
    />
  );
}
