import { waitFor } from '@testing-library/react-native';
import { savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { isInDoubt, readNow } from '../../server/loader/keeper';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import {
  APP_BOOTING_STATE,
  APP_LOGGED_IN_STATE_MAIN_DASHBOARD,
  APP_LOGGED_IN_STATE_STORE_DASHBOARD,
} from '../../state/appStates';
import { markOffline } from '../../state/online';
import type { Store, User } from '../../state/records';
import { resetsForLeavingStore } from '../../state/resets';
import { setAppState } from '../../state/slices/appSlice';
import { setUser } from '../../state/slices/authenticationSlice';
import {
  archiveStore,
  setActiveStore,
  setStores,
  setStoresImAssisting,
} from '../../state/slices/deriziZudireSlice';
import { setOnline } from '../../state/slices/offlineSlice';
import { resetZraReference } from '../../state/slices/zraReferenceSlice';
import { store } from '../../state/store';
import { recentStores } from '../currentStore';
import { openActiveStore } from '../opening/openStore';

const mockCopies = new Map<string, unknown>();

jest.mock('../../offline/offlineStore', () => ({
  offlineStore: async () => ({
    cacheGet: async (key: string) =>
      mockCopies.has(key) ? { value: mockCopies.get(key) } : undefined,
    cachePut: async (key: string, value: unknown) => void mockCopies.set(key, value),
    cacheKeys: async (prefix: string) =>
      [...mockCopies.keys()].filter((key) => key.startsWith(prefix)),
  }),
}));
jest.mock('../../platform/secureStore', () => ({
  getSecureItem: async () => 'token',
  setSecureItem: async () => {},
  deleteSecureItem: async () => {},
}));
jest.mock('../../platform/plainStore', () => ({
  getPlainItem: async () => null,
  setPlainItem: async () => {},
  deletePlainItem: async () => {},
}));

const kiosk: Store = { storeId: 12, storeName: 'Kiosk', role: 'Cashier' };

/** What the service answers, by the end of the address; anything else gets every payload, empty. */
let answers: [ending: string, status: number, body: unknown][] = [];
let unreachable = false;
/** The end of an address whose next answer gets lost. */
let lostOnce = '';
/** Ends of addresses whose answers are still on their way. */
let coming: string[] = [];
let arrive = () => {};
let arrival = Promise.resolve();
/** How many requests are on their way, and how many have been at most. */
let underWay = 0;
let mostUnderWay = 0;
const asked: string[] = [];

const everyPayload = {
  storeStatistics: {},
  businessItems: [],
  productsInventory: [],
  sales: [],
  salesReturns: [],
  expenses: [],
  purchases: [],
  purchasesReturns: [],
  suppliers: [],
  chats: [],
  sections: [],
};

globalThis.fetch = (async (input: string) => {
  const address = String(input);
  asked.push(address);
  const isLost = lostOnce !== '' && address.endsWith(lostOnce);
  if (isLost) lostOnce = '';
  if (unreachable || isLost) {
    // As every lost answer does in the app.
    markOffline();
    throw new TypeError('Network request failed');
  }
  underWay += 1;
  mostUnderWay = Math.max(mostUnderWay, underWay);
  if (coming.some((ending) => address.endsWith(ending))) await arrival;
  underWay -= 1;
  const [, status, body] = answers.find(([ending]) => address.endsWith(ending)) ?? [
    '',
    200,
    { success: true, data: everyPayload },
  ];
  return new Response(JSON.stringify(body), { status });
}) as typeof fetch;

const open = (options = {}) =>
  openActiveStore({ codePassed: false, isShown: () => true, ...options });

function leave() {
  for (const reset of resetsForLeavingStore) store.dispatch(reset());
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_MAIN_DASHBOARD));
}

const appState = () => store.getState().app.appState;

beforeEach(() => {
  mockCopies.clear();
  answers = [];
  unreachable = false;
  coming = [];
  arrival = new Promise((resolve) => {
    arrive = resolve;
  });
  asked.length = 0;
  storeCodeGate.clear();
  savedCopies.setUser(7);
  store.dispatch(setOnline());
  store.dispatch(setUser({ id: 7 } as User));
  leave();
  store.dispatch(setStores([]));
  store.dispatch(setStoresImAssisting([kiosk]));
  store.dispatch(setActiveStore(kiosk));
  for (const log of ['error', 'warn'] as const) jest.spyOn(console, log).mockReturnValue();
});

test('opens with the current record of the store and remembers it', async () => {
  store.dispatch(setActiveStore({ ...kiosk, storeId: '12', storeName: 'Old name' }));
  expect(await open()).toEqual({ kind: 'over' });
  expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
  expect(store.getState().deriziZudire.activeStore).toEqual(kiosk);
  expect(store.getState().recentlyOpenedStores.stores).toEqual([kiosk]);
  expect(store.getState().offline.cachedStoreIds).toEqual([12]);
});

test('a store archived since it was last opened starts the app again', async () => {
  store.dispatch(setStoresImAssisting([{ ...kiosk, storeStatus: 'archived' }]));
  await open();
  expect(appState()).toBe(APP_BOOTING_STATE);
  expect(asked).toEqual([]);
});

test('nothing of a store whose opening was given up reaches the next one', async () => {
  const customers = [{ customerId: 3, customerName: 'Chanda' }];
  answers = [['/store/12/customers', 200, { success: true, data: { customers } }]];
  await open({ isShown: () => !asked.some((address) => address.endsWith('/customers')) });
  expect(store.getState().customers.customers).toEqual(customers);

  const other = { ...kiosk, storeId: 13 };
  answers = [['/store/13/customers', 500, {}]];
  store.dispatch(setActiveStore(null));
  store.dispatch(setActiveStore(other));
  await open();
  expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
  expect(store.getState().customers.customers).toEqual([]);
});

test('a store kept from an earlier opening shows as it is now, and not once archived or out of reach', () => {
  const lists = {
    stores: [
      { ...kiosk, storeName: 'New name' },
      { ...kiosk, storeId: 13, storeStatus: 'archived' },
    ],
    storesImAssisting: [],
  };
  const kept = [
    { ...kiosk, storeId: '12' },
    { ...kiosk, storeId: 13 },
    { ...kiosk, storeId: 14 },
  ];
  expect(recentStores(kept, lists).map(({ storeName }) => storeName)).toEqual(['New name']);
});

test('a changed store is also the one that the app starts with offline', async () => {
  answers = [['/stores/mine', 200, { success: true, data: { stores: [kiosk] } }]];
  await appDataLoader.loadUserStores();
  store.dispatch(archiveStore(kiosk));
  await new Promise(process.nextTick);
  expect(mockCopies.get('u7:stores')).toEqual([{ ...kiosk, storeStatus: 'archived' }]);
});

test('a user who has gone back is not taken into the store', async () => {
  await open({ isShown: () => false });
  expect(appState()).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
});

describe('the access code', () => {
  const guarded = { ...kiosk, storeRequireAssistantCode: '1' };
  const needed = { success: true, data: { required: true, passUntil: null } };

  test.each([
    ['an assistant without a pass', guarded, needed, 'code'],
    [
      'a pass that still holds',
      guarded,
      { ...needed, data: { required: true, passUntil: 'x' } },
      'over',
    ],
    ['the owner', { ...guarded, role: 'Store Owner' }, needed, 'over'],
  ])('%s', async (_who, opened, access, kind) => {
    store.dispatch(setStoresImAssisting([opened]));
    answers = [['/access-code', 200, access]];
    expect((await open()).kind).toBe(kind);
  });

  test('a load refused for the code asks for it, but only once', async () => {
    answers = [['platform=mobile', 403, { success: false, errorCode: 'store_code_required' }]];
    storeCodeGate.report(12);
    expect(await open()).toEqual({ kind: 'code', storeId: 12 });
    expect(await open({ codePassed: true })).toEqual({ kind: 'failed', savedCopyMissing: false });
  });

  test('what came empty for want of the code is asked for again once it has passed', async () => {
    const refusal = { success: false, errorCode: 'store_code_required' };
    answers = ['sales', 'navigation?platform=mobile'].map((end) => [
      `/store/12/${end}`,
      403,
      refusal,
    ]);
    storeCodeGate.report(12);
    expect(await open()).toEqual({ kind: 'code', storeId: 12 });
    const sales = [{ saleId: 3, saleItems: [], customer: null }];
    answers = [['/store/12/sales', 200, { success: true, data: { sales } }]];
    storeCodeGate.resolved(12);
    expect(await open({ codePassed: true })).toEqual({ kind: 'over' });
    expect(store.getState().sales.sales).toHaveLength(1);
  });
});

test('without the service a store opens from its saved copies, if it has any', async () => {
  unreachable = true;
  expect(await open()).toEqual({ kind: 'failed', savedCopyMissing: true });
  unreachable = false;
  store.dispatch(setOnline());
  await open();
  const knowsUnits = () => expect(store.getState().zraReference.loaded).toBe(true);
  await waitFor(knowsUnits);
  leave();
  store.dispatch(resetZraReference());
  unreachable = true;
  expect(await open()).toEqual({ kind: 'over' });
  expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
  expect(store.getState().offline.isOffline).toBe(true);

  // What has no copy comes once the service is back: an empty list has everything entered again.
  expect(isInDoubt(appDataLoader.loadExpenses)).toBe(true);
  const expenses = [{ expenseId: 3 }];
  answers = [['/store/12/expenses', 200, { success: true, data: { ...everyPayload, expenses } }]];
  // The last look for the service has found none by then.
  await new Promise((passed) => setTimeout(passed));
  unreachable = false;
  store.dispatch(setOnline());
  await waitFor(() => expect(store.getState().expenses.expenses).toEqual(expenses));
  await waitFor(() => expect(isInDoubt(appDataLoader.loadExpenses)).toBe(false));
  // No item can be added without its measurement units.
  await waitFor(knowsUnits);
});

test('a list that is refused for want of the access code is not called empty', async () => {
  await open();
  leave();
  unreachable = true;
  markOffline();
  await open();
  expect(isInDoubt(appDataLoader.loadExpenses)).toBe(true);
  await new Promise((passed) => setTimeout(passed));
  unreachable = false;
  answers = [
    ['', 403, { success: false, errorCode: 'store_code_required', message: 'code', data: null }],
  ];
  storeCodeGate.report(12);
  storeCodeGate.dismiss(12);
  store.dispatch(setOnline());
  await new Promise((passed) => setTimeout(passed, 300));
  expect(store.getState().expenses.expenses).toEqual([]);
  expect(isInDoubt(appDataLoader.loadExpenses)).toBe(true);
  answers = [];
  storeCodeGate.resolved(12);
  await appDataLoader.loadExpenses(12);
  expect(isInDoubt(appDataLoader.loadExpenses)).toBe(false);
});

test('offline, customers and an open shift are there before anybody can sell', async () => {
  const customers = [{ customerId: 3, customerName: 'Chanda' }];
  const shift = { shiftId: 4, shiftStatus: 'open' };
  answers = [
    ['/store/12/customers', 200, { success: true, data: { customers } }],
    ['/store/12/shifts/current', 200, { success: true, data: { shift } }],
  ];
  await open();
  await waitFor(() => expect(mockCopies.has('u7:store:12:current-shift')).toBe(true));
  leave();
  unreachable = true;
  markOffline();
  const seen: unknown[] = [];
  const stop = store.subscribe(() => {
    const { app, customers: list, shifts } = store.getState();
    if (app.appState === APP_LOGGED_IN_STATE_STORE_DASHBOARD)
      seen.push([list.customers, shifts.currentShift]);
  });
  await open();
  stop();
  expect(seen[0]).toEqual([customers, shift]);
  // All that the phone's own user did is in the copies.
  const { loadSales, loadCustomers, loadExpenses } = appDataLoader;
  expect([loadSales, loadCustomers, loadExpenses].map(isInDoubt)).toEqual([false, false, true]);
});

test.each([
  ['/store/12/sales', 2, 'is asked for again'],
  ['/store/12/expenses', 1, 'is left for the open store'],
])('one lost answer keeps no store shut: %s %d', async (lost, times) => {
  lostOnce = lost;
  expect(await open()).toEqual({ kind: 'over' });
  expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
  const timesAsked = (ending: string) => asked.filter((one) => one.endsWith(ending)).length;
  expect(timesAsked(lost)).toBe(times);
  expect(timesAsked('/store/12/suppliers')).toBe(1);
  expect(isInDoubt(appDataLoader.loadExpenses)).toBe(lost.endsWith('expenses'));
});

test('a list that is refused to a user keeps them from no store', async () => {
  answers = [['/store/12/sales', 403, { success: false, message: 'No.', data: null, errors: [] }]];
  expect(await open()).toEqual({ kind: 'over' });
});

describe('on a slow line, or with a busy service', () => {
  const LONG = ['/store/12/sales', '/store/12/business-items', '/store/12/inventory'];
  const sale = (saleId: number) => ({ saleId, saleItems: [], customer: null });
  const salesAre = (...ids: number[]): (typeof answers)[number] => [
    '/store/12/sales',
    200,
    { success: true, data: { sales: ids.map(sale) } },
  ];
  const shownSales = () => store.getState().sales.sales.map(({ saleId }) => saleId);
  const timesAsked = () => LONG.map((end) => asked.filter((one) => one.endsWith(end)).length);

  /** The store is left, and opened again with its long lists still to come. */
  async function openSlowly(options = {}) {
    store.dispatch(setActiveStore(null));
    leave();
    store.dispatch(setActiveStore(kiosk));
    asked.length = 0;
    coming = LONG;
    const opening = open(options);
    await jest.advanceTimersByTimeAsync(7900);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
    await jest.advanceTimersByTimeAsync(200);
    return opening;
  }

  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('a store opens with its copies, and each answer takes its place, asked for once', async () => {
    answers = [salesAre(1)];
    await open();
    answers = [salesAre(2, 1)];
    expect(await openSlowly()).toEqual({ kind: 'over' });
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
    expect(shownSales()).toEqual([1]);
    const { loadSales, loadExpenses, loadCustomers } = appDataLoader;
    const inDoubt = () => [loadSales, loadExpenses, loadCustomers].map(isInDoubt);
    expect(inDoubt()).toEqual([true, false, false]);

    arrive();
    await jest.advanceTimersByTimeAsync(60_000);
    expect(shownSales()).toEqual([2, 1]);
    expect(inDoubt()).toEqual([false, false, false]);
    expect(timesAsked()).toEqual([1, 1, 1]);
  });

  test('a store that opens before all is asked for says what may be missing', async () => {
    const customers = [{ customerId: 3, customerName: 'Chanda' }];
    answers = [['/store/12/customers', 200, { success: true, data: { customers } }]];
    await open();
    leave();
    asked.length = 0;
    coming = ['customers', 'providers', 'statistics', 'top-selling', 'classification-options'];
    void open();
    await jest.advanceTimersByTimeAsync(8200);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
    expect(store.getState().customers.customers).toEqual(customers);
    const timesAskedForExpenses = () => asked.filter((one) => one.endsWith('/expenses')).length;
    expect([timesAskedForExpenses(), isInDoubt(appDataLoader.loadExpenses)]).toEqual([0, true]);
    // The user comes to the list, which then isn't read a second time.
    readNow(appDataLoader.loadExpenses);
    arrive();
    await jest.advanceTimersByTimeAsync(1000);
    expect([timesAskedForExpenses(), isInDoubt(appDataLoader.loadExpenses)]).toEqual([1, false]);
  });

  test('opened without copies while marked offline wrongly, it says that customers may be missing', async () => {
    coming = ['/store/12/customers'];
    markOffline();
    void open();
    // The look for the service marks the app online, as every answer does in the app.
    store.dispatch(setOnline());
    await jest.advanceTimersByTimeAsync(8200);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
    expect(store.getState().customers.customers).toEqual([]);
    const said = isInDoubt(appDataLoader.loadCustomers);
    arrive();
    await jest.advanceTimersByTimeAsync(1000);
    expect([said, isInDoubt(appDataLoader.loadCustomers)]).toEqual([true, false]);
  });

  test('refused for the moment, a list is read again and stays in doubt until then', async () => {
    await open();
    const tooMany = { success: false, message: 'Too Many Attempts.' };
    answers = [['/store/12/inventory', 429, tooMany]];
    await openSlowly();
    arrive();
    await jest.advanceTimersByTimeAsync(1000);
    expect(isInDoubt(appDataLoader.loadBusinessItemsInventory)).toBe(true);
    answers = [];
    await jest.advanceTimersByTimeAsync(60_000);
    expect(isInDoubt(appDataLoader.loadBusinessItemsInventory)).toBe(false);
    expect(timesAsked()).toEqual([1, 1, 2]);
  });

  test.each([
    ['/store/12/navigation?platform=mobile', 'may still work there', 14_000],
    ['/store/12/zra/status', 'has no tax status', 7_900],
  ])('%s: whether its user %s is waited for, for %d ms', async (late, _why, ms) => {
    await open();
    leave();
    coming = [late];
    const opening = open();
    await jest.advanceTimersByTimeAsync(ms);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
    if (ms > 8000) arrive();
    await jest.advanceTimersByTimeAsync(200);
    expect(await opening).toEqual({ kind: 'over' });
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
  });

  test('whoever was dismissed stays out, also when the line breaks down after the refusal', async () => {
    await open();
    leave();
    answers = [
      ['/auth/me', 503, {}],
      ['', 403, { success: false, message: "You don't work in this store." }],
    ];
    expect(await open()).toEqual({ kind: 'failed', savedCopyMissing: false });
  });

  test('few requests are sent at once, so none waits until its time has run out', async () => {
    mostUnderWay = 0;
    coming = [''];
    void open();
    await jest.advanceTimersByTimeAsync(100);
    arrive();
    await jest.advanceTimersByTimeAsync(100);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
    expect(mostUnderWay).toBe(5);
  });

  test('after a tap on the wrong store, the right one has its own lists, and nothing more is asked for the other', async () => {
    coming = [''];
    let isShown = true;
    void open({ isShown: () => isShown });
    await jest.advanceTimersByTimeAsync(2000);
    isShown = false;
    const askedForWrong = asked.length;
    store.dispatch(setActiveStore({ ...kiosk, storeId: 13 }));
    answers = [12, 13].map((customerId) => [
      `/store/${customerId}/customers`,
      200,
      { success: true, data: { customers: [{ customerId }] } },
    ]);
    const opening = open();
    await jest.advanceTimersByTimeAsync(2000);
    arrive();
    await jest.advanceTimersByTimeAsync(1000);
    expect(await opening).toEqual({ kind: 'over' });
    expect(store.getState().customers.customers).toEqual([{ customerId: 13 }]);
    expect(asked.filter((address) => address.includes('/store/12/'))).toHaveLength(askedForWrong);
    expect(isInDoubt(appDataLoader.loadExpenses)).toBe(false);
  });

  test('after a way back, a second opening asks only for what the first one has not asked for', async () => {
    coming = ['/store/12/suppliers', ...LONG];
    let isShown = true;
    void open({ isShown: () => isShown });
    await jest.advanceTimersByTimeAsync(5000);
    isShown = false;
    void open();
    await jest.advanceTimersByTimeAsync(5000);
    arrive();
    await jest.advanceTimersByTimeAsync(1000);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
    const lists = asked.filter((address) => /suppliers|expenses|sales$|items$/.test(address));
    expect(lists).toHaveLength(new Set(lists).size);
  });

  test('a store that asks for too much at once opens, and the rest comes later', async () => {
    const { loadExpenses, loadStoreAssistants } = appDataLoader;
    const inDoubt = () => [loadExpenses, loadStoreAssistants].map(isInDoubt);
    const tooMany = { success: false, message: 'Too Many Attempts.' };
    answers = ['expenses', 'assistants'].map((list) => [`/store/12/${list}`, 429, tooMany]);
    expect(await open()).toEqual({ kind: 'over' });
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
    expect(inDoubt()).toEqual([true, true]);
    answers = [['/store/12/assistants', 200, { success: true, data: [{ assistantId: 3 }] }]];
    await jest.advanceTimersByTimeAsync(60_000);
    expect(inDoubt()).toEqual([false, false]);
    expect(store.getState().storeAssistants.assistants).toHaveLength(1);
  });

  test('without copies it waits for the answers', async () => {
    void openSlowly();
    await jest.advanceTimersByTimeAsync(60_000);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
    arrive();
    await jest.advanceTimersByTimeAsync(1000);
    expect(appState()).toBe(APP_LOGGED_IN_STATE_STORE_DASHBOARD);
  });

  test('nor does it open empty while it looks for the service after a lost answer', async () => {
    lostOnce = '/store/12/sales';
    coming = ['/auth/me'];
    const opening = open();
    await jest.advanceTimersByTimeAsync(9000);
    expect(await opening).toEqual({ kind: 'failed', savedCopyMissing: true });
  });

  test('nobody is taken into a store that they have turned away from', async () => {
    await open();
    await openSlowly({ isShown: () => false });
    expect(appState()).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
  });
});
