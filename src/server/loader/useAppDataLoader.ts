import { whileSameUser } from '../../offline/sameUser';
import type { Store } from '../../state/records';
import { setRecentlyOpenedStores } from '../../state/slices/recentlyOpenedStoresSlice';
import { store } from '../../state/store';
import { integrationLoads } from './integrationLoads';
import { loadStoreDashboard } from './loadStoreDashboard';
import { simpleLoads } from './loads';
import { RecentlyOpenedStoresService } from './recentlyOpenedStores';
import { shiftLoads } from './shiftLoads';
import { stockLoads } from './stockLoads';

export { forgetShiftLoads } from './shiftLoads';

/** A list that is read while its user signs out must not greet the next one. */
async function showRecentlyOpened(read: () => Promise<Store[]>): Promise<void> {
  const isSameUser = whileSameUser();
  const stores = await read();
  if (isSameUser()) store.dispatch(setRecentlyOpenedStores(stores));
}

/** Everything that fills the state store from the service, or from the phone's saved copies. */
export const appDataLoader = {
  ...simpleLoads,
  ...stockLoads,
  ...shiftLoads,
  ...integrationLoads,
  loadStoreDashboard,

  loadRecentlyOpenedStores: () => showRecentlyOpened(RecentlyOpenedStoresService.get),
  recordRecentlyOpenedStore: (opened: Store) =>
    showRecentlyOpened(() => RecentlyOpenedStoresService.add(opened)),
};

/** The loaders for a screen. They are always the same ones, so effects may depend on them. */
export const useAppDataLoader = () => appDataLoader;
