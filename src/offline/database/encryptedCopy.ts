/*
 * Exports the plain database into a fresh encrypted file attached to its connection, then opens
 * that file by itself with the key and compares the fingerprints of both. The plain connection
 * stays open throughout, so the caller can go on with it when this throws.
 */
import { logs } from '../../platform/log';
import type { SqlConnection } from '../../platform/sqlite';
import { closeQuietly } from './connections';
import { VERIFIED_MARK, writeFact } from './facts';
import { attachStatement, keyStatement } from './key';
import type { OfflineDbPlatform } from './platform';
import { SECURE_DB } from './schema';

/** Makes the encrypted file anew from the plain database and gives it open, verified and marked. */
export async function copyToEncrypted(
  platform: OfflineDbPlatform,
  plain: SqlConnection,
  key: string,
): Promise<SqlConnection> {
  const original = await fingerprint(plain);
  // Tables left in the file by an earlier, half-made copy would clash with those of the export.
  await platform.remove(SECURE_DB);
  await exportEncrypted(plain, attachStatement(platform.path(SECURE_DB), key));

  const secure = await platform.open(SECURE_DB);
  try {
    await secure.exec(keyStatement(key));
    if ((await fingerprint(secure)) !== original) {
      throw new Error('The encrypted copy does not match the plain database.');
    }
    // Comes after the comparison, as the mark is itself a fact: 3 facts in each file would become
    // 3 and 4.
    await writeFact(secure, VERIFIED_MARK, platform.now());
    return secure;
  } catch (error) {
    await closeQuietly(secure);
    throw error;
  }
}

async function exportEncrypted(plain: SqlConnection, attach: string): Promise<void> {
  await plain.exec(attach);
  try {
    await plain.exec("SELECT sqlcipher_export('encrypted')");
  } finally {
    // A failed detach is only logged, so that it neither hides an error of the export nor spoils a
    // finished one.
    await plain.exec('DETACH DATABASE encrypted').catch(logs('Could not detach the copy'));
  }
}

/** Equal for two databases with the same outbox and as many saved copies and facts. */
async function fingerprint(db: SqlConnection): Promise<string> {
  const count = async (table: 'offline_cache' | 'offline_meta') =>
    (await db.all<{ n: number }>(`SELECT count(*) AS n FROM ${table}`))[0]?.n;
  return JSON.stringify({
    sales: await db.all(
      'SELECT client_sale_id, user_id, created_at, status, row FROM sale_queue ORDER BY client_sale_id',
    ),
    cache: await count('offline_cache'),
    meta: await count('offline_meta'),
  });
}
