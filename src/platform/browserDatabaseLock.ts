import { DatabaseInUse } from './databaseInUse';

const LOCK_NAME = 'pembra-database-files';
/** Long enough for a page that is being reloaded to let go of the files. */
const FIRST_WAIT_MS = 3000;
const LATER_WAIT_MS = 50;

/** Where SQLite's worker keeps its files, and how many it makes there. */
const FILES_FOLDER = 'expo-sqlite';
const FILES = 6;

let claimed: Promise<void> | null = null;
let waitMs = FIRST_WAIT_MS;

/**
 * Only one tab can hold the browser's database files, and SQLite's worker never recovers from
 * having tried in vain. So the tab takes a lock first, keeps it until it is closed, and touches
 * nothing without it; the next call tries again.
 */
export function claimDatabaseFiles(): Promise<void> {
  claimed ??= takeLock()
    .then(completeFiles)
    .catch((error: unknown) => {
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

/**
 * SQLite's worker makes its files in an empty folder only. When the very first start was cut short, some would be
 * missing for good, and no sale could be saved. It takes empty ones for its own.
 */
async function completeFiles(): Promise<void> {
  try {
    const root = await navigator.storage.getDirectory();
    const folder = await root.getDirectoryHandle(FILES_FOLDER);
    let count = 0;
    for await (const _ of folder.keys()) count += 1;
    for (; count > 0 && count < FILES; count += 1)
      await folder.getFileHandle(crypto.randomUUID(), { create: true });
  } catch {
    // There is no folder yet, or the worker will tell what is wrong.
  }
}
