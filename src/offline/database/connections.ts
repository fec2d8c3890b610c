import type { SqlConnection } from '../../platform/sqlite';

const DAMAGE =
  /not a database|malformed|SQL logic error|SQLITE_(NOTADB|CORRUPT)|error code (11|26)\b/i;

/** Whether the error comes from a damaged page of the file. */
export const isDamage = (error: unknown): boolean => DAMAGE.test(String(error));

export async function hasCipher(db: SqlConnection): Promise<boolean> {
  try {
    const [answer] = await db.all<{ cipher_version?: unknown }>('PRAGMA cipher_version');
    return typeof answer?.cipher_version === 'string' && answer.cipher_version !== '';
  } catch {
    return false;
  }
}

export async function closeQuietly(db: SqlConnection): Promise<void> {
  try {
    await db.close();
  } catch {
    // It is given up either way.
  }
}
