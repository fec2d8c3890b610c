import type { UnknownAction } from '@reduxjs/toolkit';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import { idAsNumber, type RecordId, sameAsNumbers } from '../../state/ids';
import { store } from '../../state/store';

export const openStoreId = (): RecordId | undefined =>
  store.getState().deriziZudire.activeStore?.storeId;

export const isOpenInDashboard = (storeId: RecordId): boolean =>
  store.getState().app.appState === APP_LOGGED_IN_STATE_STORE_DASHBOARD &&
  sameAsNumbers(openStoreId(), storeId);

/** Whether the user has gone on to a store other than this one. No open store is no other store. */
export const anotherStoreIsOpen = (storeId: RecordId): boolean =>
  idAsNumber(openStoreId()) !== null && !sameAsNumbers(openStoreId(), storeId);

/**
 * Dispatches what the service answered for a store, unless another store has been opened meanwhile:
 * one store's late answer must never become the next one's customers, sales or rights.
 */
export function dispatchForStore(storeId: RecordId, action: UnknownAction): void {
  if (!anotherStoreIsOpen(storeId)) store.dispatch(action);
}
