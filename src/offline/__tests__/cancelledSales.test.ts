import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { SaleItem, Store, User } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setUser } from '../../state/slices/authenticationSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { addSaleItem, resetNewSaleData } from '../../state/slices/newSaleDataSlice';
import { clearNotices } from '../../state/slices/offlineSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import {
  holdForCancelledSale,
  lookForCancelledSales,
  noteCancelledCart,
} from '../cancelledSales/nextSale';
import { noticeAnswered } from '../cancelledSales/notices';
import { CANCELLED_SALE_IDS } from '../database/facts';
import { savedCopies } from '../savedCopies';
import { storeCodeGate } from '../storeCodeGate';
import { openTestStore } from '../testing/nodeSqlite';
import { queueRow } from '../testing/queueRow';
import { waitingList } from '../waitingList';

let mockPhone: Awaited<ReturnType<typeof openTestStore>>;
jest.mock('../offlineStore', () => ({ offlineStore: async () => mockPhone }));
jest.mock('../../server/accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));

/** What the module keeps of one test's sale is none of the next one's. */
let id = 0;

const listOf = (...ids: number[]) => {
  const sales = ids.map((saleId) => ({ saleId, saleClientId: `sale ${saleId}`, saleItems: [] }));
  return async () => new Response(JSON.stringify({ success: true, data: { sales } }));
};
let answerList: () => Promise<Response>;
let asked: string[];

async function pass(ms: number) {
  for (let gone = 0; gone < ms; gone += 500) {
    await jest.advanceTimersByTimeAsync(500);
    // The database answers in real time.
    await new Promise((done) => setImmediate(done));
  }
}

async function holdSale() {
  id += 1;
  const line = { businessItemName: 'Sugar', itemQuantity: 2, itemTotal: 62 };
  const body = { saleItems: [line] } as ReturnType<typeof queueRow>['body'];
  const soldAt = '2026-03-05T14:07:00';
  await mockPhone.queuePut(queueRow(`sale ${id}`, { zra: true, status: 'held', soldAt, body }));
}

async function cancel() {
  await holdSale();
  await waitingList.rememberCancelled(`sale ${id}`);
  await waitingList.remove(`sale ${id}`);
  await lookForCancelledSales(3);
}

async function heldWith() {
  const hold = holdForCancelledSale(3);
  await pass(9_000);
  return (await hold)?.text;
}

beforeEach(async () => {
  mockPhone = await openTestStore();
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  jest.spyOn(console, 'error').mockImplementation();
  asked = [];
  global.fetch = ((address: string) => {
    asked.push(address.replace(/.*\/store/, '/store'));
    return answerList();
  }) as typeof fetch;
  savedCopies.setUser(5);
  store.dispatch(setUser({ id: 5 } as User));
  store.dispatch(setActiveStore({ storeId: 3, storeCurrency: 'ZMW' } as Store));
  store.dispatch(setStoreNavigation({ features: ['sale.list'], sections: [] }));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(clearNotices());
});
afterEach(() => jest.useRealTimers());

test('a service that gave no answer is asked once more before the next sale', async () => {
  answerList = () =>
    new Promise((_, fail) => setTimeout(() => fail(new Error('no answer')), 15_000));
  await cancel();
  await pass(16_000);
  answerList = listOf(id);
  expect(await heldWith()).toBe('The sale you cancelled went through, so this one was not sent.');
});

test('nobody is held up for a cancelled sale that is known not to have gone through', async () => {
  answerList = listOf();
  await cancel();
  await pass(70_000);
  answerList = () => new Promise(() => {});
  expect(await heldWith()).toBeUndefined();
});

test('the cashier is told soon after a silent service answers again', async () => {
  answerList = () =>
    new Promise((_, fail) => setTimeout(() => fail(new Error('no answer')), 15_000));
  await cancel();
  answerList = listOf(id);
  await pass(26_000);
  expect(store.getState().offline.notices).toHaveLength(1);
});

test('a store whose code the user has put off is not asked, which would ask for the code again', async () => {
  storeCodeGate.report(3);
  storeCodeGate.dismiss(3);
  await cancel();
  await pass(1_000);
  storeCodeGate.clear();
  expect(asked).toEqual([]);
});

test('a cancelled sale that never arrived lets the next one go, however late that is known', async () => {
  answerList = () =>
    new Promise((_, fail) => setTimeout(() => fail(new Error('no answer')), 15_000));
  await cancel();
  await pass(80_000);
  answerList = listOf();
  expect(await heldWith()).toBeUndefined();
});

test('a cancelled sale that arrives within the minute is told of while its customer is there', async () => {
  answerList = listOf();
  await cancel();
  await pass(15_000);
  answerList = listOf(id);
  await pass(10_000);
  expect(store.getState().offline.notices).toHaveLength(1);
});

test('the cart of a cancelled sale that went through is held once more, but no other one', async () => {
  answerList = listOf();
  store.dispatch(addSaleItem({ saleItemId: 7 } as SaleItem));
  await cancel();
  noteCancelledCart(`sale ${id}`);
  answerList = listOf(id);
  await pass(15_000);
  expect(store.getState().offline.notices).toHaveLength(1);
  store.dispatch(resetNewSaleData());
  store.dispatch(addSaleItem({ saleItemId: 8 } as SaleItem));
  expect(await heldWith()).toBeUndefined();
  store.dispatch(resetNewSaleData());
  store.dispatch(addSaleItem({ saleItemId: 7 } as SaleItem));
  expect(await heldWith()).toBe('The sale you cancelled went through, so this one was not sent.');
  expect(await heldWith()).toBeUndefined();
});

test('a sale that an app was making when it ended is looked for until it can arrive no more', async () => {
  await holdSale();
  await waitingList.recoverAfterRestart(5);
  answerList = listOf();
  await lookForCancelledSales(3);
  expect(await heldWith()).toBeUndefined();
  answerList = listOf(id);
  await pass(60_000);
  const [notice = ''] = store.getState().offline.notices;
  expect(notice).toMatch(/^The sale of Thu 14:07 went through .*Don't make it again/);
  expect(new Set(asked)).toEqual(new Set(['/store/3/sales?search=Sugar']));

  expect(await mockPhone.metaGet(CANCELLED_SALE_IDS)).toEqual([`sale ${id}`]);
  noticeAnswered(notice);
  await pass(500);
  expect(await mockPhone.metaGet(CANCELLED_SALE_IDS)).toEqual([]);
});

test('a sale that an app was making when it ended is called lost once the service is known to lack it', async () => {
  await holdSale();
  await waitingList.recoverAfterRestart(5);
  answerList = async () => {
    throw new Error('no network');
  };
  await lookForCancelledSales(3);
  await pass(90_000);
  expect(store.getState().offline.notices).toEqual([]);
  answerList = listOf();
  await pass(60_000);
  const [notice = ''] = store.getState().offline.notices;
  expect(notice).toMatch(/^The sale of Thu 14:07 did not go through: 2 × Sugar, ZMW 62.00/);

  // An app that ends before this was read tells of it again.
  expect(await waitingList.unsettledCancelled(3)).toHaveLength(1);
  noticeAnswered(notice);
  await pass(500);
  expect(await waitingList.unsettledCancelled(3)).toEqual([]);
});

test('a sale whose Cancel the end of the app cut short stays a cancelled one', async () => {
  await holdSale();
  await waitingList.rememberCancelled(`sale ${id}`);
  await mockPhone.metaPut(CANCELLED_SALE_IDS, []);
  await waitingList.recoverAfterRestart(5);
  answerList = listOf(id);
  await lookForCancelledSales(3);
  await pass(500);
  expect(store.getState().offline.notices).toEqual([
    expect.stringMatching(/^A sale you cancelled did go through/),
  ]);
});

test('who may not see the sales is told once to ask, also after the app has ended', async () => {
  store.dispatch(setStoreNavigation({ features: [], sections: [] }));
  await cancel();
  await holdSale();
  await waitingList.recoverAfterRestart(5);
  expect(await heldWith()).toMatch(/ask somebody who may see the sales/);
  expect(store.getState().offline.notices).toEqual([
    expect.stringMatching(/^The sale of Thu 14:07 got no answer: 2 × Sugar/),
  ]);
  expect(await heldWith()).toBeUndefined();
  expect(asked).toEqual([]);
});
