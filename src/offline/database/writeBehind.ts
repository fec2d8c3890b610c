import { logFailure } from '../../platform/log';
import { turns } from '../turns';
import type { copyTable, SavedCopy } from './copyTable';

/**
 * A large shop's lists are loaded anew after each sale, and writing them takes a cheap phone seconds.
 * So each copy rests for this many times as long as its last writing took.
 */
const REST_PER_WRITE = 30;
/** A phone that slept or had its clock set during a writing would have it rest for hours. */
const LONGEST_REST_MS = 120_000;

/**
 * Saves copies without anyone waiting for them: until one is written, it is read from memory. An app
 * that ends before still has the older one.
 */
export function writeBehind(table: ReturnType<typeof copyTable>) {
  const unwritten = new Map<string, SavedCopy>();
  const writing = new Set<string>();
  const inTurn = turns();

  async function writeNewest(key: string): Promise<void> {
    const copy = unwritten.get(key);
    if (!copy) return;
    await table
      .put(key, copy, () => unwritten.has(key))
      .catch((error: unknown) => logFailure('Could not save a copy on this phone', error));
    if (unwritten.get(key) === copy) unwritten.delete(key);
  }

  async function write(key: string): Promise<void> {
    if (writing.has(key)) return;
    writing.add(key);
    while (unwritten.has(key)) {
      const tookMs = await inTurn(async () => {
        const startedAt = Date.now();
        await writeNewest(key);
        return Date.now() - startedAt;
      });
      const restMs = Math.min(tookMs * REST_PER_WRITE, LONGEST_REST_MS);
      await new Promise((rested) => setTimeout(rested, restMs));
    }
    writing.delete(key);
  }

  return {
    async cacheGet(key: string): Promise<SavedCopy | undefined> {
      if (unwritten.has(key)) return unwritten.get(key);
      const written = await table.get(key);
      // Reading a large copy takes long enough for a newer one to come.
      return unwritten.get(key) ?? written;
    },

    cachePut(key: string, value: unknown, savedAt: string): void {
      unwritten.set(key, { value, savedAt });
      void write(key);
    },

    async cacheKeys(prefix: string): Promise<string[]> {
      const coming = [...unwritten.keys()].filter((key) => key.startsWith(prefix));
      return [...new Set([...(await table.keys(prefix)), ...coming])];
    },

    async cacheDeletePrefix(prefix: string): Promise<void> {
      for (const key of unwritten.keys()) if (key.startsWith(prefix)) unwritten.delete(key);
      await inTurn(() => table.deletePrefix(prefix));
    },
  };
}
