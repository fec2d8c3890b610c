import { useSyncExternalStore } from 'react';
import { keepActive } from '../../state/activeRecord';
import { APP_LOGGED_IN_STATE_MAIN_DASHBOARD } from '../../state/appStates';
import type { RecordId } from '../../state/ids';
import { listeners } from '../../state/listeners';
import type { Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { store as appStore } from '../../state/store';

/** Long enough to see that the tap has been taken. */
const OPENING_DELAY_MS = 300;

/** One for all cards: two stores opened at once would mix their data. */
let openingId: RecordId | null = null;
const openings = listeners();

function setOpening(storeId: RecordId | null): void {
  openingId = storeId;
  openings.tell();
}

/** Makes a store the active one and shows its opening, unless a store is being opened already. */
export function startOpening(store: Store, showOpening: () => void): void {
  if (openingId !== null) return;
  setOpening(store.storeId);
  setTimeout(() => {
    const { appState } = appStore.getState().app;
    if (appState !== APP_LOGGED_IN_STATE_MAIN_DASHBOARD) return endOpening();
    keepActive('store');
    appStore.dispatch(setActiveStore(store));
    showOpening();
  }, OPENING_DELAY_MS);
}

/** The opening has been left, whether the store opened or not: the cards take taps again. */
export const endOpening = (): void => setOpening(null);

const currentOpening = () => openingId;

/** The store whose card was tapped, until its opening has ended. */
export const useOpeningStoreId = (): RecordId | null =>
  useSyncExternalStore(openings.listen, currentOpening, currentOpening);
