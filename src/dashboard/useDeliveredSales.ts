import { useEffect } from 'react';
import { setOnSent } from '../offline/sender';
import { readAgain } from '../server/loader/keeper';
import { appDataLoader as loader } from '../server/loader/useAppDataLoader';
import { type RecordId, sameAsNumbers } from '../state/ids';

const listeners = new Set<() => void>();

/** Calls the listener each time sales of the open store that waited for the network have been delivered. */
export function onDelivered(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Brings the open store up to date once sales that waited for the network have been delivered. */
export function useDeliveredSales(openStoreId: RecordId | undefined): void {
  useEffect(() => {
    setOnSent((storeId) => {
      if (!sameAsNumbers(storeId, openStoreId)) return;
      void loader.refreshStock(storeId);
      readAgain(storeId, loader.loadSales, loader.loadCurrentShift);
      for (const listener of listeners) listener();
    });
    return () => setOnSent(null);
  }, [openStoreId]);
}
