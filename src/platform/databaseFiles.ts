import { File } from 'expo-file-system';
import { defaultDatabaseDirectory } from 'expo-sqlite';

/** Each operation is about exactly the named file, not its journal companions. */

export function databaseFilePath(name: string): string {
  return `${defaultDatabaseDirectory}/${name}`;
}

export async function databaseFileExists(name: string): Promise<boolean> {
  return databaseFile(name).exists;
}

/** Deleting a file that does not exist is no error. */
export async function deleteDatabaseFile(name: string): Promise<void> {
  const file = databaseFile(name);
  if (file.exists) file.delete();
}

export async function renameDatabaseFile(from: string, to: string): Promise<void> {
  databaseFile(from).rename(to);
}

function databaseFile(name: string): File {
  return new File(`file://${databaseFilePath(name)}`);
}
