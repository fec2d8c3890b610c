import { openDatabaseAsync } from 'expo-sqlite';

export type SqlValue = string | number | null;

export interface SqlConnection {
  exec(sql: string): Promise<void>;
  run(sql: string, params?: SqlValue[]): Promise<void>;
  all<T>(sql: string, params?: SqlValue[]): Promise<T[]>;
  close(): Promise<void>;
}

/** Opens a connection of its own: a shared one could already be locked to another key. */
export async function connect(fileName: string): Promise<SqlConnection> {
  const database = await openDatabaseAsync(fileName, { useNewConnection: true });
  return {
    exec: (sql) => database.execAsync(sql),
    run: async (sql, params = []) => {
      await database.runAsync(sql, params);
    },
    all: <T>(sql: string, params: SqlValue[] = []) => database.getAllAsync<T>(sql, params),
    close: () => database.closeAsync(),
  };
}
