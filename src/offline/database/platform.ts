import type { SqlConnection } from '../../platform/sqlite';

/** Everything outside that opening the database touches, so that it runs over any such platform. */
export interface OfflineDbPlatform {
  exists(name: string): Promise<boolean>;
  /** Deletes the database file with its companions, whichever exist. */
  remove(name: string): Promise<void>;
  /** Renames the database file with its companions, whichever exist. */
  setAside(name: string, newName: string): Promise<void>;
  open(name: string): Promise<SqlConnection>;
  path(name: string): string;
  /** Fails when the phone can't tell. */
  readKey(): Promise<string | null>;
  /** Whether a key that can't be read is worth another try in this run of the app. */
  keepsSecrets(): boolean;
  saveKey(key: string): Promise<void>;
  newKey(): Promise<string>;
  /** ISO 8601 in UTC, with milliseconds. */
  now(): string;
  schemaSql: string;
}
