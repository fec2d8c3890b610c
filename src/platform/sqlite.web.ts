import { claimDatabaseFiles } from './browserDatabaseLock';
import { connect, type SqlConnection } from './sqliteConnection';

export type { SqlConnection, SqlValue } from './sqliteConnection';

export async function openSqlite(fileName: string): Promise<SqlConnection> {
  await claimDatabaseFiles();
  const connection = await connect(fileName);
  // The browser's files are slow by the write: a large shop's items would take half a minute in small pages.
  await connection.exec('PRAGMA page_size = 65536');
  return connection;
}
