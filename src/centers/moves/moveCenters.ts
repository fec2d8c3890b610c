import { type RecordId, sameAsNumbers, sameAsTexts } from '../../state/ids';
import type { CenterMove, StorageCenter } from '../../state/records';
import { centerWithId, isPrimaryCenter, primaryOf } from '../centerRecords';

type MaybeId = RecordId | null;
type Centers = readonly StorageCenter[];

interface MoveFormState {
  loaded: boolean;
  failed: boolean;
  isOffline: boolean;
  activeCenters: number;
}

/** What the form shows in its place until there are two centers to move between. */
export function moveFormView({ loaded, failed, isOffline, activeCenters }: MoveFormState) {
  if (loaded) return activeCenters >= 2 ? 'form' : 'add-second';
  if (failed) return 'error';
  return isOffline ? 'offline' : 'loading';
}

/** The likely destination once a source is chosen: stock mostly goes to or comes from the shop. */
export function toAfterFromPick(
  centers: Centers,
  from: RecordId,
  to: MaybeId,
  toGone: boolean,
): MaybeId {
  if (to && !sameAsTexts(to, from)) return to;
  if (toGone) return null;
  const source = centerWithId(centers, from);
  if (source && !isPrimaryCenter(source)) return primaryOf(centers)?.storageCenterId ?? null;
  const others = centers.filter(({ storageCenterId }) => !sameAsTexts(storageCenterId, from));
  return others.length === 1 ? (others[0]?.storageCenterId ?? null) : null;
}

/** Drops the chosen centers that a fresh list no longer holds. */
export function picksAfterReload(fresh: Centers | null, from: MaybeId, to: MaybeId) {
  const isGone = (id: MaybeId) => Boolean(fresh?.length && id && !centerWithId(fresh, id));
  const [fromGone, toGone] = [isGone(from), isGone(to)];
  return { from: fromGone ? null : from, to: toGone ? null : to, fromGone, toGone };
}

/** Whether a move changed what the store sells from. Without a known primary center it may have. */
export function moveTouchesPrimary(move: CenterMove | null, centers: Centers): boolean {
  if (!move) return false;
  const primary = primaryOf(centers);
  return (
    !primary ||
    [move.fromStorageCenterId, move.toStorageCenterId].some((id) =>
      sameAsNumbers(id, primary.storageCenterId),
    )
  );
}
