import { type RecordId, sameAsNumbers } from '../state/ids';
import type { Store, User } from '../state/records';

/** A store the user assists, with the name the user goes by there. */
type AssistedStore = Pick<Store, 'storeId'> & { displayName?: string | null };

/** The seller's name on a sale: the user's name in that store, else the user's own. */
export function saleMadeByName(
  storeId: RecordId,
  user: Pick<User, 'firstName' | 'lastName'> | null,
  assistedStores: readonly AssistedStore[] = [],
): string {
  const assisted = assistedStores.find((store) => sameAsNumbers(store.storeId, storeId));
  return (
    assisted?.displayName?.trim() ||
    `${user?.firstName ?? ''} ${user?.lastName ?? ''}`.replace(/\s+/g, ' ').trim()
  );
}
