import { storesToOpen } from '../assistants/exclusiveAccess';
import { sameAsNumbers } from '../state/ids';
import type { Store } from '../state/records';
import type { RootState } from '../state/store';

type StoreLists = Pick<RootState['deriziZudire'], 'stores' | 'storesImAssisting'>;

/** A store as it is now, for a record that was kept when the store was last opened. */
export const currentStore = (kept: Store, { stores, storesImAssisting }: StoreLists): Store =>
  [...stores, ...storesImAssisting].find(({ storeId }) => sameAsNumbers(storeId, kept.storeId)) ??
  kept;

export const recentStores = (kept: readonly Store[], lists: StoreLists): Store[] =>
  storesToOpen(kept.map((store) => currentStore(store, lists)));
