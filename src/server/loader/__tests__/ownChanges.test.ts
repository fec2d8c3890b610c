/*
 * Runs the loaders and slices against a fetch whose answers the tests release by hand, to check
 * that the user's own changes survive a list that is still on its way. A test starts a loader,
 * waits with settled() until its request stands in requests, changes the Redux store, and only
 * then answers or fails that request by its place. The tests share the requests, the cache in
 * memory and the store; before each of them the first two are emptied, and user 5 is put online in
 * store 12.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { UnknownAction } from '@reduxjs/toolkit';
import { savedCopies } from '../../../offline/savedCopies';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../../state/appStates';
import type { Customer, Expense, Store } from '../../../state/records';
import { resetsForLeavingStore } from '../../../state/resets';
import { addChat, deleteChat } from '../../../state/slices/aiChatSlice';
import { setAppState } from '../../../state/slices/appSlice';
import { removeCustomer, saveCustomer, updateCustomer } from '../../../state/slices/customersSlice';
import {
  addStore,
  archiveStore,
  setActiveStore,
  updateStore,
} from '../../../state/slices/deriziZudireSlice';
import { deleteExpense, saveExpense } from '../../../state/slices/expensesSlice';
import { setOffline, setOnline } from '../../../state/slices/offlineSlice';
import { addPurchase, updatePurchase } from '../../../state/slices/purchaseSlice';
import { addPurchasesReturn } from '../../../state/slices/purchasesReturnsSlice';
import { addSale } from '../../../state/slices/saleSlice';
import { addSalesReturn } from '../../../state/slices/salesReturnsSlice';
import { upsertShift } from '../../../state/slices/shiftsSlice';
import {
  addAssistantInvitation,
  removeMyStoreAssistantInvitation,
  removeStoreAssistant,
  removeStoreAssistantInvitation,
  updateAssistant,
} from '../../../state/slices/storeAssistantsSlice';
import { saveSupplier } from '../../../state/slices/suppliersSlice';
import { type RootState, store } from '../../../state/store';
import { isInDoubt, readInDoubt } from '../keeper';
import { appDataLoader } from '../useAppDataLoader';

jest.mock('../../accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));

/**
 * Jest lifts jest.mock above this line and lets its factory refer only to outside variables whose
 * names begin with mock. The Map is touched only inside the functions, which run after it has been
 * made.
 */
const mockCache = new Map<string, unknown>();
jest.mock('../../../offline/offlineStore', () => ({
  offlineStore: async () => ({
    // A hit is wrapped in an object and a miss is undefined, so a saved empty list differs from no
    // copy at all.
    cacheGet: async (key: string) =>
      mockCache.has(key) ? { value: mockCache.get(key) } : undefined,
    cachePut: (key: string, value: unknown) => mockCache.set(key, value),
    queueAll: async () => [],
    metaGet: async () => undefined,
    metaPut: async () => undefined,
  }),
}));

/** Requests in the order they were sent; each is answered, or fails, when the test says so. */
let requests: { answer: (data: unknown) => void; fail: () => void }[] = [];
/**
 * A place without a request gives functions that do nothing: a test that answers too early does
 * not throw here, but waits in vain or fails at its expectation.
 */
const request = (place: number) => requests[place] ?? { answer: () => {}, fail: () => {} };
const state = () => store.getState();
const open = (storeId: number) => store.dispatch(setActiveStore({ storeId } as Store));
/**
 * A timer runs after the promise callbacks that are already queued and those they queue in turn.
 * Tests wait for it after starting a loader, so that fetch has been called before request() is
 * used.
 */
const settled = () => new Promise((passed) => setTimeout(passed));

beforeEach(() => {
  requests = [];
  mockCache.clear();
  savedCopies.setUser(5);
  store.dispatch(setOnline());
  open(12);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  global.fetch = (() =>
    new Promise((resolve, reject) => {
      requests.push({
        answer: (data) =>
          resolve({ status: 200, text: async () => JSON.stringify({ success: true, data }) }),
        fail: () => reject(new Error('no network')),
      });
    })) as unknown as typeof fetch;
});
afterEach(() => jest.restoreAllMocks());

type Row = Record<string, unknown>;
/**
 * One case of the table test. A missing action lowers what is expected: without change record 1
 * stays '1 old', without remove '2 old' stays, and without add there is no record 3.
 */
interface OwnList {
  load: keyof typeof appDataLoader;
  /** What the answer holds its records under; without it they are the answer. */
  under?: string;
  id: string;
  rows: (state: RootState) => readonly object[];
  /**
   * A parameter of type never lets creators for different records share one table; in return each
   * call has to cast its argument.
   */
  add?: (row: never) => UnknownAction;
  change?: (row: never) => UnknownAction;
  remove?: (row: never) => UnknownAction;
}

/** Every list that the user's own work changes. */
const LISTS: OwnList[] = [
  {
    load: 'loadUserStores',
    under: 'stores',
    id: 'storeId',
    // Archiving takes the place of removal for stores, so an archived one counts as gone here even
    // if its record stays in the slice.
    rows: (s) => s.deriziZudire.stores.filter(({ storeStatus }) => storeStatus !== 'archived'),
    add: addStore,
    change: updateStore,
    remove: archiveStore,
  },
  { load: 'loadSales', under: 'sales', id: 'saleId', rows: (s) => s.sales.sales, add: addSale },
  {
    load: 'loadSalesReturns',
    under: 'salesReturns',
    id: 'salesReturnId',
    rows: (s) => s.salesReturns.salesReturns,
    add: addSalesReturn,
  },
  {
    load: 'loadCustomers',
    under: 'customers',
    id: 'customerId',
    rows: (s) => s.customers.customers,
    add: saveCustomer,
    change: updateCustomer,
    remove: removeCustomer,
  },
  {
    load: 'loadPurchases',
    under: 'purchases',
    id: 'purchaseId',
    rows: (s) => s.purchases.purchases,
    add: addPurchase,
    change: updatePurchase,
  },
  {
    load: 'loadPurchasesReturns',
    under: 'purchasesReturns',
    id: 'purchasesReturnId',
    rows: (s) => s.purchasesReturnsSlice.purchasesReturns,
    add: addPurchasesReturn,
  },
  {
    load: 'loadSuppliers',
    under: 'suppliers',
    id: 'supplierId',
    rows: (s) => s.suppliersSlice.suppliers,
    add: saveSupplier,
    change: saveSupplier,
  },
  {
    load: 'loadExpenses',
    under: 'expenses',
    id: 'expenseId',
    rows: (s) => s.expenses.expenses,
    add: saveExpense,
    change: saveExpense,
    remove: deleteExpense,
  },
  {
    load: 'loadChats',
    under: 'chats',
    id: 'aiChatId',
    rows: (s) => s.aiChats.chats,
    add: addChat,
    // deleteChat takes the bare id, so it is unpacked from the row. The test that compares action
    // types calls this with an empty object and reads the type of the action it returns.
    remove: ({ aiChatId }: { aiChatId: number }) => deleteChat(aiChatId),
  },
  {
    load: 'loadStoreAssistants',
    id: 'storePersonnelId',
    rows: (s) => s.storeAssistants.assistants,
    change: updateAssistant,
    remove: removeStoreAssistant,
  },
  {
    load: 'loadPendingStoreAssistants',
    id: 'storePersonnelRequestId',
    rows: (s) => s.storeAssistants.assistantInvitations,
    add: addAssistantInvitation,
    remove: removeStoreAssistantInvitation,
  },
  {
    load: 'loadMyStoreAssistantInvitations',
    id: 'storePersonnelRequestId',
    rows: (s) => s.storeAssistants.myStoreAssistantInvitations,
    remove: removeMyStoreAssistantInvitation,
  },
  {
    load: 'loadShifts',
    under: 'shifts',
    id: 'shiftId',
    rows: (s) => s.shifts.shifts,
    add: upsertShift,
    change: upsertShift,
  },
];

/**
 * Makes '1 new' of a row with id 1 and note 'new'. Sorting and leaving out other fields make the
 * comparison blind to the order of the list.
 */
const names = (rows: readonly object[], id: string) =>
  (rows as readonly Row[]).map((row) => `${row[id]} ${row.note}`).sort();

test.each(LISTS)('$load keeps what was done while it was on its way', async (list) => {
  const { load, under, id, rows, add, change, remove } = list;
  // Records 1 and 2 are in the late answer. Record 3 is not, so it can only come from the add
  // action.
  const [kept, removed, added] = [1, 2, 3].map((number) => ({ [id]: number, note: 'old' }));
  const older = [kept, removed];
  const answered = under ? { [under]: older } : older;
  const loading = (appDataLoader[load] as (storeId: number) => Promise<unknown>)(12);
  await settled();

  // For customers, with all three actions, the answer still says '1 old' and '2 old', but the list
  // must be '1 new' and '3 old'. For sales, with add alone, it must be all three as 'old'. The
  // entries are pushed in the order of their ids, because names() sorts and toEqual compares by
  // place.
  const expected = [change ? '1 new' : '1 old'];
  if (change) store.dispatch(change({ ...kept, note: 'new' } as never));
  if (remove) store.dispatch(remove(removed as never));
  else expected.push('2 old');
  if (add) store.dispatch(add(added as never));
  if (add) expected.push('3 old');
  // The answer has to come after the changes: given earlier, they would simply act on the loaded
  // list and the test would prove nothing.
  request(0).answer(answered);
  await loading;
  expect(names(rows(state()), id)).toEqual(expected);
});

/** What changes records otherwise than in a list that a loader of its own fills. */
const ELSEWHERE = [
  // Items and stock are shown less the unsent sales, and keep their changes by themselves.
  /^businessItems(Inventory)?\//,
  // What the user is putting together now.
  /^(drafts|new(Sale|SalesReturn|Purchase|PurchasesReturn))\//,
  /^aiChats\/addMessageToActiveChat$/,
  /^integrations\/replaceIntegrationFailure$/,
  /^offline\/addNotices$/,
  // The log is read page by page, and only the service writes in it.
  /^zra\/appendSyncLog$/,
];

test('every change to a list is tried above', () => {
  const folder = join(__dirname, '../../../state/slices');
  // The folder is read at run time, so the creators of a new slice are checked without being named
  // here.
  const creators = readdirSync(folder).flatMap((file) =>
    Object.values(require(join(folder, file))),
  );
  // Creators made by Redux Toolkit carry their type on the function. Exports without one become an
  // empty string, which the pattern then drops.
  const changes = creators
    .map((creator) => (creator as { type?: string }).type ?? '')
    .filter((type) =>
      /\/(add|append|archive|change|delete|remove|replace|save|update|upsert)/.test(type),
    )
    .filter((type) => !ELSEWHERE.some((place) => place.test(type)));
  const tried = LISTS.flatMap((list) => [list.add, list.change, list.remove]);
  // Had the folder or the pattern matched nothing, the loop below would pass without checking
  // anything, so a least number is asked for first.
  expect(changes.length).toBeGreaterThan(10);
  // Each creator is called with an empty record merely to learn its type; actions missing from the
  // table give undefined, which matches no type.
  for (const type of changes)
    expect(tried.map((creator) => creator?.({} as never).type)).toContain(type);
});

test('the answer to an earlier question never replaces that to a later one, not on the phone either', async () => {
  const first = appDataLoader.loadCustomers(12);
  const second = appDataLoader.loadCustomers(12);
  await settled();
  // The later question is answered first, with 58.00. When 29.00 arrives for the earlier one, it
  // must change neither the list nor the saved copy.
  request(1).answer({ customers: [{ customerId: 1, owes: '58.00' }] });
  await second;
  request(0).answer({ customers: [{ customerId: 1, owes: '29.00' }] });
  await first;
  expect(state().customers.customers).toEqual([{ customerId: 1, owes: '58.00' }]);
  expect(mockCache.get('u5:store:12:customers')).toEqual(state().customers.customers);
});

test('a list that may lack what was done says so at once, and until it has been read', async () => {
  const { loadExpenses, loadSuppliers } = appDataLoader;
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  const unread = () => [loadExpenses, loadSuppliers].map(isInDoubt);
  // The expenses must be in doubt as soon as this call returns, since the next line checks it
  // without waiting. The suppliers are loaded without readInDoubt and so must not be.
  const looking = readInDoubt(() => loadExpenses(12).catch(() => {}));
  expect(unread()).toEqual([true, false]);
  const refreshing = loadSuppliers(12).catch(() => {});
  await settled();
  store.dispatch(setOffline('2026-01-01T08:00:00Z'));
  request(0).fail();
  request(1).fail();
  await Promise.all([looking, refreshing]);
  // Nothing was sent that the suppliers could lack.
  expect(unread()).toEqual([true, false]);

  await settled();
  // Places 0 and 1 were the two lists, so this is the first request after they failed. It fails
  // too, and the lists are answered only after setOnline, from place 3 on.
  const whetherItIsReached = request(2);
  whetherItIsReached.fail();
  await settled();
  store.dispatch(setOnline());
  await settled();
  // The answer holds both keys, so it suits whichever of the two lists a request asked for.
  for (const { answer } of requests.slice(3)) answer({ expenses: [], suppliers: [] });
  await settled();
  expect(unread()).toEqual([false, false]);
});

test('a change in another store, or by another user, is not carried over', async () => {
  const loading = appDataLoader.loadExpenses(12);
  await settled();
  // Store 12 is open both when the question is asked and when it is answered, so comparing just
  // those two moments would not tell that expense 9 was saved while store 40 was open.
  open(40);
  store.dispatch(saveExpense({ expenseId: 9 } as Expense));
  open(12);
  request(0).answer({ expenses: [{ expenseId: 1 }] });
  await loading;
  expect(state().expenses.expenses).toEqual([{ expenseId: 1 }]);
});

describe("the phone's copy of the customers", () => {
  const copy = () => mockCache.get('u5:store:12:customers');
  const customer = (customerId: number, owes: string) => ({ customerId, owes }) as Customer;
  // Customers 0 to 49, each owing 5.00, so that customer 7 with 0.00 stands out once the debt is
  // paid.
  const fifty = Array.from({ length: 50 }, (_, place) => customer(place, '5.00'));

  async function load() {
    const loading = appDataLoader.loadCustomers(12);
    await settled();
    request(0).answer({ customers: fifty });
    await loading;
  }

  test('hears of a paid debt, so that neither a failed reload nor an offline start brings it back', async () => {
    await load();
    store.dispatch(updateCustomer(customer(7, '0.00')));
    await settled();
    const paid = expect.arrayContaining([customer(7, '0.00')]);
    expect(copy()).toEqual(paid);

    // The second load is awaited without a catch, so its failed request must not reject it, and
    // the list must still show 0.00 for customer 7.
    const reloading = appDataLoader.loadCustomers(12);
    await settled();
    request(1).fail();
    await reloading;
    expect(state().customers.customers).toEqual(paid);
  });

  test('is never replaced by the part that comes after its store was left', async () => {
    await load();
    // After leaving, the copy must still hold the 50 loaded customers. One taken from a list begun
    // anew would hold only 51 and 52.
    for (const reset of resetsForLeavingStore) store.dispatch(reset());
    for (const id of [51, 52]) store.dispatch(saveCustomer(customer(id, '1.00')));
    await settled();
    expect(copy()).toHaveLength(50);
  });
});
