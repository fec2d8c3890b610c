/*
 * Plays a till against a small model of the service, to check that the shown stock counts each
 * sale once, in whatever order answers come. A sale goes through submitSale and then asks for the
 * stock; the replaced fetch waits as treatment says, works on stock and recorded, and may lose its
 * answer. The clock is faked, so tests start their deeds without awaiting them and move time with
 * pass. Before each test a stock of 10 is read, and listsRead is set to 0 only afterwards, so that
 * reading does not count.
 */
import { refreshStockAfterSale } from '../../../items/stockRefresh';
import { savedCopies } from '../../../offline/savedCopies';
import { createSender } from '../../../offline/sender';
import { openTestStore } from '../../../offline/testing/nodeSqlite';
import type { SaleSubmission } from '../../../sales/sending/submission';
import { submitSale } from '../../../sales/sending/submitSale';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../../state/appStates';
import type { Sale, SaleItem, Store, User } from '../../../state/records';
import { setAppState } from '../../../state/slices/appSlice';
import { setUser } from '../../../state/slices/authenticationSlice';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { setOffline, setOnline } from '../../../state/slices/offlineSlice';
import { addSale } from '../../../state/slices/saleSlice';
import { store } from '../../../state/store';
import { SaleService } from '../../services/SaleService';
import { itemsCopy } from '../itemChanges';
import { keepInSight } from '../keeper';
import { appDataLoader } from '../useAppDataLoader';

/**
 * The mocked offlineStore looks this up at each call, so the fresh database that beforeEach opens
 * is the one in use.
 */
let mockPhone: Awaited<ReturnType<typeof openTestStore>>;
jest.mock('../../../offline/offlineStore', () => ({ offlineStore: async () => mockPhone }));
jest.mock('../../accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));
// The ids have to be really different: the model of the service tells sales apart by their client
// id and would take two with the same id for one.
jest.mock('../../../platform/random', () => ({
  randomUuid: () => jest.requireActual('node:crypto').randomUUID(),
}));

const SHOP = { storeId: 3, storeName: 'Shop' } as Store;
const { refreshStock } = appDataLoader;

/** The service's stock of the one item, and whose sales it has. */
let stock: number;
let recorded: Set<string>;
/** How the service treats its next answers: it may take its time before or after the work, or lose them; a long one comes slowly, and so may the items alone. */
let treatment: {
  before?: number;
  after?: number;
  long?: number;
  items?: number;
  lost?: boolean;
  refused?: boolean;
};
let listsRead: number;

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
/**
 * Sleeps on the fake clock, so it ends only while something else moves that clock with pass.
 */
const wait = (ms = 0) => new Promise((passed) => setTimeout(passed, ms));

function answerTo(address: string, body: unknown): object {
  if (address.endsWith('/sales/make')) {
    if (treatment.refused) return { success: false, message: 'No.' };
    const { clientSaleId } = JSON.parse(String(body));
    // A sale sent again after a lost answer is known by its client id: it succeeds once more but
    // takes nothing further from the stock.
    if (!recorded.has(clientSaleId)) stock -= 1;
    recorded.add(clientSaleId);
    return { success: true, data: { sale: { saleId: recorded.size, saleClientId: clientSaleId } } };
  }
  const levels = [{ businessItemId: 1, stockLevel: String(stock) }];
  // One reading of the stock asks for two lists, the items and the inventory, so each counts as
  // half. The address of a single item ends in its id and matches neither.
  if (/business-items$|inventory$/.test(address)) listsRead += 0.5;
  if (address.endsWith('/business-items/1'))
    return { success: true, data: { businessItem: levels[0] } };
  return { success: true, data: { businessItems: levels, productsInventory: levels, sales: [] } };
}

beforeEach(async () => {
  jest.useFakeTimers({ now: Date.parse('2026-03-05T14:00:00Z') });
  jest.spyOn(console, 'error').mockImplementation();
  mockPhone = await openTestStore();
  stock = 10;
  recorded = new Set();
  treatment = {};
  savedCopies.setUser(5);
  store.dispatch(setUser({ id: 5 } as User));
  store.dispatch(setOnline());
  store.dispatch(setActiveStore(SHOP));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  global.fetch = (async (address: string, { body }: RequestInit) => {
    // Taken once, when the request begins: a test can set another treatment at once without
    // changing the requests under way.
    const { before, after, long, items, lost, refused } = treatment;
    await wait(before);
    // Worked out between the two waits: a sale that arrives during the first is in the answer, and
    // one that arrives during the second is not.
    const answer = answerTo(address, body);
    // The list of items waits for items instead of after, so it can lag behind the inventory.
    await wait(address.endsWith('/business-items') ? items : after);
    // The answer is lost only after the work is done, so the service may have a sale that the till
    // believes unsent.
    if (lost) throw new Error('no network');
    const text = async () => {
      await wait(long);
      return JSON.stringify(answer);
    };
    return { status: refused ? 422 : 200, text };
  }) as typeof fetch;
  void refreshStock(3);
  await pass(10_000);
  listsRead = 0;
});
afterEach(async () => {
  // Lets what is still waiting on the fake clock run out before the real one returns.
  await pass(120_000);
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** As the checkout does it. */
async function sell() {
  const { kind } = await submitSale({
    store: SHOP,
    user: { id: 5 },
    saleItems: [{ businessItemId: 1, itemQuantity: 1 } as SaleItem],
    amountPaid: '1',
    paymentMethod: '01',
  } as SaleSubmission);
  refreshStockAfterSale(kind, SHOP, refreshStock);
}

/** Begins the first, which the service treats so, and does the second meanwhile. */
async function during(first: () => Promise<unknown>, slowly: typeof treatment, second = sell) {
  treatment = slowly;
  const doing = first();
  await wait(500);
  treatment = {};
  await Promise.all([doing, second()]);
}

const refresh = () => refreshStock(3);
const readItem = () => appDataLoader.loadBusinessItem(3, 1);
const changePrice = () =>
  appDataLoader.applySellingPrices(3, [{ businessItemId: 1, sellingPrice: '5' }]);

/** Its database is late with one kind of answer. */
function keepPhoneBusy(read: 'deliveredIn' | 'queueForUser') {
  const reading = mockPhone[read] as (...asked: unknown[]) => Promise<never>;
  mockPhone[read] = async (...asked: unknown[]) => {
    const found = await reading(...asked);
    await wait(1_000);
    return found;
  };
}

/**
 * Gives the level in the items and in the inventory, as numbers; an item that is missing gives
 * NaN, which equals no expected level.
 */
const shown = () => {
  const { businessItems, businessItemsInventory } = store.getState();
  return [
    businessItems.businessItems[0]?.stockLevel,
    businessItemsInventory.businessItemsInventory[0]?.stockLevel,
  ].map(Number);
};

test.each<{ after: string; happens: () => Promise<unknown>; left: number; reads?: number }>([
  { after: 'a sale', happens: sell, left: 9 },
  {
    after: 'three in a row',
    happens: () => Promise.all([sell(), sell(), wait(2_000).then(sell)]),
    left: 7,
  },
  {
    after: 'one whose answer comes before that to an older question',
    // The answer is worked out while the stock is 10, the sale follows at 500 ms, and the old 10
    // arrives at 3 seconds: the till must still show 9.
    happens: () => during(refresh, { after: 3_000 }),
    left: 9,
    reads: 1,
  },
  {
    after: 'one that a question was asked after, and answered before',
    happens: () => during(sell, { before: 2_000 }, refresh),
    left: 9,
    reads: 1,
  },
  {
    after: 'some that were made while a long answer came',
    happens: () =>
      during(refresh, { long: 4_000 }, () =>
        sell()
          .then(() => wait(500))
          .then(sell),
      ),
    left: 8,
    reads: 1,
  },
  {
    after: 'one of goods that have just come in, while the items are late',
    // The inventory answers 110 at once, the items only after 20 seconds. Both numbers must be 109
    // at the first check, long before the items come.
    happens: async () => {
      stock += 100;
      await during(refresh, { items: 20_000 });
    },
    left: 109,
    reads: 1,
  },
  {
    after: 'a refused one',
    // The service takes nothing off, so the stock must be 10 again, at the cost of one reading.
    happens: () => during(sell, { refused: true }, async () => {}),
    left: 10,
    reads: 1,
  },
  {
    after: 'one that waited for the line',
    happens: async () => {
      store.dispatch(setOffline('2026-03-05T14:00:00Z'));
      await sell();
      store.dispatch(setOnline());
      await createSender().runSync(true);
      await refreshStock(3, { mayRest: true });
    },
    left: 9,
  },
  {
    after: 'one that was sent while a new price was put on the copies, and the phone was busy',
    happens: () => {
      keepPhoneBusy('deliveredIn');
      return during(changePrice, {});
    },
    left: 9,
  },
])('the stock is right at once after $after', async ({ happens, left, reads = 0 }) => {
  void happens();
  await pass(4_500);
  // By now the answers delayed by up to 4 seconds are in. The second check, two minutes later,
  // would catch a later reading or sending that counts a sale again.
  expect(shown()).toEqual([left, left]);
  expect(listsRead).toBe(reads);
  await pass(120_000);
  expect(shown()).toEqual([left, left]);
});

test.each<{ when: string; happens: () => Promise<unknown> }>([
  {
    when: 'the answer to an older question may hold the sale',
    // Asked before the sale and answered after it, just as in the case above with an old answer,
    // but here the service works after the sale and answers 9. Taking the sale off again would
    // show 8.
    happens: () => during(refresh, { before: 3_000 }),
  },
  {
    when: 'the answer to its first sending was lost, and the list was read before the second',
    // The list already says 9 while the sale still waits to be sent. Its second sending must not
    // lower the level again.
    happens: async () => {
      treatment = { lost: true };
      void sell();
      await wait(1_000);
      treatment = {};
      store.dispatch(setOnline());
      await refreshStock(3);
      await createSender().runSync(true);
      await refreshStock(3, { mayRest: true });
    },
  },
])(
  'where the phone can not know, it shows each sale once and reads the stock again: $when',
  async ({ happens }) => {
    // A Set keeps the order in which values first came, so 10 and 9 mean that no other level was
    // ever shown, such as 8 for a sale counted twice.
    const tillShowed = new Set<number | undefined>();
    const stop = store.subscribe(() => tillShowed.add(shown()[0]));
    void happens();
    await pass(60_000);
    stop();
    expect(shown()).toEqual([9, 9]);
    expect([...tillShowed]).toEqual([10, 9]);
    expect(listsRead).toBeGreaterThan(1);
  },
);

test.each<{ when: string; comeIn: number; happens: () => Promise<unknown> }>([
  {
    when: 'its answer is from before a sale',
    comeIn: 5,
    happens: () => during(readItem, { after: 3_000 }),
  },
  {
    when: 'its answer holds the sale made meanwhile',
    comeIn: 5,
    happens: () => during(readItem, { before: 3_000 }),
  },
  {
    when: 'the service has a sale whose answer was lost',
    comeIn: 0,
    happens: async () => {
      treatment = { lost: true };
      await sell();
      treatment = {};
      store.dispatch(setOnline());
      await readItem();
    },
  },
])('an item that is read anew shows each sale once: $when', async ({ comeIn, happens }) => {
  // The till has already read 10, so goods that come in now are known only to the service. With 5
  // more and one sale the item must show 14; 9 would mean that its answer was not used.
  stock += comeIn;
  void happens();
  await pass(8_000);
  expect([shown()[0], listsRead]).toEqual([9 + comeIn, 0]);
  // Sends a sale that is still waiting, which the item's answer may already hold; the level must
  // stay as it is.
  void createSender().runSync(true);
  await pass(2_000);
  expect(shown()[0]).toBe(9 + comeIn);
});

test('thirty sales that waited cost one more reading of the stock, after the last', async () => {
  store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  // Selling needs the clock to move, so it runs beside pass, and the sales are 3 seconds apart.
  for (let sales = 0; sales < 30; sales += 1) await Promise.all([sell(), pass(3_000)]);
  treatment = { before: 4_000 };
  store.dispatch(setOnline());
  const sending = createSender().runSync(true);
  void refresh();
  await pass(200_000);
  await sending;
  expect(shown()).toEqual([-20, -20]);
  // One reading is the refresh started beside the sending, the other the single one that all
  // thirty sales cost.
  expect(listsRead).toBe(2);
});

test('the stock is right after a long day of anything, and hardly ever wrong in between', async () => {
  /** Another number makes another day. */
  let dice = 1;
  const roll = (sides: number) => {
    // Each value follows from the one before, so the same start repeats the same day and a failure
    // can be played again. The product stays small enough for a number to hold exactly.
    dice = (dice * 48_271) % 2_147_483_647;
    return dice % sides;
  };
  const sender = createSender();
  const look = () => refreshStock(3, { mayRest: true });
  sender.setOnSent(look);
  const stop = keepInSight(() => true);
  const loseLine = async () => store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  const findLine = () => {
    store.dispatch(setOnline());
    return sender.runSync(true);
  };
  // Sales fill four of the nine places, so they are the commonest deed.
  const deeds = [sell, sell, sell, sell, refresh, look, readItem, loseLine, findLine];
  let [left, underWay, wrong] = [stock, 0, 0];
  for (let moment = 0; moment < 1_000; moment += 1) {
    // About half of the delays are 20 ms, the others anything below 4 seconds, so answers often
    // overtake each other.
    const slow = () => (roll(2) === 0 ? roll(4_000) : 20);
    treatment = {
      before: slow(),
      after: slow(),
      items: slow(),
      long: slow(),
      lost: roll(15) === 0,
    };
    const deed = deeds[roll(deeds.length)] ?? sell;
    // Counted at once, even without a line or with a lost answer, because each sale has to reach
    // the service in the end.
    if (deed === sell) left -= 1;
    underWay += 1;
    void deed().then(() => {
      underWay -= 1;
    });
    await pass(roll(2) === 0 ? roll(1_500) : roll(20_000));
    // Levels are compared only when no deed is under way, since one in progress may rightly not
    // show yet.
    if (underWay === 0 && shown()[0] !== left) wrong += 1;
  }
  treatment = {};
  // With quick answers and the line back, what still waits is sent; then the service and both
  // lists must agree exactly.
  void findLine();
  await pass(200_000);
  stop();
  expect([stock, ...shown()]).toEqual([left, left, left]);
  expect(wrong).toBeLessThan(20);
});

test('the copy keeps a price that was changed just before an older answer is saved', async () => {
  keepPhoneBusy('queueForUser');
  void during(refresh, {}, changePrice);
  await pass(10_000);
  // The service's answers hold no price, so this one can only come from the change, and an answer
  // saved over it would lose it.
  const price = { businessItemSellingPrice: '5' };
  expect(store.getState().businessItems.businessItems).toMatchObject([price]);
  expect(await savedCopies.read(itemsCopy(3))).toMatchObject([price]);
});

test('the sales are asked for once, though one is made while they come', async () => {
  const asked = jest.spyOn(SaleService, 'getSales');
  treatment = { long: 4_000 };
  void appDataLoader.loadSales(3);
  await pass(500);
  // The answer under way holds no sales and arrives after about 4 seconds; sale 7 must outlast it
  // without a second question.
  store.dispatch(addSale({ saleId: 7 } as Sale));
  await pass(50_000);
  expect(store.getState().sales.sales).toEqual([{ saleId: 7 }]);
  expect(asked).toHaveBeenCalledTimes(1);
});
