import { isZraStore } from '../offline/offlineSales';
import { readAgain } from '../server/loader/keeper';
import { isOpenInDashboard } from '../server/loader/openStore';
import { appDataLoader } from '../server/loader/useAppDataLoader';
import { isStoreOwner } from '../state/accessRights';
import { setActiveStore, setStores, setStoresImAssisting } from '../state/slices/deriziZudireSlice';
import { addSale } from '../state/slices/saleSlice';
import { setZraStatus, setZraStatusValueOnly } from '../state/slices/zraSlice';
import { store, watchActions } from '../state/store';
import { currentStore } from './currentStore';

/** A service that goes on contradicting itself is asked once. */
let lookedInto: string | null = null;

function told(isRegistered: boolean): void {
  const { activeStore } = store.getState().deriziZudire;
  if (!activeStore) return;
  const differs = isRegistered !== isZraStore(activeStore);
  const contradiction = differs ? `${activeStore.storeId}:${isRegistered}` : null;
  if (contradiction !== null && contradiction !== lookedInto) {
    const { loadUserStores, loadUserStoresAsAssistant } = appDataLoader;
    const isOwner = isStoreOwner(null, activeStore);
    readAgain(undefined, isOwner ? loadUserStores : loadUserStoresAsAssistant);
  }
  lookedInto = contradiction;
}

/**
 * The till sells by the open store's record, which was read before the store was opened. Whether the store reports
 * to the tax authority shows in its tax status and in each sale's answer, and can be switched on another phone.
 */
export function followTaxStatus(): void {
  watchActions([setZraStatus, setZraStatusValueOnly], () =>
    told(store.getState().zra.status === 'approved'),
  );
  watchActions([addSale], (action) => {
    if (!addSale.match(action)) return;
    const { storeId, zraReceipt } = action.payload;
    if (zraReceipt !== undefined && isOpenInDashboard(storeId)) told(zraReceipt !== null);
  });
  watchActions([setStores, setStoresImAssisting], () => {
    const { activeStore, ...lists } = store.getState().deriziZudire;
    const newest = activeStore && currentStore(activeStore, lists);
    if (isZraStore(newest) !== isZraStore(activeStore)) store.dispatch(setActiveStore(newest));
  });
}
