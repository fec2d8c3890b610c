import { useState } from 'react';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { setSaleCustomerId } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { InfoBanner, RecordForm, useNetworkStatus, useRouteParams } from '../../ui';
import { customerForm } from '../form/customerForm';

/** The sale being built: the same one for as long as its first line stays and nobody else is picked. */
function currentSale() {
  const { saleItems, customerId } = store.getState().newSaleDataSlice;
  return `${saleItems[0]?.saleItemId} ${customerId}`;
}

export function AddCustomerScreen() {
  const forSale = useRouteParams('AddCustomerScreen')?.forSale === true;
  const [sale] = useState(currentSale);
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
        // On a slow line the cashier may have gone on: the next sale isn't this customer's.
        if (forSale && currentSale() === sale) store.dispatch(setSaleCustomerId(customerId));
        readAgain(storeId, loadCustomers);
      }}
    />
  );
}
