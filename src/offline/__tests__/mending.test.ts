/*
 * Damages single pages of the offline database and checks that the app mends it by itself, keeping
 * what can still be read. A test first fills the phone through phone.run, then harms pages by
 * number, then starts the app with fresh modules and works with its store. Lost sales must be told
 * to the user once, while lost list copies and damaged indexes stay silent. Most tests start the
 * app a second time to see that the repair has lasted.
 */
import { isDeepStrictEqual } from 'node:util';
import { SALES_LOST_NOTICE } from '../database/mending';
import type { OfflineStoreApi } from '../database/sqliteStore';
import { queueRow } from '../testing/queueRow';
import { TestPhone } from '../testing/testPhone';

let phone: TestPhone;
const tell = jest.fn();

beforeEach(() => {
  phone = new TestPhone();
  tell.mockClear();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(() => {
  phone.throwAway();
  jest.restoreAllMocks();
});

/** With the app's own way to its database. */
async function startApp() {
  // Forgets the modules of the last start, so the database is opened anew. The doMock calls are
  // not hoisted and have to stand before the require, or the app would load the real platform and
  // alert.
  jest.resetModules();
  jest.doMock('../database/devicePlatform', () => ({ devicePlatform: phone.platform }));
  jest.doMock('../../platform/alert', () => ({ systemAlert: tell }));
  const { offlineStore }: typeof import('../offlineStore') = require('../offlineStore');
  const store = await offlineStore();
  return { store, unsent: async () => (await store.queueAll()).map((row) => row.clientSaleId) };
}

const SALES = Array.from({ length: 100 }, (_, at) => `sale-${at}`);

/** Sells more than a page holds, and gives the first page of each table and index. */
const sellAlot = () =>
  phone.run(async (store, { db }) => {
    // The sale "sent" is deleted again, so that a repair which brought deleted rows back would be
    // noticed.
    for (const id of ['sent', ...SALES]) await store.queuePut(queueRow(id));
    await store.queueDelete('sent');
    await store.metaPut('fact', 1);
    const parts = await db.all<{ name: string; rootpage: number }>('SELECT * FROM sqlite_master');
    // Root pages keep their numbers while a table grows, so this map still fits after more rows
    // are saved.
    return new Map(parts.map(({ name, rootpage }) => [name, rootpage]));
  });

// A name stands for the root page of that table or index, a number for the page itself. The two
// numbers in lost are the fewest and the most sales that may go missing. An index can be rebuilt
// from its table, so its loss costs no sale.
test.each([
  { damaged: ['sale_queue_user'], hasCipher: true, lost: [0, 0] },
  { damaged: ['sqlite_autoindex_sale_queue_1'], hasCipher: true, lost: [0, 0] },
  { damaged: ['sqlite_autoindex_sale_queue_1'], hasCipher: false, lost: [0, 0] },
  // Pages with some of the sales each.
  { damaged: [12, 16], hasCipher: true, lost: [2, 25] },
  { damaged: [12, 16, 'sale_queue_user'], hasCipher: false, lost: [2, 25] },
  { damaged: ['sale_queue'], hasCipher: false, lost: [100, 100] },
])('selling goes on after damage to $damaged (with the cipher: $hasCipher)', async (one) => {
  phone.hasCipher = one.hasCipher;
  const pages = await sellAlot();
  for (const part of one.damaged) phone.damage(Number(pages.get(String(part)) ?? part));

  const { store, unsent } = await startApp();
  await store.queuePut(queueRow('new'));
  const kept = await unsent();
  const [least = 0, most = 0] = one.lost;
  // What is left must be in the old order with the new sale last. A returned "sent" would fail
  // here too.
  expect(kept).toEqual([...SALES.filter((id) => kept.includes(id)), 'new']);
  // The 1 stands for the new sale, so the difference counts lost old ones: 76 to 99 kept in all
  // means 25 to 2 lost.
  expect(SALES.length + 1 - kept.length).toBeGreaterThanOrEqual(least);
  expect(SALES.length + 1 - kept.length).toBeLessThanOrEqual(most);
  expect(await store.metaGet('fact')).toBe(1);
  const notice = expect.objectContaining({ message: SALES_LOST_NOTICE });
  expect(tell.mock.calls).toEqual(most > 0 ? [[notice]] : []);

  await store.queueDelete('new');
  // A second start must find the same sales and give no second notice.
  const next = await startApp();
  expect(await next.unsent()).toEqual(kept.slice(0, -1));
  expect(tell).toHaveBeenCalledTimes(most > 0 ? 1 : 0);
});

// One page ends a sale, the others stand in the middle of one.
test.each([
  [1, true],
  [4, true],
  [5, true],
  [1, false],
  [4, false],
])(
  'of sales longer than a page, only one is lost (%i from the end, with the cipher: %s)',
  async (at, hasCipher) => {
    phone.hasCipher = hasCipher;
    await phone.run(async (store) => {
      for (const id of ['first', 'second', 'third']) {
        // This text has 7,500 characters, so a sale runs on over several pages and damage to one
        // of them must not cost its neighbours.
        await store.queuePut(queueRow(id, { lastError: 'long '.repeat(1500) }));
      }
    });
    phone.damage(phone.pages() - at);
    const { unsent } = await startApp();
    // What it reads first may be half a sale.
    await unsent().catch(() => {});
    expect(await unsent()).toHaveLength(2);
    expect(tell).toHaveBeenCalledTimes(1);
  },
);

test('facts outlive damage to their index, and can be changed again', async () => {
  const pages = await sellAlot();
  phone.damage(pages.get('sqlite_autoindex_offline_meta_1') ?? 0);
  const { store } = await startApp();
  expect(await store.metaGet('fact')).toBe(1);
  // Changing a fact relies on finding its row by key, so the index has to be whole again. A second
  // row for the same key could bring back the old 1 at the next start.
  await store.metaPut('fact', 2);
  const next = await startApp();
  expect(await next.store.metaGet('fact')).toBe(2);
  expect(tell).not.toHaveBeenCalled();
});

/**
 * The word "Corner" is in all three lists, so the last check can search the files for it. The
 * items come to more than a million characters.
 */
const LISTS = {
  'u5:stores': ['Corner shop'],
  'u5:customers': ['Corner customer'.repeat(1000)],
  // Saved in pieces.
  'u5:items': { first: 'Corner soap'.repeat(50_000), second: 'salt'.repeat(150_000), last: 1 },
};

test.each([
  { damaged: 'sqlite_autoindex_offline_cache_1', hasCipher: true, kept: Object.keys(LISTS) },
  { damaged: 'sqlite_autoindex_offline_cache_1', hasCipher: false, kept: Object.keys(LISTS) },
  { damaged: 'offline_cache', hasCipher: true, kept: [] },
  { damaged: 'the last piece', hasCipher: true, kept: ['u5:stores', 'u5:customers'] },
])(
  'lists can be saved again after damage to $damaged (with the cipher: $hasCipher)',
  async (one) => {
    phone.hasCipher = one.hasCipher;
    const pages = await sellAlot();
    const saveLists = async (store: OfflineStoreApi) => {
      for (const [key, list] of Object.entries(LISTS)) store.cachePut(key, list, '2026-03-05');
      // Waits for them.
      await store.cacheDeletePrefix('nobody');
    };
    const readLists = async (store: OfflineStoreApi) => {
      const found: string[] = [];
      for (const [key, list] of Object.entries(LISTS)) {
        const copy = await store.cacheGet(key).catch(() => undefined);
        // A list that came back incomplete gets a name of its own and fails the comparison,
        // instead of passing as kept.
        if (copy) found.push(isDeepStrictEqual(copy.value, list) ? key : `a part of ${key}`);
      }
      return found;
    };
    await phone.run(saveLists);
    // "the last piece" is no table or index, so it falls through to a page near the end of the
    // file, where the long list was saved last.
    phone.damage(pages.get(one.damaged) ?? phone.pages() - 10);

    const { store, unsent } = await startApp();
    // The first read may run into the damage and set off the repair, so its result is not judged.
    await readLists(store);
    expect(await readLists(store)).toEqual(one.kept);

    await saveLists(store);
    const next = await startApp();
    expect(await readLists(next.store)).toEqual(Object.keys(LISTS));
    expect(await unsent()).toEqual(SALES);
    expect(tell).not.toHaveBeenCalled();

    await next.store.cacheDeletePrefix('u5:');
    expect(phone.files().map(phone.content).join()).not.toContain('Corner');
  },
);

test('a phone without room keeps the outbox as it is, and mends it later', async () => {
  const pages = await sellAlot();
  phone.damage(pages.get('sqlite_autoindex_sale_queue_1') ?? 0);
  const { open } = phone.platform;
  phone.platform.open = async (name) => {
    const db = await open(name);
    // Does all the work but the commit and then fails, as on a full disk, leaving the transaction
    // open.
    const exec = async (sql: string) => {
      await db.exec(sql.replace('COMMIT;', ''));
      if (sql.includes('COMMIT;')) throw new Error('database or disk is full');
    };
    return { ...db, exec };
  };
  const { store, unsent } = await startApp();
  await expect(store.queuePut(queueRow('new'))).rejects.toThrow();
  expect(await store.metaGet('fact')).toBe(1);

  // The same store goes on without a new start, so it has to try the repair again once there is
  // room.
  phone.platform.open = open;
  expect(await unsent()).toEqual(SALES);
  await store.queuePut(queueRow('new'));
  expect(await unsent()).toEqual([...SALES, 'new']);
  expect(tell).not.toHaveBeenCalled();
});
