import { claimDatabaseFiles } from './browserDatabaseLock';
import { connect, type SqlConnection } from './sqliteConnection';

export type { SqlConnection, SqlValue } from './sqliteConnection';

export async function openSqlite(fileName: string): Promise<SqlConnection> {
  await claimDatabaseFiles();
  return connect(fileName);
}
