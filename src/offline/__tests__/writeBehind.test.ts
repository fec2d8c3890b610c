import type { SqlConnection } from '../../platform/sqlite';
import { OFFLINE_SCHEMA_SQL } from '../database/schema';
import { sqliteStore } from '../database/sqliteStore';
import { openNodeSqlite } from '../testing/nodeSqlite';
import { queueRow } from '../testing/queueRow';

const KEY = 'u5:store:12:businessItems';

let db: SqlConnection;
let written: number;

beforeEach(async () => {
  jest.useFakeTimers();
  const sqlite = openNodeSqlite(':memory:');
  await sqlite.exec(OFFLINE_SCHEMA_SQL);
  written = 0;
  db = {
    ...sqlite,
    run: async (sql, params) => {
      if (sql.startsWith('INSERT')) written += 1;
      await new Promise((done) => setTimeout(done, 10));
      await sqlite.run(sql, params);
    },
  };
});
afterEach(() => jest.useRealTimers());

/** Long lists are written when the screen that they came with has been drawn. */
const BEFORE_LONG_LIST_MS = 3000;

/** What the next run of the app would find. */
const onThePhone = async (key: string) => (await sqliteStore(db).cacheGet(key))?.value;

const itemNames = (count: number) => Array.from({ length: count }, (_, at) => `"🧼", ${at}`);

test.each([
  ['a list', itemNames(100_000)],
  [
    'a list among other things',
    { rows: itemNames(100_000), none: [], total: { left: null, sold: undefined }, last: '🧼' },
  ],
  ['something small', { left: 1 }],
  ['nothing', null],
])('%s comes back as it was, also in place of a longer copy', async (_, value) => {
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(150_000), 'then');
  await jest.runAllTimersAsync();
  store.cachePut(KEY, value, 'now');
  store.cachePut(`${KEY}:more`, 'another', 'now');
  await jest.runAllTimersAsync();
  expect(await onThePhone(KEY)).toEqual(value);
  expect(await onThePhone(`${KEY}:more`)).toBe('another');
  expect((await sqliteStore(db).cacheKeys('u5:')).sort()).toEqual([KEY, `${KEY}:more`]);
});

test('a copy is there at once; an app that ends before it is written keeps the older one whole', async () => {
  const store = sqliteStore(db);
  const [older, newer] = [itemNames(100_000), itemNames(100_001)];
  store.cachePut(KEY, older, 'then');
  await jest.runAllTimersAsync();
  store.cachePut(KEY, newer, 'now');
  store.cachePut('u5:stores', [], 'now');
  await jest.advanceTimersByTimeAsync(BEFORE_LONG_LIST_MS + 15);
  expect(await store.cacheGet(KEY)).toEqual({ value: newer, savedAt: 'now' });
  expect((await store.cacheKeys('u5:')).sort()).toEqual([KEY, 'u5:stores']);
  expect(await onThePhone(KEY)).toEqual(older);
});

test('the first copy of a long list does not wait: without it the store is shut offline', async () => {
  sqliteStore(db).cachePut(KEY, itemNames(200), 'now');
  await jest.advanceTimersByTimeAsync(15);
  expect(await onThePhone(KEY)).toEqual(itemNames(200));
});

test('what is saved again and again is written now and then, and its newest copy last', async () => {
  const store = sqliteStore(db);
  for (let sale = 1; sale <= 100; sale += 1) {
    store.cachePut(KEY, Array(150).fill(sale), 'now');
    await jest.advanceTimersByTimeAsync(30);
  }
  await jest.runAllTimersAsync();
  expect(written).toBeLessThan(10);
  expect(await onThePhone(KEY)).toEqual(Array(150).fill(100));
});

test('an unchanged list is not written again, unless its copy has gone or holds another one', async () => {
  const store = sqliteStore(db);
  const list = itemNames(200);
  const save = async (value: unknown) => {
    written = 0;
    store.cachePut(KEY, value, 'now');
    await jest.runAllTimersAsync();
    expect(await onThePhone(KEY)).toEqual(value);
    return written;
  };
  expect(await save(list)).toBe(1);
  expect(await save(list)).toBe(0);
  expect(await save({ rows: list, total: 1 })).toBe(1);
  expect(await save({ rows: list, total: 1 })).toBe(0);
  expect(await save(list)).toBe(1);
  const deleted = store.cacheDeletePrefix('u5:');
  await jest.runAllTimersAsync();
  await deleted;
  expect(await save(list)).toBe(1);
});

test('a small copy is written at once, whatever is being written or rests', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(400_000), 'now');
  for (const opened of [12, 13]) {
    store.cachePut('u5:recentlyOpenedStores', [opened], 'now');
    await jest.advanceTimersByTimeAsync(25);
    expect(await onThePhone('u5:recentlyOpenedStores')).toEqual([opened]);
  }
});

test('an app that goes to the background writes what was resting', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(200), 'then');
  await jest.advanceTimersByTimeAsync(BEFORE_LONG_LIST_MS + 25);
  store.cachePut(KEY, itemNames(201), 'now');
  await jest.advanceTimersByTimeAsync(25);
  expect(await onThePhone(KEY)).toEqual(itemNames(200));
  store.cacheWriteWaiting();
  await jest.advanceTimersByTimeAsync(25);
  expect(await onThePhone(KEY)).toEqual(itemNames(201));
});

test('a deleted copy does not come back, wherever its writing stands', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(100_000), 'now');
  store.cachePut('u5:store:12:sales', itemNames(200), 'now');
  await jest.advanceTimersByTimeAsync(15);
  const deleted = store.cacheDeletePrefix('u5:');
  expect(await store.cacheGet('u5:store:12:sales')).toBeUndefined();
  await jest.runAllTimersAsync();
  await deleted;
  expect(await db.all('SELECT key FROM offline_cache')).toEqual([]);
});

test('a sign-out does not wait until a large copy is written', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(400_000), 'now');
  await jest.advanceTimersByTimeAsync(5);
  const startedAt = Date.now();
  let tookMs = 0;
  const deleted = store.cacheDeletePrefix('u5:').then(() => {
    tookMs = Date.now() - startedAt;
  });
  await jest.runAllTimersAsync();
  await deleted;
  expect(tookMs).toBeLessThan(30);
});

test('copies saved in the same millisecond do not mix', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(150_000), 'now');
  await jest.advanceTimersByTimeAsync(5);
  store.cachePut(KEY, itemNames(100_000), 'now');
  await jest.runAllTimersAsync();
  expect(await onThePhone(KEY)).toEqual(itemNames(100_000));
});

test('a phone that sleeps while it writes a copy soon writes the next', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, 'before', 'then');
  await jest.advanceTimersByTimeAsync(5);
  jest.setSystemTime(Date.now() + 8 * 60 * 60_000);
  store.cachePut(KEY, 'after', 'now');
  await jest.advanceTimersByTimeAsync(5 * 60_000);
  expect(await onThePhone(KEY)).toBe('after');
});

test('a copy that is saved while the older one is read is the one given', async () => {
  const store = sqliteStore(db);
  store.cachePut(KEY, 'older', 'then');
  await jest.runAllTimersAsync();
  const read = store.cacheGet(KEY);
  store.cachePut(KEY, 'newer', 'now');
  expect((await read)?.value).toBe('newer');
});

test('a phone without room gives the newest copy all the same, and keeps a later one once it has room', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const store = sqliteStore(db);
  store.cachePut(KEY, 'older', 'then');
  await jest.runAllTimersAsync();
  const { run } = db;
  db.run = async () => {
    throw new Error('database or disk is full');
  };
  store.cachePut(KEY, 'newer', 'now');
  await jest.runAllTimersAsync();
  expect(await store.cacheGet(KEY)).toEqual({ value: 'newer', savedAt: 'now' });
  db.run = run;
  store.cachePut(KEY, 'newest', 'now');
  await jest.runAllTimersAsync();
  expect(await onThePhone(KEY)).toBe('newest');
});

test('a long copy that finds no room leaves what there is to the sales', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const store = sqliteStore(db);
  store.cachePut(KEY, itemNames(10), 'then');
  await jest.runAllTimersAsync();
  await db.exec('PRAGMA max_page_count = 300');
  const { run } = db;
  db.run = async (sql, params) => {
    const [overwriting] = await db.all('PRAGMA secure_delete');
    const takesRoom = sql.includes('DELETE') && Object.values(overwriting ?? {})[0] === 1;
    if (takesRoom) throw new Error('database or disk is full');
    await run(sql, params);
  };
  store.cachePut(KEY, itemNames(100_000), 'now');
  await jest.runAllTimersAsync();
  expect(await onThePhone(KEY)).toEqual(itemNames(10));
  const sales = Array.from({ length: 500 }, (_, at) => store.queuePut(queueRow(`sale ${at}`)));
  await jest.runAllTimersAsync();
  await expect(Promise.all(sales)).resolves.toHaveLength(500);
});

test('what an app that ended left of half a copy is gone before the next one takes room', async () => {
  const older = itemNames(100_000);
  sqliteStore(db).cachePut(KEY, older, 'then');
  await jest.runAllTimersAsync();
  const rows = async () => (await db.all('SELECT key FROM offline_cache')).length;
  const before = await rows();
  for (const savedAt of ['first end', 'second end', 'third end']) {
    let piecesLeft = 2;
    const run: SqlConnection['run'] = async (sql, params) => {
      if (sql.startsWith('INSERT') && piecesLeft === 0) await new Promise(() => {});
      if (sql.startsWith('INSERT')) piecesLeft -= 1;
      await db.run(sql, params);
    };
    sqliteStore({ ...db, run }).cachePut(KEY, itemNames(200_000), savedAt);
    await jest.runAllTimersAsync();
  }
  expect(await rows()).toBe(before + 2);
  expect(await onThePhone(KEY)).toEqual(older);
});
