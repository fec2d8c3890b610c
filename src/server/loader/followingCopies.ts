import { STORES_COPY, savedCopies } from '../../offline/savedCopies';
import type { RecordId } from '../../state/ids';
import { type RootState, store } from '../../state/store';
import { customersCopy } from './loads';
import { openStoreId } from './openStore';

interface FollowedList {
  copy: (storeId: RecordId) => string;
  records: (state: RootState) => readonly object[];
}

/** Lists whose records the user changes, and which hold just what the service has said of them. */
const FOLLOWED: readonly FollowedList[] = [
  { copy: customersCopy, records: (state) => state.customers.customers },
  { copy: () => STORES_COPY, records: (state) => state.deriziZudire.stores },
];

/**
 * Keeps the copies on the phone in step with what the service has confirmed since they were loaded: a
 * reload that fails, or an offline start, must not bring back a debt already paid.
 */
export function installFollowingCopies(): void {
  const seen = new Map<FollowedList, { name: string; records: readonly object[] }>();
  store.subscribe(() => {
    for (const list of FOLLOWED) {
      const name = list.copy(openStoreId() ?? '');
      const records = list.records(store.getState());
      const before = seen.get(list);
      if (before?.name === name && before.records === records) continue;
      seen.set(list, { name, records });
      // A list that fills was just loaded, and one that empties is being left.
      const isChange = before?.name === name && before.records.length > 0 && records.length > 0;
      if (isChange) savedCopies.save(name, records).catch(() => {});
    }
  });
}
