/*
 * Ties the opening of the offline database to the phone's own files, secure store, random source
 * and clock, and handles a database and its companion files as one.
 */
import {
  databaseFileExists,
  databaseFilePath,
  deleteDatabaseFile,
  renameDatabaseFile,
} from '../../platform/databaseFiles';
import { randomBytes } from '../../platform/random';
import { getSecureItem, secureStoreWorks, setSecureItem } from '../../platform/secureStore';
import { openSqlite } from '../../platform/sqlite';
import { DB_KEY_NAME, keyFromBytes } from './key';
import type { OfflineDbPlatform } from './platform';
import { DB_FILE_SUFFIXES, OFFLINE_SCHEMA_SQL } from './schema';

export const devicePlatform: OfflineDbPlatform = {
  exists: databaseFileExists,
  async remove(name) {
    for (const suffix of DB_FILE_SUFFIXES) await deleteDatabaseFile(name + suffix);
  },
  async setAside(name, newName) {
    for (const suffix of DB_FILE_SUFFIXES) {
      // A companion may be missing; one that exists keeps its suffix, as SQLite looks for it
      // beside the database under the same name.
      if (await databaseFileExists(name + suffix)) {
        await renameDatabaseFile(name + suffix, newName + suffix);
      }
    }
  },
  open: openSqlite,
  path: databaseFilePath,
  keepsSecrets: secureStoreWorks,
  readKey: () => getSecureItem(DB_KEY_NAME),
  saveKey: (key) => setSecureItem(DB_KEY_NAME, key),
  // 32 bytes give 64 hex digits, the length that isDbKey asks for.
  newKey: async () => keyFromBytes(await randomBytes(32)),
  now: () => new Date().toISOString(),
  schemaSql: OFFLINE_SCHEMA_SQL,
};
