import { deleteDatabaseAsync } from 'expo-sqlite';
import { claimDatabaseFiles } from './browserDatabaseLock';
import { openSqlite } from './sqlite';

export function databaseFilePath(name: string): string {
  return `./${name}`;
}

/**
 * The browser's SQLite keeps its files in a pool that can't be listed, and opening a file makes
 * it. So a file counts as existing when it holds anything, and an empty one is taken away again.
 */
export async function databaseFileExists(name: string): Promise<boolean> {
  const connection = await openSqlite(name);
  let objects: { n: number }[];
  try {
    objects = await connection.all('SELECT count(*) AS n FROM sqlite_master');
  } finally {
    await connection.close();
  }
  if ((objects[0]?.n ?? 0) > 0) return true;
  await deleteDatabaseFile(name);
  return false;
}

/** Deleting a file that does not exist is no error. */
export async function deleteDatabaseFile(name: string): Promise<void> {
  await claimDatabaseFiles();
  await deleteDatabaseAsync(name);
}

export async function renameDatabaseFile(from: string, _to: string): Promise<void> {
  throw new Error(`The browser cannot rename the database file ${from}.`);
}
