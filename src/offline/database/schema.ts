export const SECURE_DB = 'pembra-offline-secure.db';
export const PLAIN_DB = 'pembra-offline.db';

/** SQLite keeps up to three companions beside a database file; all four belong together. */
export const DB_FILE_SUFFIXES = ['', '-journal', '-wal', '-shm'];

/** What a user leaves behind must not stay readable in the file, where there is no cipher. */
export const OFFLINE_SCHEMA_SQL = `
PRAGMA secure_delete = ON;
CREATE TABLE IF NOT EXISTS offline_cache (
  key TEXT PRIMARY KEY NOT NULL,
  value TEXT NOT NULL,
  saved_at TEXT NOT NULL
);
CREATE TABLE IF NOT EXISTS sale_queue (
  client_sale_id TEXT PRIMARY KEY NOT NULL,
  user_id INTEGER NOT NULL,
  created_at TEXT NOT NULL,
  status TEXT NOT NULL,
  row TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS sale_queue_user ON sale_queue (user_id, created_at);
CREATE TABLE IF NOT EXISTS offline_meta (
  key TEXT PRIMARY KEY NOT NULL,
  value TEXT NOT NULL
);
`;
