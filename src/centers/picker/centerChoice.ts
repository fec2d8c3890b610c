import { sameAsNumbers } from '../../state/ids';
import type { StorageCenter } from '../../state/records';
import { centerWithId, isPrimaryCenter, primaryOf, showsCenterPicker } from '../centerRecords';

/** The user's choice in one picker. No center: the chosen one turned out to be archived. */
export interface CenterPick {
  storeId: number;
  center: StorageCenter | null;
}

interface Choice {
  centers: readonly StorageCenter[];
  storeId: number;
  pick: CenterPick | null;
  preset: StorageCenter | null;
}

/** Which center an action goes to. Without a choice that is the primary one. */
export function pickedCenter({ centers, storeId, pick, preset }: Choice) {
  const own = sameAsNumbers(pick?.storeId, storeId) ? pick : null;
  if (own && !own.center) return { picked: null, otherCenter: null, mustPick: true };
  const chosen = own?.center ?? preset;
  // Users who get no list still act on the center that they were sent to.
  const picked = chosen
    ? (centerWithId(centers, chosen.storageCenterId) ?? chosen)
    : primaryOf(centers);
  return { picked, otherCenter: isPrimaryCenter(picked) ? null : picked, mustPick: false };
}

/** Voids the choice when a fresh list no longer holds its center. */
export function pickAfterReload(
  fresh: readonly StorageCenter[] | null,
  { storeId, pick, preset }: Omit<Choice, 'centers'>,
): CenterPick | null {
  if (!fresh?.length) return pick;
  const { picked } = pickedCenter({ centers: fresh, storeId, pick, preset });
  if (!picked || centerWithId(fresh, picked.storageCenterId)) return pick;
  return { storeId, center: null };
}

export const pickerShown = (
  mayPick: boolean,
  centers: readonly StorageCenter[],
  mustPick: boolean,
): boolean => mayPick && (showsCenterPicker(centers) || (mustPick && centers.length > 0));
