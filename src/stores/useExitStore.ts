import { useMemo } from 'react';
import { isOutdatedCount } from '../purchasing/deliveries/receivedQuantities';
import { isReturnBegun } from '../purchasing/returns/returnDraft';
import { forgetShiftLoads } from '../server/loader/useAppDataLoader';
import { APP_LOGGED_IN_STATE_MAIN_DASHBOARD } from '../state/appStates';
import { inWords } from '../state/counted';
import { resetsForLeavingStore } from '../state/resets';
import { setAppState } from '../state/slices/appSlice';
import { draftsToWarnOf } from '../state/slices/draftsSlice';
import { store } from '../state/store';

/** A move that was made leaves an empty form behind. */
const isEmptied = (draft: { form?: { lines?: unknown[] } } = {}): boolean =>
  draft.form?.lines?.length === 0;

/** What is lost with leaving the store, for the question before it; empty when nothing is. */
export function lostByLeaving(): string {
  const { newSaleDataSlice, newPurchaseDataSlice, drafts, purchases } = store.getState();
  const touched = Object.entries(drafts.touched).filter(
    ([name, draft]) => !isEmptied(draft) && !isOutdatedCount(name, purchases.purchases),
  );
  const begun = new Set([
    ...(newSaleDataSlice.saleItems.length > 0 ? ['sale'] : []),
    ...(newPurchaseDataSlice.purchaseItems.length > 0 ? ['purchase'] : []),
    ...(isReturnBegun() ? ['return'] : []),
    ...Object.entries(draftsToWarnOf)
      .filter(([, start]) => touched.some(([name]) => name.startsWith(start)))
      .map(([word]) => word),
  ]);
  return begun.size > 0 ? ` The ${inWords([...begun])} you have begun will be lost.` : '';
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
