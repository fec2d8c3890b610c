import { systemAlert } from '../platform/alert';
import { onBackground } from '../platform/appState';
import type { SqlConnection } from '../platform/sqlite';
import { devicePlatform } from './database/devicePlatform';
import { openOfflineDb } from './database/openOfflineDb';
import { reconnecting } from './database/reconnecting';
import { type OfflineStoreApi, sqliteStore } from './database/sqliteStore';

let opening: Promise<OfflineStoreApi> | null = null;

/** The phone's offline store, opened on first use. After a failed open the next call tries again. */
export function offlineStore(): Promise<OfflineStoreApi> {
  opening ??= openOfflineStore().catch((error: unknown) => {
    opening = null;
    throw error;
  });
  return opening;
}

async function openDatabase(): Promise<SqlConnection> {
  const { db, notice } = await openOfflineDb(devicePlatform);
  if (notice) void systemAlert({ title: 'Offline data could not be opened', message: notice });
  return db;
}

async function openOfflineStore(): Promise<OfflineStoreApi> {
  const store = sqliteStore(reconnecting(await openDatabase(), openDatabase));
  onBackground(store.cacheWriteWaiting);
  return store;
}
