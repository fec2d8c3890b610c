import { useCallback, useEffect, useRef } from 'react';
import { logFailure } from '../../platform/log';
import { PurchaseService } from '../../server/services/PurchaseService';
import { useOpenStore } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { setActivePurchase, updatePurchase } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';

/** Reads the purchase that is being shown anew. Gives it, or null when it couldn't be read. */
export function useActivePurchaseReload(): () => Promise<Purchase | null> {
  const storeId = useOpenStore()?.storeId;
  const mounted = useRef(true);
  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);

  return useCallback(async () => {
    const { activePurchase } = store.getState().purchases;
    if (!activePurchase || storeId === undefined) return null;
    try {
      const { success, data } = await PurchaseService.getPurchase(
        storeId,
        activePurchase.purchaseId,
      );
      if (success !== true || !data?.sale) return null;
      // A delivery may have been saved meanwhile, or another purchase opened: both know better.
      if (mounted.current && store.getState().purchases.activePurchase === activePurchase) {
        store.dispatch(setActivePurchase(data.sale));
        store.dispatch(updatePurchase(data.sale));
      }
      return data.sale;
    } catch (error) {
      logFailure('Could not reload the purchase', error);
      return null;
    }
  }, [storeId]);
}
