import type { SqlConnection } from '../../platform/sqlite';

/** When the encrypted copy of a plain database was verified; only in the encrypted file. */
export const VERIFIED_MARK = 'encryptedCopyVerified';
/** Names of the files set aside by the opens that ended with this database. */
export const UNREADABLE_COPIES = 'unreadableCopies';
/** Client ids of sales that were given up on this phone but may have reached the service. */
export const CANCELLED_SALE_IDS = 'cancelledSaleIds';
/** Those of them of which nobody knows yet whether they did. */
export const UNSETTLED_CANCELLED = 'unsettledCancelledSales';

/** Sales of which the app may have ended before their cashier saw that they are saved, until that was told. */
export const UNTOLD_SAVED = 'untoldSavedSales';

export async function readFact<T>(db: SqlConnection, key: string): Promise<T | undefined> {
  const [found] = await db.all<{ value: string }>('SELECT value FROM offline_meta WHERE key = ?', [
    key,
  ]);
  return found && JSON.parse(found.value);
}

export function writeFact(db: SqlConnection, key: string, value: unknown): Promise<void> {
  return db.run('INSERT OR REPLACE INTO offline_meta (key, value) VALUES (?, ?)', [
    key,
    JSON.stringify(value),
  ]);
}
