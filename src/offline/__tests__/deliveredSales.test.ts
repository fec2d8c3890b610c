/*
 * Checks that a sale the server has accepted shows in the store's saved lists once the phone is
 * offline, until a fresher answer takes over. The tests fill the copies with load(), sell with
 * deliver() and read back with offline(). The fake clock decides what has reached the database:
 * written() lets delayed writes run, while startApp() begins anew on the same database without
 * them. The order of these calls is therefore what most tests are about.
 */
import type { SqlConnection } from '../../platform/sqlite';
import type { Sale, SaleQueueRow } from '../../state/records';
import { anything, listOf, recordOf, records } from '../../state/shapes';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { OFFLINE_SCHEMA_SQL } from '../database/schema';
import { type OfflineStoreApi, sqliteStore } from '../database/sqliteStore';
import { savedCopies } from '../savedCopies';
import { openNodeSqlite } from '../testing/nodeSqlite';
import { queueRow } from '../testing/queueRow';
import { waitingList } from '../waitingList';

/**
 * Looked up when offlineStore() is called, so startApp() can put a new store in its place. The
 * name has to begin with "mock", because jest.mock is hoisted and refuses other outer variables.
 */
let mockPhone: OfflineStoreApi;
jest.mock('../offlineStore', () => ({ offlineStore: async () => mockPhone }));

/** Sales of a long list wait for seconds before they are written, and so do the items. */
const LONG = 200;
const SALES = Array.from({ length: LONG }, (_, at) => ({ saleId: at + 1, saleClientId: null }));
const ITEMS = Array.from({ length: LONG }, (_, at) => ({
  businessItemId: at + 1,
  stockLevel: '10.000',
}));

let db: SqlConnection;

beforeEach(async () => {
  jest.useFakeTimers({ now: Date.parse('2026-03-05T14:00:00Z') });
  db = openNodeSqlite(':memory:');
  await db.exec(OFFLINE_SCHEMA_SQL);
  startApp();
  await load(SALES, ITEMS);
});
afterEach(() => jest.useRealTimers());

/** What has not been written by now is lost. */
function startApp(): void {
  mockPhone = sqliteStore(db);
  savedCopies.setUser(5);
}

async function load(sales: object[], items: object[], storeId = 3): Promise<void> {
  store.dispatch(setOnline());
  const answers = { sales, businessItems: items, inventory: { productsInventory: items } };
  for (const [list, answer] of Object.entries(answers)) {
    await savedCopies.through(`store:${storeId}:${list}`, anything, async () => {
      // Time passes within the request, so asking and answering have different times.
      jest.advanceTimersByTime(5);
      return answer;
    });
  }
}

const written = () => jest.advanceTimersByTimeAsync(10 * 60_000);

/**
 * Takes a sale the whole way: into the waiting list, a second of waiting, then settled with the
 * server's answer. The queued row sells 2 of item 1 in store 3, so one delivery takes the stock
 * from 10 to 8 and a second one to 6.
 */
async function deliver(id: string, sale: Partial<Sale>): Promise<void> {
  const row = queueRow(id);
  await waitingList.add(row);
  jest.advanceTimersByTime(1000);
  await waitingList.settle(row, sale as Sale);
}

/** What the store opens with offline: its newest sale, their number, and what is left of the item sold. */
async function offline(storeId = 3) {
  store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  // Offline, the copy has to be given. If the request were made instead, its empty object would
  // break the destructuring of the items below.
  const read = async <T>(list: string, shape = anything) =>
    (await savedCopies.through(`store:${storeId}:${list}`, shape, async () => ({}) as T)).value;
  const sales = await read<Sale[]>('sales', listOf(recordOf({ saleItems: records })));
  const [item] = await read<typeof ITEMS>('businessItems');
  const { productsInventory } = await read<{ productsInventory: typeof ITEMS }>('inventory');
  return [sales[0]?.saleId, sales.length, item?.stockLevel, productsInventory[0]?.stockLevel];
}

const noted = async () =>
  (await mockPhone.deliveredIn(5, 3, new Date().toISOString())).map((sale) => sale.clientSaleId);

test('a delivered sale is in its store’s copies, though none was loaded since', async () => {
  await load(SALES, ITEMS, 4);
  await written();
  await deliver('a', { saleId: 900, saleClientId: 'A' });
  await deliver('b', { saleId: 901, saleClientId: 'b' });
  // No written() comes before this start, so both sales have to come from what deliver() had
  // already stored: 200 sales become 202, and 10 - 2 - 2 leaves 6.
  startApp();
  expect(await offline()).toEqual([901, LONG + 2, '6', '6']);
  expect(await offline(4)).toEqual([1, LONG, '10.000', '10.000']);
  expect(await waitingList.allRows()).toEqual([]);
});

test('copies asked for since count once they are on the phone, and hold each sale once', async () => {
  await written();
  await deliver('a', { saleId: 900, saleClientId: 'A' });
  // This answer already holds the sale and the stock after it. Counting the sale again would give
  // 202 sales and a stock of 6.
  await load([{ saleId: 900, saleClientId: 'a' }, ...SALES], [{ ...ITEMS[0], stockLevel: '8' }]);
  expect(await offline()).toEqual([900, LONG + 1, '8', '8']);
  startApp();
  expect(await offline()).toEqual([900, LONG + 1, '8', '8']);

  await load([{ saleId: 900, saleClientId: 'a' }, ...SALES], [{ ...ITEMS[0], stockLevel: '8' }]);
  await written();
  await deliver('b', { saleId: 901 });
  expect(await noted()).toEqual(['b']);
});

test('an answer that is the same as before the sale still renews the copy', async () => {
  await written();
  await deliver('a', { saleId: 900 });
  // Asked for after the delivery, so the answer counts as it stands and the sale is no longer
  // added to it.
  await load(SALES, ITEMS);
  await written();
  startApp();
  expect(await offline()).toEqual([1, LONG, '10.000', '10.000']);
});

test('what is changed in a copy keeps the sales that it was read with', async () => {
  await written();
  await deliver('a', { saleId: 900 });
  const items = await savedCopies.read<typeof ITEMS>('store:3:businessItems');
  // A copy changed on the phone is no fresh answer: the sale must still be counted, and just once,
  // giving 8 and not 10 or 6.
  await savedCopies.save('store:3:businessItems', [...(items ?? [])]);
  await written();
  startApp();
  expect(await offline()).toEqual([900, LONG + 1, '8', '8']);
});

test('a sale from before the clock was set back does not lower each later copy', async () => {
  await deliver('a', { saleId: 900 });
  // The sale is now more than four days ahead of the clock. Going by times alone, it would seem
  // newer than the copies loaded from here on.
  jest.setSystemTime(Date.parse('2026-03-01T08:00:00Z'));
  await load(SALES, ITEMS);
  expect(await offline()).toEqual([1, LONG, '10.000', '10.000']);
});

test('a sale that is not built as it should be does not shut the store', async () => {
  await written();
  await deliver('a', { saleId: 900, saleItems: 'none' as unknown as Sale['saleItems'] });
  // The sale cannot join the list, yet the stock still falls to 8, since the quantity comes from
  // the queued row.
  expect(await offline()).toEqual([1, LONG, '8', '8']);
});

test('a delivered sale never waits again, noted or not', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  await deliver('a', { saleId: 900 });
  await mockPhone.queuePut(queueRow('a'));
  jest.spyOn(mockPhone, 'deliveredPut').mockRejectedValueOnce(new Error('disk full'));
  await deliver('b', { saleId: 901 });
  expect(await waitingList.allRows()).toEqual([]);
  expect(await mockPhone.queueGet('a')).toBeUndefined();
  expect(log).toHaveBeenCalledWith('Could not note the delivered sale: disk full');
  log.mockRestore();
});

test('a sign-out leaves only what is unsent, also of a sale whose answer comes later', async () => {
  await deliver('a', { saleId: 900 });
  await waitingList.add(queueRow('unsent'));
  const late: SaleQueueRow = queueRow('late');
  await waitingList.add(late);
  savedCopies.setUser(null);
  const cleared = savedCopies.clearUser(5);
  // Runs before the clearing is awaited, because under fake timers nothing that waits for a delay
  // would ever finish by itself.
  await written();
  await cleared;
  await waitingList.settle(late, { saleId: 901 } as Sale);
  expect(await db.all('SELECT client_sale_id FROM sale_queue')).toEqual([
    { client_sale_id: 'unsent' },
  ]);
});

test('the record stays small where no copy is ever renewed', async () => {
  await db.exec('DELETE FROM offline_cache');
  // Three more than the limit of 500. With no copies there is no renewal that could shorten the
  // record.
  for (let at = 0; at < 503; at += 1) await deliver(`sale-${at}`, { saleId: 900 + at });
  expect(await noted()).toHaveLength(500);
});
