import { useState } from 'react';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { InfoBanner, RecordForm, useNetworkStatus, useRouteParams } from '../../ui';
import { customerForm } from '../form/customerForm';
import { startChoice } from '../saleCustomer';

export function AddCustomerScreen() {
  const forSale = useRouteParams('AddCustomerScreen')?.forSale === true;
  const [chooseForSale] = useState(startChoice);
  const { isOffline } = useNetworkStatus();
  const { loadCustomers } = useAppDataLoader();
  return (
    <RecordForm
      kind={customerForm}
      action="add"
      saveLabel={forSale ? 'Add and pick for this sale' : undefined}
      maySave={!isOffline}
      head={() =>
        isOffline ? (
          <InfoBanner icon="wifi-off">You're offline. Connect to add a customer.</InfoBanner>
        ) : null
      }
      onSaved={({ customerId }, storeId) => {
        if (forSale) chooseForSale(customerId);
        readAgain(storeId, loadCustomers);
      }}
    />
  );
}
