import { useEffect } from 'react';
import { setOnSent } from '../offline/sender';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { type RecordId, sameAsNumbers } from '../state/ids';
import { shiftChanges } from '../state/milestones';

/** Brings the open store up to date once sales that waited for the network have been delivered. */
export function useDeliveredSales(openStoreId: RecordId | undefined): void {
  const { refreshStock, loadSales, loadCurrentShift } = useAppDataLoader();
  useEffect(() => {
    setOnSent((storeId) => {
      if (!sameAsNumbers(storeId, openStoreId)) return;
      // What was asked for while they were still on their way lacks their cash.
      shiftChanges.pass();
      void loadCurrentShift(storeId);
      void refreshStock(storeId);
      loadSales(storeId).catch(() => {});
    });
    return () => setOnSent(null);
  }, [openStoreId, refreshStock, loadSales, loadCurrentShift]);
}
