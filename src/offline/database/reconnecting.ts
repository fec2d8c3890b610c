import type { SqlConnection, SqlValue } from '../../platform/sqlite';
import { turns } from '../turns';
import { closeQuietly, isDamage } from './connections';

/**
 * Once it has met a damaged page, the cipher refuses whatever else is asked of that connection. One bad page among
 * the saved lists would then keep the phone from selling, and its unsent sales from being sent, though their own
 * table is whole: so what fails is tried on a new connection.
 */
export function reconnecting(
  first: SqlConnection,
  open: () => Promise<SqlConnection>,
): SqlConnection {
  let current: SqlConnection | null = first;
  /** One at a time, as whoever reads the damaged page takes the others along. */
  const alone = turns();

  async function renew(): Promise<SqlConnection> {
    const old = current;
    current = null;
    if (old) await closeQuietly(old);
    current = await open();
    return current;
  }

  async function tried<T>(work: (db: SqlConnection) => Promise<T>): Promise<T> {
    const used = current;
    try {
      if (used) return await work(used);
    } catch (error) {
      if (current === used && !isDamage(error)) throw error;
    }
    return alone(async () => {
      const db = current && current !== used ? current : await renew();
      try {
        return await work(db);
      } catch (error) {
        if (isDamage(error)) await renew().catch(() => {});
        throw error;
      }
    });
  }

  return {
    exec: (sql) => tried((db) => db.exec(sql)),
    run: (sql, params) => tried((db) => db.run(sql, params)),
    all: <T>(sql: string, params?: SqlValue[]) => tried((db) => db.all<T>(sql, params)),
    close: () => tried((db) => db.close()),
  };
}
