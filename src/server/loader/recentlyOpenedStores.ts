/*
 * Keeps a short list of stores in a saved copy on the phone. Reading gives an empty list in place
 * of a failure; adding reads the list, puts the store in front and saves the result.
 */
import { whileSameUser } from '../../offline/sameUser';
import { savedCopies } from '../../offline/savedCopies';
import { logFailure } from '../../platform/log';
import { deletePlainItem } from '../../platform/plainStore';
import { sameAsNumbers } from '../../state/ids';
import type { Store } from '../../state/records';
import { records } from '../../state/shapes';

const COPY = 'recentlyOpenedStores';
/** Where the list was kept before it belonged to a user. */
const OLD_KEY = 'recently_opened_stores';
const MAX_STORES = 5;

/** The stores that the signed-in user opened lately, newest first. */
export const RecentlyOpenedStoresService = {
  async get(): Promise<Store[]> {
    deletePlainItem(OLD_KEY).catch(() => undefined);
    try {
      const saved = await savedCopies.read<Store[]>(COPY);
      // A missing or misshapen copy counts as empty, so the next `add` replaces it.
      return saved && records(saved) ? saved : [];
    } catch {
      return [];
    }
  },

  async add(store: Store): Promise<Store[]> {
    try {
      const isSameUser = whileSameUser();
      const others = (await RecentlyOpenedStoresService.get()).filter(
        ({ storeId }) => !sameAsNumbers(storeId, store.storeId),
      );
      // With stores 1 to 5 saved, adding 3 gives 3, 1, 2, 4, 5; adding 6 gives 6, 1, 2, 3, 4 and
      // drops 5.
      const stores = [store, ...others].slice(0, MAX_STORES);
      if (isSameUser()) await savedCopies.save(COPY, stores);
      return stores;
    } catch (error) {
      logFailure('Failed to save recently opened store', error);
      return RecentlyOpenedStoresService.get();
    }
  },
};
