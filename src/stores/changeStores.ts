import type { UnknownAction } from '@reduxjs/toolkit';
import { STORES_COPY, savedCopies } from '../offline/savedCopies';
import { logWarning } from '../platform/log';
import { store } from '../state/store';

/** Adds, changes or archives a store of the user, also in the copy that the app starts from offline. */
export function changeStores(action: UnknownAction): void {
  store.dispatch(action);
  savedCopies
    .save(STORES_COPY, store.getState().deriziZudire.stores)
    .catch((error: unknown) => logWarning('Could not save the stores on this phone', error));
}
