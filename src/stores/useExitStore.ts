import { useMemo } from 'react';
import { forgetShiftLoads } from '../server/loader/useAppDataLoader';
import { APP_LOGGED_IN_STATE_MAIN_DASHBOARD } from '../state/appStates';
import { resetsForLeavingStore } from '../state/resets';
import { setAppState } from '../state/slices/appSlice';
import { store } from '../state/store';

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
