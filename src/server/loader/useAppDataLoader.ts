import type { Store } from '../../state/records';
import { setRecentlyOpenedStores } from '../../state/slices/recentlyOpenedStoresSlice';
import { store } from '../../state/store';
import { integrationLoads } from './integrationLoads';
import { loadSales } from './loadSales';
import { loadStoreDashboard } from './loadStoreDashboard';
import { simpleLoads } from './loads';
import { RecentlyOpenedStoresService } from './recentlyOpenedStores';
import { shiftLoads } from './shiftLoads';
import { stockLoads } from './stockLoads';

export { forgetShiftLoads } from './shiftLoads';

/** Everything that fills the state store from the service, or from the phone's saved copies. */
export const appDataLoader = {
  ...simpleLoads,
  ...stockLoads,
  ...shiftLoads,
  ...integrationLoads,
  loadSales,
  loadStoreDashboard,

  async loadRecentlyOpenedStores(): Promise<void> {
    store.dispatch(setRecentlyOpenedStores(await RecentlyOpenedStoresService.get()));
  },
  async recordRecentlyOpenedStore(opened: Store): Promise<void> {
    store.dispatch(setRecentlyOpenedStores(await RecentlyOpenedStoresService.add(opened)));
  },
};

/** The loaders for a screen. They are always the same ones, so effects may depend on them. */
export const useAppDataLoader = () => appDataLoader;
