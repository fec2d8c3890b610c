import type { SqlConnection } from '../../platform/sqlite';
import type { SaleQueueRow } from '../../state/records';
import { copyTable, type SavedCopy } from './copyTable';
import { deliveredTable } from './deliveredTable';
import { readFact, writeFact } from './facts';
import { writeBehind } from './writeBehind';

/** What the offline mode keeps on the phone. A value that isn't there is undefined. */
export interface OfflineStoreApi extends ReturnType<typeof deliveredTable> {
  cacheGet(key: string): Promise<SavedCopy | undefined>;
  cachePut(key: string, value: unknown, savedAt: string): void;
  cacheKeys(prefix: string): Promise<string[]>;
  cacheDeletePrefix(prefix: string): Promise<void>;
  cacheWriteWaiting(): void;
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

/**
 * A changed sale keeps its place. "OR REPLACE" would move it to the end, where a list that is being read
 * meets it a second time. One that was delivered meanwhile never comes back: it would be sent again.
 */
const PUT_SALE = `
INSERT INTO sale_queue (client_sale_id, user_id, created_at, status, row) VALUES (?, ?, ?, ?, ?)
ON CONFLICT (client_sale_id) DO UPDATE SET
  user_id = excluded.user_id, created_at = excluded.created_at, status = excluded.status, row = excluded.row
WHERE sale_queue.status <> 'sent'`;

/** Without the cipher, damage may turn a sale into other text. `json` fails on that, which has the database mended. */
const UNSENT = "SELECT json(row) AS row FROM sale_queue WHERE status <> 'sent'";

const parseRows = (found: { row: string }[]): SaleQueueRow[] =>
  found.map(({ row }) => JSON.parse(row));

export function sqliteStore(db: SqlConnection): OfflineStoreApi {
  return {
    ...writeBehind(copyTable(db)),
    ...deliveredTable(db),

    queuePut: (row) =>
      db.run(PUT_SALE, [
        row.clientSaleId,
        row.userId,
        row.createdAt,
        row.status,
        JSON.stringify(row),
      ]),
    queueGet: async (clientSaleId) =>
      parseRows(await db.all(`${UNSENT} AND client_sale_id = ?`, [clientSaleId]))[0],
    queueDelete: (clientSaleId) =>
      db.run('DELETE FROM sale_queue WHERE client_sale_id = ?', [clientSaleId]),
    queueForUser: async (userId) =>
      parseRows(await db.all(`${UNSENT} AND user_id = ? ORDER BY created_at`, [userId])),
    queueAll: async () => parseRows(await db.all(`${UNSENT} ORDER BY created_at`)),

    metaGet: (key) => readFact(db, key),
    metaPut: (key, value) => writeFact(db, key, value),
  };
}
