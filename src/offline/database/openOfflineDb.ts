import { logFailure, logs } from '../../platform/log';
import type { SqlConnection } from '../../platform/sqlite';
import { carryOutboxOver } from './carryOver';
import { closeQuietly, hasCipher } from './connections';
import { copyToEncrypted } from './encryptedCopy';
import { readFact, UNREADABLE_COPIES, VERIFIED_MARK, writeFact } from './facts';
import { ensureKey, isDbKey, keyStatement } from './key';
import type { OfflineDbPlatform } from './platform';
import { PLAIN_DB, SECURE_DB } from './schema';

export const UNREADABLE_NOTICE =
  'The offline data saved on this phone could not be unlocked, so the app started a new, empty copy. Sales made offline that had not been sent yet may not reach the server. Please check the Sales list against your receipts.';

const NOT_A_DATABASE_PATTERN = /not a database|SQLITE_NOTADB|error code 26/i;

export interface OpenedOfflineDb {
  db: SqlConnection;
  encrypted: boolean;
  /** What the user must be told about this open, or null. */
  notice: string | null;
}

/**
 * Opens the phone's offline database: the encrypted file where the build has the cipher and the
 * phone can keep a key, else the plain one. The two files never stay side by side in such a
 * build, and neither is deleted before its unsent sales stand in the other.
 */
export async function openOfflineDb(platform: OfflineDbPlatform): Promise<OpenedOfflineDb> {
  const connections: SqlConnection[] = [];
  const open = async (name: string) => {
    const db = await platform.open(name);
    connections.push(db);
    return db;
  };
  try {
    return await openEither({ ...platform, open });
  } catch (error) {
    // A connection left open could keep the next try from the files.
    for (const db of connections) await closeQuietly(db);
    throw error;
  }
}

async function openEither(platform: OfflineDbPlatform): Promise<OpenedOfflineDb> {
  let storedKey: string | null;
  try {
    storedKey = await platform.readKey();
  } catch (error) {
    if (platform.keepsSecrets()) throw error;
    logFailure('The offline database stays locked; this run uses the plain one', error);
    return openPlain(platform, null);
  }
  const key = isDbKey(storedKey) ? storedKey : null;
  const plainExists = await platform.exists(PLAIN_DB);
  let setAsideName: string | null = null;

  if (await platform.exists(SECURE_DB)) {
    const secure = await platform.open(SECURE_DB);
    if (!(await hasCipher(secure))) {
      await closeQuietly(secure);
      logFailure('This build has no SQLCipher; the offline database stays unencrypted.');
      return openPlain(platform, null);
    }
    if (key && (await unlock(secure, key))) {
      await secure.exec(platform.schemaSql);
      if (!plainExists) return finish(secure, true, null);
      const verifiedAt = await verifiedMark(secure);
      if (verifiedAt) {
        return finish(secure, true, await retirePlain(platform, secure, verifiedAt));
      }
      setAsideName = await retireUnverified(platform, secure);
    } else {
      await closeQuietly(secure);
      setAsideName = await setAside(platform, SECURE_DB);
      logFailure(`The encrypted offline database could not be opened; kept as ${setAsideName}`);
    }
  }
  return plainExists
    ? encryptPlain(platform, key, setAsideName)
    : createNew(platform, key, setAsideName);
}

/** False for a wrong key; any other failure says nothing about the key and is passed on. */
async function unlock(secure: SqlConnection, key: string): Promise<boolean> {
  try {
    await secure.exec(keyStatement(key));
    await secure.all('SELECT count(*) AS n FROM sqlite_master');
    return true;
  } catch (error) {
    if (NOT_A_DATABASE_PATTERN.test(String(error))) return false;
    throw error;
  }
}

async function verifiedMark(secure: SqlConnection): Promise<string | null> {
  try {
    return (await readFact<string>(secure, VERIFIED_MARK)) ?? null;
  } catch {
    return null;
  }
}

/**
 * The plain file beside a verified copy is its leftover original, a database that a run without
 * the cipher used since, or both. Only sales made after the copy are news to the encrypted file:
 * older ones that it lacks were sent. Gives the name of the file when it had to be set aside.
 */
async function retirePlain(
  platform: OfflineDbPlatform,
  secure: SqlConnection,
  verifiedAt: string,
): Promise<string | null> {
  try {
    const plain = await platform.open(PLAIN_DB);
    try {
      await plain.exec(platform.schemaSql);
      await carryOutboxOver(plain, secure, verifiedAt);
    } finally {
      await closeQuietly(plain);
    }
    // Should the file outlive its deletion, sales carried and sent by then do not come back.
    await writeFact(secure, VERIFIED_MARK, platform.now());
  } catch (error) {
    logFailure('Could not carry the unsent sales of the old plain database over', error);
    return setAside(platform, PLAIN_DB).catch((failure: unknown) => {
      logFailure('Could not set the old plain database aside', failure);
      return null;
    });
  }
  await platform.remove(PLAIN_DB).catch(logs('Could not delete the old plain database'));
  return null;
}

/**
 * An encrypted file without the mark is a half-made copy of the plain one, or a database of its
 * own from before a run without the cipher. Gives its name when it had to be set aside.
 */
async function retireUnverified(
  platform: OfflineDbPlatform,
  secure: SqlConnection,
): Promise<string | null> {
  const plain = await platform.open(PLAIN_DB);
  await plain.exec(platform.schemaSql);
  let carried = true;
  try {
    await carryOutboxOver(secure, plain);
  } catch (error) {
    logFailure('Could not carry the unsent sales of the encrypted database over', error);
    carried = false;
  }
  await closeQuietly(plain);
  await closeQuietly(secure);
  if (!carried) return setAside(platform, SECURE_DB);
  await platform.remove(SECURE_DB);
  return null;
}

async function createNew(
  platform: OfflineDbPlatform,
  keptKey: string | null,
  setAsideName: string | null,
): Promise<OpenedOfflineDb> {
  const key = await ensureKey(platform, keptKey);
  if (key) {
    const secure = await platform.open(SECURE_DB);
    await secure.exec(keyStatement(key));
    if (await hasCipher(secure)) {
      await secure.exec(platform.schemaSql);
      return finish(secure, true, setAsideName);
    }
    await closeQuietly(secure);
    await platform.remove(SECURE_DB);
  }
  return openPlain(platform, setAsideName);
}

async function encryptPlain(
  platform: OfflineDbPlatform,
  keptKey: string | null,
  setAsideName: string | null,
): Promise<OpenedOfflineDb> {
  const plain = await platform.open(PLAIN_DB);
  await plain.exec(platform.schemaSql);
  const key = (await hasCipher(plain)) ? await ensureKey(platform, keptKey) : null;
  if (!key) return finish(plain, false, setAsideName);

  let secure: SqlConnection;
  try {
    secure = await copyToEncrypted(platform, plain, key);
  } catch (error) {
    logFailure('Could not encrypt the offline database; still using the plain one', error);
    await platform.remove(SECURE_DB).catch(() => {});
    return finish(plain, false, setAsideName);
  }
  await plain.close().catch(logs('Could not close the plain database'));
  await platform.remove(PLAIN_DB).catch(logs('Could not delete the plain database'));
  return finish(secure, true, setAsideName);
}

async function openPlain(
  platform: OfflineDbPlatform,
  setAsideName: string | null,
): Promise<OpenedOfflineDb> {
  const plain = await platform.open(PLAIN_DB);
  await plain.exec(platform.schemaSql);
  return finish(plain, false, setAsideName);
}

async function finish(
  db: SqlConnection,
  encrypted: boolean,
  setAsideName: string | null,
): Promise<OpenedOfflineDb> {
  if (!setAsideName) return { db, encrypted, notice: null };
  try {
    const names = (await readFact<string[]>(db, UNREADABLE_COPIES)) ?? [];
    await writeFact(db, UNREADABLE_COPIES, [...names, setAsideName]);
  } catch (error) {
    logFailure('Could not note the set-aside file', error);
  }
  return { db, encrypted, notice: UNREADABLE_NOTICE };
}

async function setAside(platform: OfflineDbPlatform, name: string): Promise<string> {
  const time = platform.now().replace(/[:.]/g, '-');
  const newName = name.replace(/\.db$/, `.unreadable-${time}.db`);
  await platform.setAside(name, newName);
  return newName;
}
