import { answersInOrder } from '../../server/loader/answersInOrder';
import type { RecordId } from '../../state/ids';
import { milestones } from '../../state/milestones';
import type { StorageCenter } from '../../state/records';

const CENTERS_FRESH_MS = 60_000;

interface KeptCenters {
  /** When the service gave them, in milliseconds. */
  at: number;
  centers: StorageCenter[];
}

/** The active centers of each store, for every screen that lets the user pick one. */
const kept = new Map<number, KeptCenters>();

export const keptCentersOf = (storeId: number): KeptCenters | undefined => kept.get(storeId);

/** Each change to a center. */
const changes = milestones();
const inOrder = answersInOrder();

/**
 * Called before the service is asked: gives the way to keep its answer. One that was on its way while a
 * center changed would offer an archived center for another minute.
 */
export function centersAskedFor(storeId: number): (centers: StorageCenter[]) => boolean {
  const isUpToDate = changes.ask();
  const question = inOrder(storeId);
  return (centers) => {
    if (!isUpToDate() || !question.answered()) return false;
    kept.set(storeId, { at: Date.now(), centers });
    return true;
  };
}

/** Makes the next screen ask the service. Lists that are showing stay as they are. */
export function forgetStorageCenters(storeId?: RecordId | null): void {
  changes.pass();
  if (storeId === undefined || storeId === null) kept.clear();
  else kept.delete(Number(storeId));
}

export const shouldAskForCenters = (now: {
  storeId: number;
  allowed: boolean;
  isOffline: boolean;
  /** When the kept list came, if there is one. */
  keptAt: number | undefined;
  now: number;
  force: boolean;
}): boolean =>
  now.allowed &&
  now.storeId > 0 &&
  !now.isOffline &&
  (now.force || now.keptAt === undefined || now.now - now.keptAt >= CENTERS_FRESH_MS);
