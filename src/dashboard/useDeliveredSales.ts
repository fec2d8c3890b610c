import { useEffect } from 'react';
import { lookForCancelledSales } from '../offline/cancelledSales/nextSale';
import { wentThrough } from '../offline/cancelledSales/notices';
import { setOnSent } from '../offline/sender';
import { readAgain, readOnceRested } from '../server/loader/keeper';
import { appDataLoader as loader } from '../server/loader/useAppDataLoader';
import { type RecordId, sameAsNumbers } from '../state/ids';
import { listeners } from '../state/listeners';
import { useAppSelector } from '../state/store';

const deliveries = listeners();

/** Calls the listener each time sales of the open store that waited for the network have been delivered. */
export const onDelivered = deliveries.listen;

/** Brings the open store up to date once the service has sales that this phone didn't count yet. */
export function useDeliveredSales(openStoreId: RecordId | undefined): void {
  const cancelledWentThrough = useAppSelector(({ offline }) => offline.notices.some(wentThrough));
  useEffect(() => {
    if (openStoreId !== undefined) void lookForCancelledSales(openStoreId);
  }, [openStoreId]);
  useEffect(() => {
    if (cancelledWentThrough && openStoreId !== undefined) {
      void loader.refreshStock(openStoreId);
      readAgain(openStoreId, loader.loadCurrentShift, loader.loadCustomers);
      deliveries.tell();
    }
    setOnSent((storeId) => {
      if (!sameAsNumbers(storeId, openStoreId)) return;
      void loader.refreshStock(storeId, { mayRest: true });
      readOnceRested(storeId, loader.loadSales);
      readAgain(storeId, loader.loadCurrentShift);
      deliveries.tell();
    });
    return () => setOnSent(null);
  }, [openStoreId, cancelledWentThrough]);
}
