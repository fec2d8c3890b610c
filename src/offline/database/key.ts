import { logFailure } from '../../platform/log';
import type { OfflineDbPlatform } from './platform';

export const DB_KEY_NAME = 'offlineDbKey';

const DB_KEY_PATTERN = /^[0-9a-f]{64}$/;

export function isDbKey(value: string | null): value is string {
  return value !== null && DB_KEY_PATTERN.test(value);
}

export function keyFromBytes(bytes: Uint8Array): string {
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** SQLite takes no bound parameters in its key statements, so only a checked key gets into one. */
export function keyStatement(key: string): string {
  return `PRAGMA key = '${checkedKey(key)}'`;
}

export function attachStatement(path: string, key: string): string {
  return `ATTACH DATABASE '${path.replaceAll("'", "''")}' AS encrypted KEY '${checkedKey(key)}'`;
}

/**
 * The kept key, or a new one that the phone has proved to keep. Without such a key (null) nothing
 * may be encrypted: the next start could not read it.
 */
export async function ensureKey(
  platform: OfflineDbPlatform,
  keptKey: string | null,
): Promise<string | null> {
  if (keptKey) return keptKey;
  const key = await platform.newKey();
  if (!isDbKey(key)) throw new Error('A new offline database key is not valid.');
  try {
    await platform.saveKey(key);
    return (await platform.readKey()) === key ? key : null;
  } catch (error) {
    logFailure('Could not keep the offline database key', error);
    return null;
  }
}

function checkedKey(key: string): string {
  if (!isDbKey(key)) throw new Error('The offline database key is not valid.');
  return key;
}
