import type { SqlConnection, SqlValue } from '../../platform/sqlite';
import { CANCELLED_SALE_IDS, readFact, writeFact } from './facts';

const COLUMNS = 'client_sale_id, user_id, created_at, status, row';

/**
 * Brings the unsent sales and cancelled ids of a database that is about to go into the one that
 * stays. What the staying one has already is left as it is, so doing it again changes nothing.
 */
export async function carryOutboxOver(
  from: SqlConnection,
  to: SqlConnection,
  madeAfter = '',
): Promise<void> {
  const sales = await from.all<Record<string, SqlValue>>(
    `SELECT ${COLUMNS} FROM sale_queue WHERE created_at > ?`,
    [madeAfter],
  );
  for (const sale of sales) {
    await to.run(
      `INSERT OR IGNORE INTO sale_queue (${COLUMNS}) VALUES (?, ?, ?, ?, ?)`,
      Object.values(sale),
    );
  }

  const cancelled = (await readFact<string[]>(from, CANCELLED_SALE_IDS)) ?? [];
  const known = (await readFact<string[]>(to, CANCELLED_SALE_IDS)) ?? [];
  const missing = cancelled.filter((id) => !known.includes(id));
  if (missing.length > 0) await writeFact(to, CANCELLED_SALE_IDS, [...known, ...missing]);
}
