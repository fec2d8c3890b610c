import { Database } from '@signalapp/sqlcipher';
import type { SqlConnection } from '../../platform/sqlite';
import { OFFLINE_SCHEMA_SQL } from '../database/schema';
import { type OfflineStoreApi, sqliteStore } from '../database/sqliteStore';

/** A real SQLite with the cipher, behind the app's own connection type. */
export function openNodeSqlite(path: string): SqlConnection {
  const db = new Database(path);
  // On, in this build only; the app's own start with it off.
  db.exec('PRAGMA secure_delete = OFF');
  return {
    exec: async (sql) => db.exec(sql),
    run: async (sql, params = []) => {
      db.prepare(sql).run(params);
    },
    all: async <T>(sql: string, params: (string | number | null)[] = []) =>
      db.prepare(sql).all(params) as T[],
    close: async () => db.close(),
  };
}

/** An empty offline store in memory, for tests of whatever stands on it. */
export async function openTestStore(): Promise<OfflineStoreApi> {
  const db = openNodeSqlite(':memory:');
  await db.exec(OFFLINE_SCHEMA_SQL);
  return sqliteStore(db);
}
