import { useEffect } from 'react';
import { setOnSent } from '../offline/sender';
import { type ListLoad, readAgain } from '../server/loader/keeper';
import { appDataLoader as loader } from '../server/loader/useAppDataLoader';
import { type RecordId, sameAsNumbers } from '../state/ids';
import { listeners } from '../state/listeners';
import { useAppSelector } from '../state/store';

const deliveries = listeners();

/** Calls the listener each time sales of the open store that waited for the network have been delivered. */
export const onDelivered = deliveries.listen;

/** Brings the open store up to date once the service has sales that this phone didn't count yet. */
export function useDeliveredSales(openStoreId: RecordId | undefined): void {
  const cancelledWentThrough = useAppSelector(({ offline }) => offline.notices.length > 0);
  useEffect(() => {
    const takeIn = (storeId: RecordId, ...changed: ListLoad[]) => {
      void loader.refreshStock(storeId);
      readAgain(storeId, loader.loadCurrentShift, ...changed);
      deliveries.tell();
    };
    if (cancelledWentThrough && openStoreId !== undefined)
      takeIn(openStoreId, loader.loadCustomers);
    setOnSent((storeId) => {
      if (sameAsNumbers(storeId, openStoreId)) takeIn(storeId, loader.loadSales);
    });
    return () => setOnSent(null);
  }, [openStoreId, cancelledWentThrough]);
}
