import { useMemo } from 'react';
import { forgetShiftLoads } from '../server/loader/useAppDataLoader';
import { APP_LOGGED_IN_STATE_MAIN_DASHBOARD } from '../state/appStates';
import { inWords } from '../state/counted';
import { resetsForLeavingStore } from '../state/resets';
import { setAppState } from '../state/slices/appSlice';
import { store } from '../state/store';

/** What is lost with leaving the store, for the question before it; empty when nothing is. */
export function lostByLeaving(): string {
  const { newSaleDataSlice, newPurchaseDataSlice } = store.getState();
  const begun = [
    ...(newSaleDataSlice.saleItems.length > 0 ? ['sale'] : []),
    ...(newPurchaseDataSlice.purchaseItems.length > 0 ? ['purchase'] : []),
  ];
  return begun.length > 0 ? ` The ${inWords(begun)} you have begun will be lost.` : '';
}

/** Closes the open store at once, asking nothing; callers confirm first where they want to. */
export function useExitStore(): { exitStore: () => void } {
  return useMemo(
    () => ({
      exitStore: () => {
        // First, so that no answer still on its way can fill the emptied shift slice again.
        forgetShiftLoads();
        for (const reset of resetsForLeavingStore) store.dispatch(reset());
        store.dispatch(setAppState(APP_LOGGED_IN_STATE_MAIN_DASHBOARD));
      },
    }),
    [],
  );
}
