import { probe } from '../../offline/connectivityWatch';
import { whileSameUser } from '../../offline/sameUser';
import { store } from '../../state/store';
import { isOpenInDashboard, openStoreId } from './openStore';

/** A loader. It stands for the list that it fills. */
export type ListLoad = (...args: never) => Promise<unknown>;

const FIRST_WAIT_MS = 2_000;
const LONGEST_WAIT_MS = 60_000;

type ReadAgain = () => Promise<unknown>;

/** The loaders whose lists may lack what was done: its answer was lost, and they haven't been read since. */
const unread = new Map<ListLoad, ReadAgain>();
const listeners = new Set<() => void>();
/** What each look that goes on has not got from the service. */
const looks = new Set<Map<ListLoad, ReadAgain>>();
let isBeginning = false;
let probing: Promise<unknown> | null = null;

const tellListeners = () => {
  for (const listener of listeners) listener();
};

export const isUnread = (load: ListLoad): boolean => unread.has(load);

export function onUnreadChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function markUnread(load: ListLoad, again: ReadAgain): void {
  const isStillHere = hereAndNow();
  // Another store's lists, or another user's, have been read since, or say so themselves.
  unread.set(load, async () => (isStillHere() ? again() : tellWhetherRead(load, true, again)));
}

/** Told by each loader that begins: a line that hangs would keep its list silent for half a minute. */
export function tellOfReading(load: ListLoad, again: ReadAgain): void {
  if (!isBeginning) return;
  markUnread(load, again);
  tellListeners();
}

/** Told by each loader that has run. A list that came from the phone's copy hasn't been read. */
export function tellWhetherRead(load: ListLoad, isRead: boolean, again: ReadAgain): void {
  if (!isRead) for (const missing of looks) missing.set(load, again);
  else if (unread.delete(load)) tellListeners();
}

/** Whoever would take a saved copy waits for this: a lost answer marks the app offline, often wrongly. */
export const whetherReached = (): Promise<unknown> | null => probing;

function begin(read: () => unknown): unknown {
  isBeginning = true;
  try {
    return read();
  } finally {
    isBeginning = false;
  }
}

const readUnread = () => Promise.all([...unread.values()].map((again) => again()));

/** Gives what `read` itself says; the lists that its loaders didn't get are `unread` then. */
async function look(read: () => unknown): Promise<boolean> {
  const missing = new Map<ListLoad, ReadAgain>();
  looks.add(missing);
  let isRead = false;
  try {
    isRead = [await begin(read)].flat().every((part) => part !== false);
  } catch {
    // Whoever reads says so when that fails.
  }
  looks.delete(missing);
  for (const [load, again] of missing) markUnread(load, again);
  if (missing.size > 0) tellListeners();
  return isRead;
}

/** Ends after the time, or as soon as the app is back online. */
function pause(ms: number): Promise<void> {
  return new Promise((resolve) => {
    let wasOffline = store.getState().offline.isOffline;
    const end = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    const timer = setTimeout(end, ms);
    const stop = store.subscribe(() => {
      const { isOffline } = store.getState().offline;
      if (wasOffline && !isOffline) end();
      wasOffline = isOffline;
    });
  });
}

/** Whether the same user still has the same store open, or none as before. */
function hereAndNow(): () => boolean {
  const isSameUser = whileSameUser();
  const storeId = openStoreId();
  const isInStore = storeId !== undefined && isOpenInDashboard(storeId);
  return () => isSameUser() && (!isInStore || isOpenInDashboard(storeId));
}

async function lookAgain(read: () => unknown, isStillHere: () => boolean): Promise<void> {
  let next = read;
  for (let wait = FIRST_WAIT_MS; ; wait = Math.min(wait * 2, LONGEST_WAIT_MS)) {
    await pause(wait);
    if (!isStillHere()) return;
    const isReached = !store.getState().offline.isOffline || (await probe());
    // From then on only what is missing is asked for, be it that others have tried to read it meanwhile.
    if (isReached && (await look(next))) next = readUnread;
    if (next === readUnread && unread.size === 0) return;
  }
}

/**
 * Reads what shows whether a write without an answer was done: once, and from then on until that has
 * succeeded. It hasn't when `read` fails or gives false, alone or in a list, or when a loader only got the
 * saved copy. Until then the list is `isUnread`: an advice to look there would have the same thing recorded
 * twice.
 */
export async function lookUntilRead(read: () => unknown): Promise<void> {
  const isStillHere = hereAndNow();
  if (store.getState().offline.isOffline) {
    const asked = probe().finally(() => {
      if (probing === asked) probing = null;
    });
    probing = asked;
  }
  const isRead = await look(read);
  if (!isRead || unread.size > 0) void lookAgain(isRead ? readUnread : read, isStillHere);
}

/** For what an open store lacks while the service can't be reached. */
export const readOnceReached = (read: () => unknown): void => void lookAgain(read, hereAndNow());
