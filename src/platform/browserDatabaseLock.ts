import { DatabaseInUse } from './databaseInUse';

const LOCK_NAME = 'pembra-database-files';
/** Long enough for a page that is being reloaded to let go of the files. */
const FIRST_WAIT_MS = 3000;
const LATER_WAIT_MS = 50;

let claimed: Promise<void> | null = null;
let waitMs = FIRST_WAIT_MS;

/**
 * Only one tab can hold the browser's database files, and SQLite's worker never recovers from
 * having tried in vain. So the tab takes a lock first, keeps it until it is closed, and touches
 * nothing without it; the next call tries again.
 */
export function claimDatabaseFiles(): Promise<void> {
  claimed ??= takeLock().catch((error: unknown) => {
    claimed = null;
    waitMs = LATER_WAIT_MS;
    throw error;
  });
  return claimed;
}

function takeLock(): Promise<void> {
  return new Promise((resolve, reject) => {
    const heldUntilTabCloses = () => {
      resolve();
      return new Promise<never>(() => {});
    };
    navigator.locks
      .request(LOCK_NAME, { signal: AbortSignal.timeout(waitMs) }, heldUntilTabCloses)
      .catch(() => reject(new DatabaseInUse()));
  });
}
