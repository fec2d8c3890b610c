/*
 * Opens the offline database over and over on a pretend phone and checks that no unsent sale is
 * lost on the way between a plain and an encrypted file. Each phone.run is one start of the app,
 * and the phone keeps its files and key from one to the next. Between runs the tests switch the
 * cipher off, change the key or make a step fail. Afterwards they compare the sales, the notice
 * and the files left behind.
 */
import { CANCELLED_SALE_IDS, UNREADABLE_COPIES, VERIFIED_MARK } from '../database/facts';
import { UNREADABLE_NOTICE } from '../database/openOfflineDb';
import { PLAIN_DB, SECURE_DB } from '../database/schema';
import type { OfflineStoreApi } from '../database/sqliteStore';
import { queueRow } from '../testing/queueRow';
import { TestPhone } from '../testing/testPhone';

let phone: TestPhone;

beforeEach(() => {
  phone = new TestPhone();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(() => {
  phone.throwAway();
  jest.restoreAllMocks();
});

/**
 * Stamps the sales with the phone's own clock, because sales are picked by created_at when two
 * files are brought together.
 */
const sell = (...ids: string[]) =>
  phone.run(async (store) => {
    const createdAt = new Date(phone.time).toISOString();
    for (const id of ids) await store.queuePut(queueRow(id, { createdAt }));
  });

/**
 * Leaves the sales in the plain file and gives the cipher back, so the next run has to deal with
 * that file.
 */
const sellWithoutCipher = async (...ids: string[]) => {
  phone.hasCipher = false;
  await sell(...ids);
  phone.hasCipher = true;
};

/**
 * Sorted by id, since sales from two files may come in another order than they were made.
 */
const unsent = async (store: OfflineStoreApi) =>
  (await store.queueAll()).map(({ clientSaleId }) => clientSaleId).sort();

/**
 * Fails the first statement on that file which contains the given part. The hook removes itself
 * before it throws, so a second try goes through.
 */
const failOnce = (file: string, part: string, message = 'disk I/O error') => {
  phone.onSql = (openFile, sql) => {
    if (openFile !== file || !sql.includes(part)) return;
    phone.onSql = () => {};
    throw new Error(message);
  };
};

test('a new phone keeps its sales in an encrypted file from run to run', async () => {
  await sell('a');
  await sell('b');
  expect(phone.files()).toEqual([SECURE_DB]);
  expect(phone.isPlain(SECURE_DB)).toBe(false);
  await phone.run(async (store, { encrypted, notice }) => {
    expect(await unsent(store)).toEqual(['a', 'b']);
    expect({ encrypted, notice }).toEqual({ encrypted: true, notice: null });
  });
});

test('a plain database moves into the encrypted file with all it holds', async () => {
  // The apostrophe would break SQL that puts ids between quotes without escaping them.
  await sellWithoutCipher('a', "it's");
  // sellWithoutCipher has switched the cipher on again, and the list has to go into the plain file
  // as well.
  phone.hasCipher = false;
  await phone.run((store) => store.cachePut('u5:stores', [{ storeId: 3 }], 'then'));
  expect(phone.files()).toEqual([PLAIN_DB]);

  phone.hasCipher = true;
  await phone.run(async (store, { encrypted, notice }) => {
    expect({ encrypted, notice }).toEqual({ encrypted: true, notice: null });
    expect(await unsent(store)).toEqual(['a', "it's"]);
    expect(await store.cacheGet('u5:stores')).toEqual({ value: [{ storeId: 3 }], savedAt: 'then' });
    expect(await store.metaGet(VERIFIED_MARK)).toBe(new Date(phone.time).toISOString());
  });
  expect(phone.files()).toEqual([SECURE_DB]);
});

describe('sales made on both sides of a run without the cipher', () => {
  test('a database that was always encrypted loses none', async () => {
    await sell('a', 'b', 'c');
    // Facts of the encrypted file have to survive the joining too, not just its sales.
    await phone.run((store) => store.metaPut(CANCELLED_SALE_IDS, ['given-up']));
    await sellWithoutCipher('d');
    await phone.run(async (store, { encrypted, notice }) => {
      expect({ encrypted, notice }).toEqual({ encrypted: true, notice: null });
      expect(await unsent(store)).toEqual(['a', 'b', 'c', 'd']);
      expect(await store.metaGet(CANCELLED_SALE_IDS)).toEqual(['given-up']);
    });
    expect(phone.files()).toEqual([SECURE_DB]);
  });

  test('nor does one whose key could not be read for a while', async () => {
    await sell('a');
    const { platform } = phone;
    // A changed copy, so the untouched platform can be put back later. With no secrets kept, the
    // app falls back to the plain file; a key that merely fails to be read makes the opening fail
    // instead, as a later test shows.
    phone.platform = {
      ...platform,
      readKey: () => Promise.reject(new Error('keystore is broken')),
      keepsSecrets: () => false,
    };
    await sell('b');
    await phone.run(async (store) => expect(await unsent(store)).toEqual(['b']));
    phone.platform = platform;
    await phone.run(async (store) => expect(await unsent(store)).toEqual(['a', 'b']));
    expect(phone.files()).toEqual([SECURE_DB]);
  });

  test('a migrated database takes the new ones, and a sent one does not come back', async () => {
    await sellWithoutCipher('sent');
    // The plain file outlives its migration.
    const { remove } = phone.platform;
    // The plain file stays and still holds the sale "sent", which is then deleted from the
    // encrypted one. Later runs must tell this old sale from the one that was newly made in the
    // same file.
    phone.platform.remove = async (name) => {
      if (name === PLAIN_DB) throw new Error('busy');
      await remove(name);
    };
    await phone.run((store) => store.queueDelete('sent'));
    await sellWithoutCipher('later');

    await phone.run(async (store) => {
      expect(await unsent(store)).toEqual(['later']);
      await store.queueDelete('later');
    });
    // Now the plain file can go. Neither of the two deleted sales may come back from it in this
    // last run.
    phone.platform.remove = remove;
    await phone.run(async (store) => expect(await unsent(store)).toEqual([]));
    expect(phone.files()).toEqual([SECURE_DB]);
  });

  test.each([
    { kept: 'the encrypted file', migrated: false, source: SECURE_DB },
    { kept: 'the plain file', migrated: true, source: PLAIN_DB },
  ])('$kept is set aside, not deleted, when its sales cannot be read', async (side) => {
    // This earlier sale makes the encrypted file the product of a migration, which decides the
    // file that is read from: the plain one after a migration, otherwise the encrypted one.
    if (side.migrated) await sellWithoutCipher('old');
    await sell('a');
    await sellWithoutCipher('b');

    failOnce(side.source, 'WHERE created_at >');
    await phone.run(async (store, { notice }) => {
      expect(notice).toBe(UNREADABLE_NOTICE);
      // What cannot be read is put aside and the other file stays in use. After a migration that
      // one holds "old" and "a", without one just "b".
      expect(await unsent(store)).toEqual(side.migrated ? ['a', 'old'] : ['b']);
      // The new name is noted in the database, so the file can still be found.
      const [name] = (await store.metaGet<string[]>(UNREADABLE_COPIES)) ?? [];
      expect(phone.files()).toEqual([SECURE_DB, name].sort());
    });
  });
});

test.each([
  ['lost', () => null],
  ['cut short', (key: string) => key.slice(1)],
  ['another one', () => 'ab'.repeat(32)],
])('an encrypted file whose key is %s is set aside', async (_, change) => {
  await sell('a');
  phone.key = change(phone.key ?? '');
  // The name carries the time of setting aside, with hyphens for the colons and the dot.
  const aside = 'pembra-offline-secure.unreadable-2026-03-05T16-07-09-123Z.db';
  await phone.run(async (store, { encrypted, notice }) => {
    expect({ encrypted, notice }).toEqual({ encrypted: true, notice: UNREADABLE_NOTICE });
    expect(await unsent(store)).toEqual([]);
    expect(await store.metaGet(UNREADABLE_COPIES)).toEqual([aside]);
  });
  expect(phone.files()).toEqual([SECURE_DB, aside].sort());
  // The user is told once; the next start finds a sound file and stays silent.
  await phone.run((_store, { notice }) => expect(notice).toBeNull());
});

test('starts that die one step later each time lose no sale', async () => {
  await sell('a');
  await sellWithoutCipher('b');
  const { remove, setAside } = phone.platform;
  let left = 0;
  // Each statement, removal or setting aside uses up one step. Once they run out, all later steps
  // fail as well, so no clean-up can run after the death.
  const step = () => {
    left -= 1;
    if (left < 0) throw new Error('The app is dead');
  };
  phone.onSql = step;
  phone.platform.remove = async (name) => {
    step();
    await remove(name);
  };
  phone.platform.setAside = async (...names) => {
    step();
    await setAside(...names);
  };
  const survives = (steps: number) => {
    left = steps;
    return phone.run(() => true).catch(() => false);
  };
  // The phone is not reset between tries, so each start finds what the one before left half done.
  // The loop ends with the first start that gets through.
  for (let steps = 0; !(await survives(steps)); steps += 1);

  left = Number.POSITIVE_INFINITY;
  await phone.run(async (store, { notice }) => {
    expect(await unsent(store)).toEqual(['a', 'b']);
    expect(notice).toBeNull();
  });
  expect(phone.files()).toEqual([SECURE_DB]);
});

// Taking a locked database or a busy keystore for a wrong key would set aside a file that can be
// read. The opening has to fail instead and leave everything in place.
test('a failure that says nothing about the key moves no file, and the next open works', async () => {
  await sell('a');
  failOnce(SECURE_DB, 'sqlite_master', 'database is locked');
  await expect(phone.run(unsent)).rejects.toThrow('database is locked');
  jest.spyOn(phone.platform, 'readKey').mockRejectedValueOnce(new Error('keystore is busy'));
  await expect(phone.run(unsent)).rejects.toThrow('keystore is busy');
  expect(phone.files()).toEqual([SECURE_DB]);
  expect(await phone.run(unsent)).toEqual(['a']);
});

test.each([
  ['the export fails', () => failOnce(PLAIN_DB, 'sqlcipher_export')],
  [
    'the copy differs',
    () => {
      // Waits until the finished copy is detached, then spoils the next opening, so the loss can
      // be noticed just by comparing the copy with its source.
      phone.onSql = (file, sql) => {
        if (file === PLAIN_DB && sql.startsWith('DETACH')) {
          phone.onSql = () => {};
          phone.platform.open = tamperOnce(phone.platform.open);
        }
      };
    },
  ],
  [
    'the phone does not keep a key',
    () => {
      phone.key = null;
      phone.platform.saveKey = async () => {};
    },
  ],
])('when %s, the plain database stays in use', async (_, spoil) => {
  await sellWithoutCipher('a');
  const { platform } = phone;
  // Taken before spoil(), which changes the platform object itself.
  const sound = { ...platform };
  spoil();
  await phone.run(async (store, { encrypted }) => {
    expect(encrypted).toBe(false);
    expect(await unsent(store)).toEqual(['a']);
  });
  // The encrypted file that was begun must be gone, or the next start would have two files to
  // join.
  expect(phone.files()).toEqual([PLAIN_DB]);

  phone.platform = sound;
  await phone.run(async (store, { encrypted }) => {
    expect(encrypted).toBe(true);
    expect(await unsent(store)).toEqual(['a']);
  });
});

function tamperOnce(open: TestPhone['platform']['open']): TestPhone['platform']['open'] {
  return async (name) => {
    const db = await open(name);
    return {
      ...db,
      exec: async (sql) => {
        await db.exec(sql);
        // The encrypted copy cannot be read before its key is set, so the sales are deleted right
        // after that statement.
        if (sql.startsWith('PRAGMA key')) await db.exec('DELETE FROM sale_queue');
      },
    };
  };
}

test('a prefix selects one user, not the one whose id begins alike', async () => {
  await phone.run(async (store) => {
    // "u55:stores" also begins with "u5", so the colon has to count. The "é" checks that a key
    // going on beyond ASCII still falls under the prefix.
    for (const key of ['u5:stores', 'u5:é', 'u55:stores']) store.cachePut(key, 1, 'now');
    expect((await store.cacheKeys('u5:')).sort()).toEqual(['u5:stores', 'u5:é']);
    await store.cacheDeletePrefix('u5:');
    expect(await store.cacheKeys('u')).toEqual(['u55:stores']);
  });
});

test('without the cipher, the file keeps nothing readable of a user who signed out', async () => {
  phone.hasCipher = false;
  const customers = Array.from({ length: 90 }, (_, id) => ({ customerName: `Chanda ${id}` }));
  await phone.run(async (store) => {
    store.cachePut('u5:store:3:customers', customers, 'now');
    // cachePut gives nothing to wait for, so the list is read back before the run ends.
    await store.cacheGet('u5:store:3:customers');
  });
  // Shows that the names can be found in the file at all; without this the last check would prove
  // nothing. SQLite may leave deleted rows in its pages, so deleting alone need not remove the
  // text.
  expect(phone.content(PLAIN_DB)).toContain('Chanda');
  await phone.run((store) => store.cacheDeletePrefix('u5:'));
  expect(phone.content(PLAIN_DB)).not.toContain('Chanda');
});
