import { logFailure } from '../../platform/log';
import type { SqlConnection } from '../../platform/sqlite';
import { closeQuietly, isDamage } from './connections';
import { OFFLINE_SCHEMA_SQL } from './schema';

export const SALES_LOST_NOTICE =
  'A part of the offline data saved on this phone is damaged. Sales made offline that had not been sent yet may not reach the server. Please check the Sales list against your receipts.';

/** With the cipher, each sale that can't be read costs a cheap phone a second, and a cashier waits for it. */
const LONGEST_SEARCH_MS = 30_000;
/** They may stand on the same damaged page, so they come last. */
const NEIGHBOURS = 10;

/** From the table itself or, where that is damaged, from one of its indexes. */
const WAYS_TO_ROW_IDS = ['NOT INDEXED', 'ORDER BY client_sale_id', 'ORDER BY user_id, created_at'];

const READ_SALE = 'SELECT 1 FROM sale_queue NOT INDEXED WHERE rowid = ? AND json_valid(row)';

/**
 * All or nothing, so that an app that ends in between finds the table as it was. The damaged one stays in the file
 * under another name: nobody reads it, and its pages are never used again. It keeps its indexes; a table as short
 * as this needs only that of its key.
 */
const moveSales = (rowIds: number[], damaged: string) => `
BEGIN IMMEDIATE;
ALTER TABLE sale_queue RENAME TO ${damaged};
${OFFLINE_SCHEMA_SQL}
INSERT OR IGNORE INTO sale_queue
  SELECT * FROM ${damaged} NOT INDEXED WHERE rowid IN (${rowIds}) ORDER BY rowid;
COMMIT;`;

/**
 * Opens a database that has met a damaged page. Where that belongs to the outbox, no sale could be saved or sent
 * any more, so all that can still be read of it moves into a new table.
 */
export async function openMended(
  open: () => Promise<SqlConnection>,
  onSalesLost: () => void,
): Promise<SqlConnection> {
  let current: SqlConnection | null = null;

  async function connection(): Promise<SqlConnection> {
    current ??= await open();
    return current;
  }

  /** Undefined when it meets a damaged page. */
  async function attempt<T>(work: (db: SqlConnection) => Promise<T>): Promise<T | undefined> {
    const db = await connection();
    try {
      return await work(db);
    } catch (error) {
      current = null;
      await closeQuietly(db);
      if (isDamage(error)) return undefined;
      throw error;
    }
  }

  async function isWhole(): Promise<boolean> {
    const found = await attempt((db) =>
      db.all<{ integrity_check: string }>('PRAGMA integrity_check(sale_queue)'),
    );
    return found?.[0]?.integrity_check === 'ok';
  }

  async function allRowIds(): Promise<number[] | undefined> {
    for (const way of WAYS_TO_ROW_IDS) {
      const found = await attempt((db) =>
        db.all<{ id: number }>(`SELECT rowid AS id FROM sale_queue ${way}`),
      );
      if (found) return found.map(({ id }) => id);
    }
    return undefined;
  }

  async function readableOf(rowIds: number[]): Promise<number[]> {
    const startedAt = Date.now();
    const readable: number[] = [];
    // The newest first, as they are the least likely to have been sent.
    const left = rowIds.sort((a, b) => b - a);
    let toPassOver = 0;
    for (const id of left) {
      if (toPassOver > 0) {
        toPassOver -= 1;
        left.push(id);
      } else if ((await attempt((db) => db.all(READ_SALE, [id])))?.length) {
        readable.push(id);
      } else {
        if (Date.now() - startedAt > LONGEST_SEARCH_MS) break;
        toPassOver = NEIGHBOURS;
      }
    }
    return readable;
  }

  async function mend(): Promise<void> {
    if (await isWhole()) return;
    const rowIds = await allRowIds();
    const readable = await readableOf([...(rowIds ?? [])]);
    const isMoved = await attempt(async (db) => {
      await db.exec(moveSales(readable, `sale_queue_damaged_${Date.now()}`));
      return true;
    });
    if (!isMoved) throw new Error('There is more damage than that.');
    logFailure(`The outbox was damaged; kept ${readable.length} of ${rowIds?.length ?? '?'} sales`);
    if (readable.length !== rowIds?.length) onSalesLost();
  }

  try {
    await mend();
  } catch (error) {
    // Whatever else the database holds can still be used.
    logFailure('Could not mend the outbox', error);
  }
  return connection();
}
