import { whileSameUser } from '../../offline/sameUser';
import { logWarning } from '../../platform/log';
import { askingFor, noteOwnChange } from '../../server/loader/keeper';
import { answeredOrRefused, successDataOf } from '../../server/loader/runLoad';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { RecordId } from '../../state/ids';
import { listeners } from '../../state/listeners';
import type { StorageCenter } from '../../state/records';
import { msLeft } from '../../state/waits';
import { isArchivedCenter, sortCenters } from '../centerRecords';

const CENTERS_FRESH_MS = 60_000;

interface KeptCenters {
  storeId: number;
  /** When the service gave them, in milliseconds. */
  at: number;
  centers: StorageCenter[];
  /** They tell what a user may know, such as the worth of the stock. */
  isSameUser: () => boolean;
}

/** The active centers of each store, for every screen that lets the user pick one. */
const kept = new Map<number, KeptCenters>();
const readings = listeners();

export function keptCentersOf(storeId: number): KeptCenters | undefined {
  const centers = kept.get(storeId);
  return centers?.isSameUser() ? centers : undefined;
}

export const areFresh = (centers: KeptCenters | undefined): boolean =>
  centers !== undefined && msLeft(centers.at, CENTERS_FRESH_MS, Date.now()) > 0;

export const onCentersRead = readings.listen;

/** Reads a store's centers for all screens; gives them, or null when the service gave none that count. */
export async function loadCenters(storeId: number): Promise<StorageCenter[] | null> {
  const question = askingFor(loadCenters, storeId);
  const isSameUser = whileSameUser();
  try {
    const asked = StorageCenterService.list(storeId).then((answer) =>
      successDataOf(answer, 'No storage centers'),
    );
    const { storageCenters = [] } = await answeredOrRefused(question, asked);
    // It would offer an archived center for another minute.
    if (!question.answered() || !question.isUnchanged()) return null;
    const centers = sortCenters(storageCenters.filter((center) => !isArchivedCenter(center)));
    kept.set(storeId, { storeId, at: Date.now(), centers, isSameUser });
    readings.tell();
    return centers;
  } catch (error) {
    logWarning('Failed to load storage centers', error);
    return null;
  } finally {
    question.end();
  }
}

/** Makes the next screen ask the service. Lists that are showing stay as they are. */
export function forgetStorageCenters(storeId: RecordId): void {
  noteOwnChange(loadCenters, storeId);
  kept.delete(Number(storeId));
}
