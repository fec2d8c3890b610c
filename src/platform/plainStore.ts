import Storage from 'expo-sqlite/kv-store';

/**
 * All calls take the store's synchronous road: the values are tiny, and a first call on each road
 * at once would set the store up twice.
 */

export async function getPlainItem(key: string): Promise<string | null> {
  return Storage.getItemSync(key);
}

export async function setPlainItem(key: string, value: string): Promise<void> {
  Storage.setItemSync(key, value);
}

export async function deletePlainItem(key: string): Promise<void> {
  Storage.removeItemSync(key);
}
