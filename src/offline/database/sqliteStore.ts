import type { SqlConnection } from '../../platform/sqlite';
import type { SaleQueueRow } from '../../state/records';
import { turns } from '../turns';
import { readFact, writeFact } from './facts';

export interface SavedCopy {
  value: unknown;
  savedAt: string;
}

/** What the offline mode keeps on the phone. A value that isn't there is undefined. */
export interface OfflineStoreApi {
  cacheGet(key: string): Promise<SavedCopy | undefined>;
  cachePut(key: string, value: unknown, savedAt: string): Promise<void>;
  cacheKeys(prefix: string): Promise<string[]>;
  cacheDeletePrefix(prefix: string): Promise<void>;
  queuePut(row: SaleQueueRow): Promise<void>;
  queueGet(clientSaleId: string): Promise<SaleQueueRow | undefined>;
  queueDelete(clientSaleId: string): Promise<void>;
  /** Oldest first. */
  queueForUser(userId: number): Promise<SaleQueueRow[]>;
  /** Oldest first. */
  queueAll(): Promise<SaleQueueRow[]>;
  metaGet<T>(key: string): Promise<T | undefined>;
  metaPut(key: string, value: unknown): Promise<void>;
}

const prefixRange = (prefix: string) => [prefix, `${prefix}\uffff`];

const parseRows = (found: { row: string }[]): SaleQueueRow[] =>
  found.map(({ row }) => JSON.parse(row));

export function sqliteStore(db: SqlConnection): OfflineStoreApi {
  // A large shop's copies are megabytes each, and the database does what it is given in that order.
  // It gets them one by one, so that the next sale waits for one of them and not for all.
  const inTurn = turns();
  return {
    async cacheGet(key) {
      const [found] = await db.all<{ value: string; saved_at: string }>(
        'SELECT value, saved_at FROM offline_cache WHERE key = ?',
        [key],
      );
      return found && { value: JSON.parse(found.value), savedAt: found.saved_at };
    },
    cachePut: (key, value, savedAt) =>
      inTurn(() =>
        db.run('INSERT OR REPLACE INTO offline_cache (key, value, saved_at) VALUES (?, ?, ?)', [
          key,
          JSON.stringify(value),
          savedAt,
        ]),
      ),
    async cacheKeys(prefix) {
      const found = await db.all<{ key: string }>(
        'SELECT key FROM offline_cache WHERE key >= ? AND key < ?',
        prefixRange(prefix),
      );
      return found.map(({ key }) => key);
    },
    cacheDeletePrefix: (prefix) =>
      inTurn(() =>
        db.run('DELETE FROM offline_cache WHERE key >= ? AND key < ?', prefixRange(prefix)),
      ),

    queuePut: (row) =>
      db.run(
        'INSERT OR REPLACE INTO sale_queue (client_sale_id, user_id, created_at, status, row) VALUES (?, ?, ?, ?, ?)',
        [row.clientSaleId, row.userId, row.createdAt, row.status, JSON.stringify(row)],
      ),
    queueGet: async (clientSaleId) =>
      parseRows(
        await db.all('SELECT row FROM sale_queue WHERE client_sale_id = ?', [clientSaleId]),
      )[0],
    queueDelete: (clientSaleId) =>
      db.run('DELETE FROM sale_queue WHERE client_sale_id = ?', [clientSaleId]),
    queueForUser: async (userId) =>
      parseRows(
        await db.all('SELECT row FROM sale_queue WHERE user_id = ? ORDER BY created_at', [userId]),
      ),
    queueAll: async () => parseRows(await db.all('SELECT row FROM sale_queue ORDER BY created_at')),

    metaGet: (key) => readFact(db, key),
    metaPut: (key, value) => writeFact(db, key, value),
  };
}
