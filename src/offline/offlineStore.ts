import { systemAlert } from '../platform/alert';
import { onBackground } from '../platform/appState';
import type { SqlConnection } from '../platform/sqlite';
import { devicePlatform } from './database/devicePlatform';
import { openMended, SALES_LOST_NOTICE } from './database/mending';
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
  if (notice) tell(notice);
  return db;
}

function tell(message: string): void {
  void systemAlert({ title: 'Offline data could not be opened', message });
}

async function openOfflineStore(): Promise<OfflineStoreApi> {
  const reopen = () => openMended(openDatabase, () => tell(SALES_LOST_NOTICE));
  const store = sqliteStore(reconnecting(await openDatabase(), reopen));
  onBackground(store.cacheWriteWaiting);
  return store;
}
