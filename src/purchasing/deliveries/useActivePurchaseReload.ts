import { useCallback } from 'react';
import { PurchaseService } from '../../server/services/PurchaseService';
import { useOpenStore } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { setActivePurchase, updatePurchase } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';
import { readRecord, useIsMounted } from '../../ui';

/** Reads the purchase that is being shown anew; null when none is. */
export function useActivePurchaseReload(): () => Promise<Purchase | null> {
  const storeId = useOpenStore()?.storeId;
  const isMounted = useIsMounted();

  return useCallback(async () => {
    const { activePurchase } = store.getState().purchases;
    if (!activePurchase || storeId === undefined) return null;
    const answer = await PurchaseService.getPurchase(storeId, activePurchase.purchaseId);
    const fresh = readRecord(answer, 'sale', 'Could not reload the purchase');
    // A delivery may have been saved meanwhile, or another purchase opened: both know better.
    if (isMounted() && store.getState().purchases.activePurchase === activePurchase) {
      store.dispatch(setActivePurchase(fresh));
      store.dispatch(updatePurchase(fresh));
    }
    return fresh;
  }, [storeId, isMounted]);
}
