import { shallowEqual } from 'react-redux';
import { logFailure } from '../../platform/log';
import { turns } from '../turns';
import type { copyTable, SavedCopy } from './copyTable';

/**
 * A large shop's list of sales changes with each of them, and writing it takes a cheap phone seconds.
 * So each long copy rests for this many times as long as its last writing took.
 */
const REST_PER_WRITE = 30;
/** A phone that slept or had its clock set during a writing would have it rest for hours. */
const LONGEST_REST_MS = 120_000;

/**
 * Long lists come with a store that opens or a sale that ends. The cashier waits for the screen, not for
 * copies, unless it is the first copy.
 */
const PAUSE_BEFORE_WRITE_MS = 3000;

const SMALL_LIST = 100;

/** Written at once, and not behind the large ones: some small copies exist nowhere else. */
function isSmall(value: unknown): boolean {
  const parts = typeof value === 'object' && value !== null ? [value, ...Object.values(value)] : [];
  return parts.every((part) => !Array.isArray(part) || part.length <= SMALL_LIST);
}

/**
 * Saves copies without anyone waiting for them: until one is written, and a long one also then, it is read
 * from memory. An app that ends before still has the older one. What could not be written is tried with the next.
 */
export function writeBehind(table: ReturnType<typeof copyTable>) {
  const unwritten = new Map<string, SavedCopy>();
  /** The long copies that the database holds, as far as this start of the app has written them. */
  const written = new Map<string, SavedCopy>();
  const writing = new Set<string>();
  const inTurn = turns();
  const smallInTurn = turns();
  /** Ends the rests that are being taken. */
  const rests = new Set<() => void>();

  async function writeNewest(key: string): Promise<void> {
    const copy = unwritten.get(key);
    if (!copy) return;
    try {
      if (written.get(key)?.value === copy.value) {
        await table.renew(key, copy.savedAt);
      } else {
        written.delete(key);
        await table.put(key, copy, () => unwritten.has(key));
      }
      if (unwritten.has(key) && !isSmall(copy.value)) written.set(key, copy);
      if (unwritten.get(key) === copy) unwritten.delete(key);
    } catch (error) {
      // A full phone still holds the older one, which must not come back in its place.
      logFailure('Could not save a copy on this phone', error);
    }
  }

  /** Without one there is nothing to work with offline, should the app end before the new one is written. */
  const hasOlderCopy = (key: string): Promise<boolean> => table.has(key).catch(() => false);

  function rest(ms: number): Promise<void> {
    return new Promise((rested) => {
      const end = () => {
        clearTimeout(timer);
        rests.delete(end);
        rested();
      };
      const timer = setTimeout(end, ms);
      rests.add(end);
    });
  }

  async function writeLarge(key: string): Promise<void> {
    const tookMs = await inTurn(async () => {
      const startedAt = Date.now();
      await writeNewest(key);
      return Date.now() - startedAt;
    });
    await rest(Math.min(tookMs * REST_PER_WRITE, LONGEST_REST_MS));
  }

  async function write(key: string): Promise<void> {
    if (writing.has(key)) return;
    writing.add(key);
    if (!isSmall(unwritten.get(key)?.value) && (await hasOlderCopy(key))) {
      await rest(PAUSE_BEFORE_WRITE_MS);
    }
    let tried: SavedCopy | undefined;
    for (let copy = unwritten.get(key); copy && copy !== tried; copy = unwritten.get(key)) {
      tried = copy;
      if (isSmall(copy.value)) await smallInTurn(() => writeNewest(key));
      else await writeLarge(key);
    }
    writing.delete(key);
  }

  return {
    async cacheGet(key: string): Promise<SavedCopy | undefined> {
      const known = unwritten.get(key) ?? written.get(key);
      if (known) return known;
      const copy = await table.get(key);
      // Reading a large copy takes long enough for a newer one to come.
      return unwritten.get(key) ?? copy;
    },

    cachePut(key: string, value: unknown, savedAt: string): void {
      const last = unwritten.get(key) ?? written.get(key);
      // The very same records as last time: the service's answer hasn't changed, only its age has.
      const isUnchanged = last !== undefined && shallowEqual(last.value, value);
      unwritten.set(key, { value: isUnchanged ? last.value : value, savedAt });
      void write(key);
    },

    async cacheKeys(prefix: string): Promise<string[]> {
      const coming = [...unwritten.keys()].filter((key) => key.startsWith(prefix));
      return [...new Set([...(await table.keys(prefix)), ...coming])];
    },

    async cacheDeletePrefix(prefix: string): Promise<void> {
      for (const key of unwritten.keys()) if (key.startsWith(prefix)) unwritten.delete(key);
      for (const key of written.keys()) if (key.startsWith(prefix)) written.delete(key);
      await inTurn(() => smallInTurn(() => table.deletePrefix(prefix)));
    },

    /** The app may not come back from where it goes: whatever waits is written now. */
    cacheWriteWaiting(): void {
      for (const end of [...rests]) end();
    },
  };
}
