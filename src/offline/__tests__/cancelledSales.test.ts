import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { SaleQueueRow, Store, User } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setUser } from '../../state/slices/authenticationSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { store } from '../../state/store';
import { holdForCancelledSale, lookForCancelledSale } from '../cancelledSales/nextSale';
import { savedCopies } from '../savedCopies';
import { openTestStore } from '../testing/nodeSqlite';
import { waitingList } from '../waitingList';

let mockPhone: Awaited<ReturnType<typeof openTestStore>>;
jest.mock('../offlineStore', () => ({ offlineStore: async () => mockPhone }));
jest.mock('../../server/accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));

const listOf = (...ids: string[]) => {
  const sales = ids.map((saleClientId) => ({ saleId: 1, saleClientId, saleItems: [] }));
  return async () => new Response(JSON.stringify({ success: true, data: { sales } }));
};
let answerList: () => Promise<Response>;

async function pass(ms: number) {
  for (let gone = 0; gone < ms; gone += 500) {
    await jest.advanceTimersByTimeAsync(500);
    // The database answers in real time.
    await new Promise((done) => setImmediate(done));
  }
}

async function cancel() {
  await waitingList.rememberCancelled('a');
  lookForCancelledSale(3, 'a');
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
  global.fetch = ((address: string) =>
    address.endsWith('/sales') ? answerList() : listOf()()) as typeof fetch;
  savedCopies.setUser(5);
  store.dispatch(setUser({ id: 5 } as User));
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
});
afterEach(() => jest.useRealTimers());

test('a list of sales that rests after a slow failure is asked for before the next sale', async () => {
  answerList = () =>
    new Promise((_, fail) => setTimeout(() => fail(new Error('no answer')), 15_000));
  await cancel();
  await pass(16_000);
  answerList = listOf('a');
  expect(await heldWith()).toBe('The sale you cancelled went through, so this one was not sent.');
});

test('nobody is held up for a cancelled sale that is known not to have gone through', async () => {
  answerList = listOf();
  await cancel();
  await pass(70_000);
  answerList = () => new Promise(() => {});
  expect(await heldWith()).toBeUndefined();
});

test('a cancelled sale that never arrived lets the next one go, however late the sales are read', async () => {
  answerList = () =>
    new Promise((_, fail) => setTimeout(() => fail(new Error('no answer')), 15_000));
  await cancel();
  await pass(80_000);
  answerList = listOf();
  expect(await heldWith()).toBeUndefined();
});

test('a sale given up before a restart holds nobody up once the sales have been read without it', async () => {
  const row = { clientSaleId: 'b', userId: 5, createdAt: '', status: 'held' };
  await mockPhone.queuePut(row as SaleQueueRow);
  await waitingList.recoverAfterRestart(5);
  answerList = listOf();
  await appDataLoader.loadSales(3);
  answerList = () => new Promise(() => {});
  expect(await heldWith()).toBeUndefined();
});
