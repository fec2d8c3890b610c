import { randomBytes } from 'node:crypto';
import {
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { SqlConnection } from '../../platform/sqlite';
import { keyFromBytes } from '../database/key';
import { type OpenedOfflineDb, openOfflineDb } from '../database/openOfflineDb';
import type { OfflineDbPlatform } from '../database/platform';
import { DB_FILE_SUFFIXES, OFFLINE_SCHEMA_SQL, PLAIN_DB, SECURE_DB } from '../database/schema';
import { type OfflineStoreApi, sqliteStore } from '../database/sqliteStore';
import { openNodeSqlite } from './nodeSqlite';

/** SQLite's own, with and without the cipher. */
const PAGE_SIZE = 4096;

/** A phone with real database files, whose next start of the app a test can spoil. */
export class TestPhone {
  readonly directory = mkdtempSync(join(tmpdir(), 'offline-db-'));
  time = Date.parse('2026-03-05T14:07:09.123Z');
  hasCipher = true;
  key: string | null = null;
  /** Throws where a statement on the named file should fail. */
  onSql: (file: string, sql: string) => void = () => {};
  platform: OfflineDbPlatform = {
    exists: async (name) => existsSync(this.path(name)),
    remove: async (name) => {
      for (const suffix of DB_FILE_SUFFIXES) rmSync(this.path(name + suffix), { force: true });
    },
    setAside: async (name, newName) => {
      for (const suffix of DB_FILE_SUFFIXES) {
        if (existsSync(this.path(name + suffix))) {
          renameSync(this.path(name + suffix), this.path(newName + suffix));
        }
      }
    },
    open: async (name) => this.connect(name),
    path: (name) => this.path(name),
    readKey: async () => this.key,
    keepsSecrets: () => true,
    saveKey: async (key) => {
      this.key = key;
    },
    newKey: async () => keyFromBytes(randomBytes(32)),
    now: () => new Date(this.time).toISOString(),
    schemaSql: OFFLINE_SCHEMA_SQL,
  };

  files = (): string[] => readdirSync(this.directory).sort();

  /** What somebody who gets hold of the file can read in it. */
  content = (name: string): string => readFileSync(this.path(name)).toString('latin1');

  /** Whether the file can be read without any key. */
  isPlain = (name: string): boolean => this.content(name).startsWith('SQLite format 3');

  /** How many the database has. */
  pages = (): number => readFileSync(this.database()).length / PAGE_SIZE;

  /** Spoils one page of the database, as worn storage does. The first page has the number 1. */
  damage(page: number): void {
    const bytes = readFileSync(this.database());
    writeFileSync(this.database(), bytes.fill('damaged', (page - 1) * PAGE_SIZE, page * PAGE_SIZE));
  }

  /** One run of the app, an hour after the last. */
  async run<T>(
    use: (store: OfflineStoreApi, opened: OpenedOfflineDb) => Promise<T> | T,
  ): Promise<T> {
    this.time += 3_600_000;
    const opened = await openOfflineDb(this.platform);
    try {
      return await use(sqliteStore(opened.db), opened);
    } finally {
      await opened.db.close();
    }
  }

  throwAway(): void {
    rmSync(this.directory, { recursive: true, force: true });
  }

  private database(): string {
    return this.path(existsSync(this.path(SECURE_DB)) ? SECURE_DB : PLAIN_DB);
  }

  private path(name: string): string {
    return join(this.directory, name);
  }

  private connect(name: string): SqlConnection {
    const db = openNodeSqlite(this.path(name));
    const guarded =
      <Args extends [string, ...unknown[]], R>(call: (...args: Args) => Promise<R>) =>
      async (...args: Args): Promise<R> => {
        this.onSql(name, args[0]);
        return call(...args);
      };
    return {
      exec: guarded(db.exec),
      run: guarded(db.run),
      all: async (sql, params) => {
        this.onSql(name, sql);
        return sql === 'PRAGMA cipher_version' && !this.hasCipher ? [] : db.all(sql, params);
      },
      close: db.close,
    };
  }
}
