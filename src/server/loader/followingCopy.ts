import { whileSameUser } from '../../offline/sameUser';
import { savedCopies } from '../../offline/savedCopies';
import { type RootState, store, watchActions } from '../../state/store';
import type { ChangedBy } from './changesMeanwhile';

/**
 * Keeps the phone's copy of a loaded list in step with what the user changes: a reload that fails, or an
 * offline start, must not bring back a debt already paid. Only the list as it was loaded is followed: one
 * that was emptied since, when its store was left, would replace the whole by a part.
 */
export function followingCopy<Records>(
  changedBy: ChangedBy,
  recordsIn: (state: RootState) => Records,
) {
  let followed: { isSameUser: () => boolean; name: string; records: Records } | null = null;

  const follow = (name: string) => {
    followed = { isSameUser: whileSameUser(), name, records: recordsIn(store.getState()) };
    return followed.records;
  };
  const save = (name: string) => void savedCopies.save(name, follow(name)).catch(() => {});

  watchActions(changedBy, (_, before) => {
    if (!followed) return;
    const { isSameUser, name, records } = followed;
    const isInPlace = recordsIn(before) === records && isSameUser();
    if (isInPlace && recordsIn(store.getState()) !== records) save(name);
  });

  return {
    /** The list has just been loaded; `isChanged` when the copy lacks what was changed meanwhile. */
    filled: (name: string, isChanged: boolean): void =>
      void (isChanged ? save(name) : follow(name)),
  };
}
