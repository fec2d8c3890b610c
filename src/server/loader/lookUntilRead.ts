import { probe } from '../../offline/connectivityWatch';
import { whileSameUser } from '../../offline/sameUser';
import { store } from '../../state/store';
import { isOpenInDashboard, openStoreId } from './openStore';

/** A loader. It stands for the list that it fills. */
export type ListLoad = (...args: never) => Promise<unknown>;

const FIRST_WAIT_MS = 2_000;
const LONGEST_WAIT_MS = 60_000;

/**
 * The loaders whose lists may lack what was done: its answer was lost, and they haven't been read since.
 * Each with a test for the user and the store whose list that is.
 */
const unread = new Map<ListLoad, () => boolean>();
const listeners = new Set<() => void>();
/** What the look that begins just now asks for. */
let beginning: Set<ListLoad> | null = null;

const tellListeners = () => {
  for (const listener of listeners) listener();
};

export const isUnread = (load: ListLoad): boolean => unread.get(load)?.() ?? false;

export function onUnreadChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Told by each loader that begins: on a line that hangs, its list would else look true for half a minute. */
export const tellOfReading = (load: ListLoad): void => void beginning?.add(load);

/** Told by each loader that got an answer of the service; the phone's copy is none. */
export function tellOfAnswer(load: ListLoad): void {
  if (unread.delete(load)) tellListeners();
}

/** Whether the same user still has the same store open, or none as before. */
function hereAndNow(): () => boolean {
  const isSameUser = whileSameUser();
  const storeId = openStoreId();
  const isInStore = storeId !== undefined && isOpenInDashboard(storeId);
  return () => isSameUser() && (!isInStore || isOpenInDashboard(storeId));
}

/** Gives whether all that `read` asks for has come from the service. */
async function look(read: () => unknown, isStillHere: () => boolean): Promise<boolean> {
  const asked = new Set<ListLoad>();
  let isRead = false;
  try {
    beginning = asked;
    const reading = read();
    beginning = null;
    for (const load of asked) unread.set(load, isStillHere);
    tellListeners();
    isRead = [await reading].flat().every((part) => part !== false);
  } catch {
    // Whoever reads says so when that fails.
  } finally {
    beginning = null;
  }
  return isRead && ![...asked].some((load) => unread.has(load));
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

const isReached = async () => !store.getState().offline.isOffline || (await probe());

async function lookAgain(read: () => unknown, isStillHere: () => boolean): Promise<void> {
  for (let wait = FIRST_WAIT_MS; ; wait = Math.min(wait * 2, LONGEST_WAIT_MS)) {
    await pause(wait);
    if (!isStillHere()) return;
    if ((await isReached()) && (await look(read, isStillHere))) return;
  }
}

/**
 * Reads what shows whether a write without an answer was done: once, and from then on until the service has
 * been reached and that has succeeded. It hasn't when `read` fails or gives false, alone or in a list, or
 * when a loader only got the saved copy. Until then the list is `isUnread`: an advice to look there would
 * have the same thing recorded twice.
 */
export async function lookUntilRead(read: () => unknown): Promise<void> {
  const isStillHere = hereAndNow();
  const { isOffline } = store.getState().offline;
  const [wasReached, isRead] = await Promise.all([isReached(), look(read, isStillHere)]);
  if (wasReached && isRead) return;
  // A lost answer marks the app offline, often wrongly, and then a loader takes the saved copy.
  if (isOffline && wasReached && (await look(read, isStillHere))) return;
  void lookAgain(read, isStillHere);
}

/** For what an open store lacks while the service can't be reached. */
export const readOnceReached = (read: () => unknown): void => void lookAgain(read, hereAndNow());
