import { storesToOpen } from '../assistants/exclusiveAccess';
import { sameAsNumbers } from '../state/ids';
import type { Store } from '../state/records';
import type { RootState } from '../state/store';

type StoreLists = Pick<RootState['deriziZudire'], 'stores' | 'storesImAssisting'>;

const listed = (kept: Store, { stores, storesImAssisting }: StoreLists): Store | undefined =>
  [...stores, ...storesImAssisting].find(({ storeId }) => sameAsNumbers(storeId, kept.storeId));

/** A store as it is now, for a record that was kept when the store was last opened. */
export const currentStore = (kept: Store, lists: StoreLists): Store => listed(kept, lists) ?? kept;

/**
 * Those that the user may still open: somebody else's store leaves the lists with the work there. Both lists have been
 * read, from the service or the phone, before the app shows any store.
 */
export const recentStores = (kept: readonly Store[], lists: StoreLists): Store[] =>
  storesToOpen(kept.flatMap((store) => listed(store, lists) ?? []));
