import { claimDatabaseFiles } from './browserDatabaseLock';
import { connect, type SqlConnection } from './sqliteConnection';

export type { SqlConnection, SqlValue } from './sqliteConnection';

/**
 * The browser writes one page of the file at a time, and each write costs much the same. A large shop's
 * saved copies are megabytes, and the next sale's row waits behind them. Only a new file takes the size.
 */
const LARGEST_PAGES = 'PRAGMA page_size = 65536';

export async function openSqlite(fileName: string): Promise<SqlConnection> {
  await claimDatabaseFiles();
  const connection = await connect(fileName);
  await connection.exec(LARGEST_PAGES);
  return connection;
}
