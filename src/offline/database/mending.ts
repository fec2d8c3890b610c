import { logFailure } from '../../platform/log';
import type { SqlConnection } from '../../platform/sqlite';
import { closeQuietly, isDamage } from './connections';
import { OFFLINE_SCHEMA_SQL } from './schema';

export const SALES_LOST_NOTICE =
  'A part of the offline data saved on this phone is damaged. Sales made offline that had not been sent yet may not reach the server. Please check the Sales list against your receipts.';

/** With the cipher, each row that can't be read costs a cheap phone a second, and a cashier waits for it. */
const LONGEST_SEARCH_MS = 30_000;
/** They may stand on the same damaged page, so they come last. */
const NEIGHBOURS = 10;

interface Table {
  name: string;
  /** The column with what is kept. The others are short. */
  content: string;
  isReadable: string;
  /** What its indexes go by. */
  orders: string[];
}

const OUTBOX: Table = {
  name: 'sale_queue',
  content: 'row',
  isReadable: 'json_valid(row)',
  orders: ['client_sale_id', 'user_id, created_at'],
};

const TABLES: Table[] = [
  OUTBOX,
  { name: 'offline_meta', content: 'value', isReadable: 'json_valid(value)', orders: ['key'] },
  // The pieces of a long list are no JSON by themselves.
  { name: 'offline_cache', content: 'value', isReadable: "value <> ''", orders: ['key'] },
];

/**
 * Until the app starts again. A phone without room for its lists would otherwise try it each time it meets them,
 * and its sales would wait for that.
 */
const leftDamaged = new Set<Table>();

/**
 * All or nothing, so that an app that ends in between finds the table as it was. The damaged one stays in the file
 * under another name, without what was moved: that must be gone once it is deleted, and its room is needed. Emptied
 * and not deleted, as that would take the indexes and neighbouring pages, which may be the damaged ones. It keeps
 * its indexes; the new table needs only that of its key.
 */
const moveRows = ({ name, content }: Table, rowIds: number[], damaged: string) => `
BEGIN IMMEDIATE;
ALTER TABLE ${name} RENAME TO ${damaged};
${OFFLINE_SCHEMA_SQL}
INSERT OR IGNORE INTO ${name}
  SELECT * FROM ${damaged} NOT INDEXED WHERE rowid IN (${rowIds}) ORDER BY rowid;
UPDATE ${damaged} NOT INDEXED SET ${content} = '' WHERE rowid IN (${rowIds});
COMMIT;`;

/**
 * Opens a database that has met a damaged page. The table that it belongs to could not be relied on any more: no
 * sale could be saved or sent, or no list saved again. So all that can still be read of it moves into a new one.
 */
export async function openMended(
  open: () => Promise<SqlConnection>,
  onSalesLost: () => void,
): Promise<SqlConnection> {
  const startedAt = Date.now();
  let current: SqlConnection | null = null;

  async function connection(): Promise<SqlConnection> {
    current ??= await open();
    return current;
  }

  /** Undefined when it meets a damaged page. */
  async function attempt<T>(work: (db: SqlConnection) => Promise<T>): Promise<T | undefined> {
    const db = await connection();
    try {
      const answer = await work(db);
      // The cipher may give a damaged page as an empty one, and refuse only what is asked next.
      await db.all('SELECT count(*) FROM sqlite_master');
      return answer;
    } catch (error) {
      current = null;
      await closeQuietly(db);
      if (isDamage(error)) return undefined;
      throw error;
    }
  }

  async function isWhole({ name, isReadable }: Table): Promise<boolean> {
    const found = await attempt((db) =>
      db.all<{ integrity_check: string }>(`PRAGMA integrity_check(${name})`),
    );
    if (found?.[0]?.integrity_check !== 'ok') return false;
    // Without the cipher, nothing notices a text that has become another one.
    const spoilt = await attempt((db) =>
      db.all(`SELECT 1 FROM ${name} WHERE NOT (${isReadable}) LIMIT 1`),
    );
    return spoilt?.length === 0;
  }

  /** From the table itself or, where that is damaged, from one of its indexes. */
  async function allRowIds({ name, orders }: Table): Promise<number[] | undefined> {
    for (const way of ['NOT INDEXED', ...orders.map((order) => `ORDER BY ${order}`)]) {
      const found = await attempt((db) =>
        db.all<{ id: number }>(`SELECT rowid AS id FROM ${name} ${way}`),
      );
      if (found) return found.map(({ id }) => id);
    }
    return undefined;
  }

  async function readableOf({ name, isReadable }: Table, rowIds: number[]): Promise<number[]> {
    const readRow = `SELECT 1 FROM ${name} NOT INDEXED WHERE rowid = ? AND ${isReadable}`;
    const readable: number[] = [];
    // The newest first: of the sales, they are the least likely to have been sent.
    const left = rowIds.sort((a, b) => b - a);
    let toPassOver = 0;
    for (const id of left) {
      if (toPassOver > 0) {
        toPassOver -= 1;
        left.push(id);
      } else if ((await attempt((db) => db.all(readRow, [id])))?.length) {
        readable.push(id);
      } else {
        if (Date.now() - startedAt > LONGEST_SEARCH_MS) break;
        toPassOver = NEIGHBOURS;
      }
    }
    return readable;
  }

  async function mend(table: Table): Promise<void> {
    if (await isWhole(table)) return;
    const rowIds = await allRowIds(table);
    const readable = await readableOf(table, [...(rowIds ?? [])]);
    const isMoved = await attempt(async (db) => {
      await db.exec(moveRows(table, readable, `${table.name}_damaged_${Date.now()}`));
      return true;
    });
    if (!isMoved) throw new Error('There is more damage than that.');
    const kept = `${readable.length} of ${rowIds?.length ?? '?'}`;
    logFailure(`${table.name} was damaged; kept ${kept} rows`);
    // Lists load again.
    if (table === OUTBOX && readable.length !== rowIds?.length) onSalesLost();
  }

  for (const table of TABLES) {
    if (leftDamaged.has(table)) continue;
    try {
      await mend(table);
    } catch (error) {
      // Whatever else the database holds can still be used.
      logFailure(`Could not mend ${table.name}`, error);
      if (table !== OUTBOX) leftDamaged.add(table);
    }
  }
  return connection();
}
