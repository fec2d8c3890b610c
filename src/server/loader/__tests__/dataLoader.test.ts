import { savedCopies } from '../../../offline/savedCopies';
import { waitingList } from '../../../offline/waitingList';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../../state/appStates';
import type { BusinessItem, Sale, SaleQueueRow, Store } from '../../../state/records';
import { setAppState } from '../../../state/slices/appSlice';
import { changeStockRows } from '../../../state/slices/businessItemsInventorySlice';
import {
  addBusinessItem,
  deleteBusinessItem,
  setBusinessItems,
  setStockLevels,
  updateBusinessItem,
} from '../../../state/slices/businessItemsSlice';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { setOffline, setOnline } from '../../../state/slices/offlineSlice';
import { setPurchases } from '../../../state/slices/purchaseSlice';
import { addSale } from '../../../state/slices/saleSlice';
import { store } from '../../../state/store';
import { appDataLoader, forgetShiftLoads } from '../useAppDataLoader';

jest.mock('../../accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));
jest.mock('../../../platform/plainStore', () => ({
  getPlainItem: async () => null,
  setPlainItem: async () => undefined,
  deletePlainItem: async () => undefined,
}));

const mockCache = new Map<string, unknown>();
const mockMeta = new Map<string, unknown>();
const mockRows: Partial<SaleQueueRow>[] = [];
jest.mock('../../../offline/offlineStore', () => ({
  offlineStore: async () => ({
    cacheGet: async (key: string) =>
      mockCache.has(key) ? { value: mockCache.get(key) } : undefined,
    cachePut: async (key: string, value: unknown) => mockCache.set(key, value),
    queueAll: async () => mockRows,
    queueGet: async () => undefined,
    metaGet: async (key: string) => mockMeta.get(key),
    metaPut: async (key: string, value: unknown) => mockMeta.set(key, value),
  }),
}));

/** What the service answers to each path; a function may wait, or do something meanwhile. */
let answers: Record<string, unknown>;
const asked: string[] = [];

const openStore = (storeId: number | null) =>
  store.dispatch(
    setActiveStore(
      storeId === null ? null : ({ storeId, storeName: 'S', storeCurrency: 'ZMW' } as Store),
    ),
  );
const state = () => store.getState();
const success = (data: unknown) => ({ success: true, data });

beforeEach(() => {
  answers = {};
  asked.length = 0;
  mockCache.clear();
  mockMeta.clear();
  mockRows.length = 0;
  savedCopies.setUser(5);
  store.dispatch(setOnline());
  openStore(12);
  for (const level of ['error', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
  global.fetch = (async (address: string) => {
    const path = address.replace(/^.*\/api\/v3/, '');
    asked.push(path);
    const answer = answers[path];
    if (answer === undefined) throw new Error('no network');
    const body = typeof answer === 'function' ? await answer() : answer;
    return { status: 200, text: async () => JSON.stringify(body) };
  }) as unknown as typeof fetch;
});
afterEach(() => jest.restoreAllMocks());

describe('one store never gets what another was answered', () => {
  it.each([
    ['/store/12/purchases', 'purchases', () => appDataLoader.loadPurchases(12)],
    ['/store/12/sales', 'sales', () => appDataLoader.loadSales(12)],
    ['/store/12/business-items', 'businessItems', () => appDataLoader.loadBusinessItems(12)],
  ] as const)('%s', async (path, name, load) => {
    const held = () => {
      const { purchases, sales, businessItems } = state();
      return [purchases.purchases, sales.sales, businessItems.businessItems];
    };
    const before = held();
    answers[path] = () => {
      openStore(40);
      return success({ [name]: [{ purchaseId: 1, saleId: 1, businessItemId: 1 }] });
    };
    await load();
    expect(held()).toEqual(before);
  });

  it('rights least of all', async () => {
    answers['/store/12/navigation?platform=mobile'] = () => {
      openStore(40);
      return success({ features: ['sale.create'] });
    };
    await appDataLoader.loadStoreNavigation(12);
    expect(state().storeNavigation.navigation).toBeNull();
  });

  it('but a loader called with no store open fills its slice', async () => {
    openStore(null);
    answers['/store/12/customers'] = success({ customers: [{ customerId: 1, customerName: 'A' }] });
    await appDataLoader.loadCustomers(12);
    expect(state().customers.customers).toHaveLength(1);
  });
});

it("never shows one user's invitations to the next", async () => {
  answers['/stores/invitations'] = () => {
    savedCopies.setUser(9);
    return success([{ storePersonnelRequestId: 1 }]);
  };
  await appDataLoader.loadMyStoreAssistantInvitations();
  expect(state().storeAssistants.myStoreAssistantInvitations).toEqual([]);
});

describe('answers that are not what they should be', () => {
  it('leave a slice as it is when they lack the payload, and fail without any data', async () => {
    store.dispatch(setPurchases([]));
    const before = state().purchases.purchases;
    answers['/store/12/purchases'] = success({});
    await appDataLoader.loadPurchases(12);
    expect(state().purchases.purchases).toBe(before);
    answers['/store/12/purchases'] = { success: false, message: 'No.' };
    await expect(appDataLoader.loadPurchases(12)).rejects.toThrow('Failed to load purchases');
  });

  it('give an empty list where the data itself is the list', async () => {
    answers['/store/12/assistants'] = { success: false, message: 'No.' };
    await appDataLoader.loadStoreAssistants(12);
    expect(state().storeAssistants.assistants).toEqual([]);
  });

  it.each([{ '1': { expenseId: 1 } }, 'none', [null], [1]])(
    'are no expenses: %j',
    async (expenses) => {
      answers['/store/12/expenses'] = success({ expenses: [{ expenseId: 1 }] });
      await appDataLoader.loadExpenses(12);
      answers['/store/12/expenses'] = success({ expenses });
      await expect(appDataLoader.loadExpenses(12)).rejects.toThrow('Failed to load expenses');
      expect(state().expenses.expenses).toEqual([{ expenseId: 1 }]);
    },
  );

  it('are mended where a name of digits comes as a number', async () => {
    answers['/store/12/sales'] = success({ sales: [{ customer: { customerName: 977123 } }] });
    await appDataLoader.loadSales(12);
    expect(state().sales.sales[0]?.customer?.customerName).toBe('977123');
  });

  it('leave the good copy on the phone, and a bad copy there is none', async () => {
    const good = [{ storeId: 12, storeName: 'S' }];
    mockCache.set('u5:stores', good);
    answers['/stores/mine'] = success({ stores: { '1': good[0] } });
    await appDataLoader.loadUserStores();
    expect(state().deriziZudire.stores).toEqual(good);
    expect(mockCache.get('u5:stores')).toBe(good);

    mockCache.set('u5:stores', { '1': good[0] });
    store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
    await expect(appDataLoader.loadUserStores()).rejects.toThrow('Failed to fetch user stores');
    expect(state().deriziZudire.stores).toEqual(good);
  });

  it('fall back on the saved copy, which they do not replace', async () => {
    const saved = [{ customerId: 1, customerName: 'Saved' }];
    mockCache.set('u5:store:12:customers', saved);
    answers['/store/12/customers'] = { success: false, data: { customers: [] } };
    await appDataLoader.loadCustomers(12);
    expect(state().customers.customers).toEqual(saved);
    expect(mockCache.get('u5:store:12:customers')).toBe(saved);
  });
});

it('reads the stores from the phone while offline, without a request', async () => {
  store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
  await expect(appDataLoader.loadUserStores()).rejects.toThrow('Failed to fetch user stores');
  mockCache.set('u5:stores', [{ storeId: 12, storeName: 'S' }]);
  await appDataLoader.loadUserStores();
  expect(state().deriziZudire.stores).toHaveLength(1);
  expect(asked).toEqual([]);
});

describe('stock', () => {
  const waiting = {
    storeId: 12,
    status: 'waiting',
    body: { saleItems: [{ businessItemId: 1, itemQuantity: 3 }] },
  } as unknown as SaleQueueRow;
  const items = [{ businessItemId: 1, businessItemName: 'Rice', stockLevel: 10 }];

  it('is shown less the unsent sales, and saved as the service sent it', async () => {
    mockRows.push(waiting);
    answers['/store/12/business-items'] = success({ businessItems: items });
    await appDataLoader.loadBusinessItems(12);
    expect(state().businessItems.businessItems[0]?.stockLevel).toBe('7');
    expect(mockCache.get('u5:store:12:businessItems')).toEqual(items);
  });

  it('of a saved copy in the old form fills the rows and leaves the items alone', async () => {
    store.dispatch(setBusinessItems([{ ...items[0], businessItemSellingPrice: 1 } as never]));
    mockCache.set('u5:store:12:inventory', [{ businessItemId: 1, stockLevel: 2 }]);
    await appDataLoader.loadBusinessItemsInventory(12);
    expect(state().businessItemsInventory.businessItemsInventory).toHaveLength(1);
    expect(state().businessItemsInventory.stockTotals).toBeNull();
    expect(state().businessItems.businessItems[0]?.stockLevel).toBe(10);
    answers['/store/12/inventory'] = success({
      productsInventory: [{ businessItemId: 1, stockLevel: 2 }],
    });
    await appDataLoader.loadBusinessItemsInventory(12);
    expect(state().businessItems.businessItems[0]?.stockLevel).toBe('2');
  });

  it('keeps what has been changed, whatever reload fails or answers from before', async () => {
    const item = (businessItemId: number, price: string, stockLevel = '5') =>
      ({ businessItemId, businessItemSellingPrice: price, stockLevel }) as BusinessItem;
    const shown = () => state().businessItems.businessItems;
    const before = [item(1, '10'), item(2, '20')];
    const now = [item(3, '30'), item(1, '12', '9')];
    answers['/store/12/business-items'] = success({ businessItems: before });
    answers['/store/12/inventory'] = success({ productsInventory: before });
    await appDataLoader.loadBusinessItems(12);
    await appDataLoader.loadBusinessItemsInventory(12);

    answers['/store/12/business-items'] = async () => {
      await appDataLoader.itemsChanged(12, [
        updateBusinessItem(item(1, '12')),
        deleteBusinessItem(item(2, '20')),
        addBusinessItem(item(3, '30')),
        setStockLevels([item(1, '', '9')]),
        changeStockRows([{ businessItemId: 1, stockLevel: '9' }]),
      ]);
      return success({ businessItems: before });
    };
    await appDataLoader.loadBusinessItems(12);
    expect(shown()).toEqual(now);

    answers = {};
    await appDataLoader.loadBusinessItems(12);
    await appDataLoader.loadBusinessItemsInventory(12);
    expect(shown()).toEqual(now);
    expect(state().businessItemsInventory.businessItemsInventory).toEqual([item(1, '10', '9')]);
  });

  /** What other lists have missed so far may be asked for as well. */
  const stockAsked = () => asked.filter((path) => /business-items|inventory/.test(path));

  it('reloads only inside the open store', async () => {
    await appDataLoader.refreshStock(12);
    expect(stockAsked()).toEqual([]);
    store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
    await appDataLoader.refreshStock(12);
    expect(stockAsked()).toEqual(['/store/12/business-items', '/store/12/inventory']);
  });

  it('asks the service as soon as it can, when a change of stock took the app offline', async () => {
    store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
    store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
    await appDataLoader.refreshStock(12);
    await appDataLoader.refreshStock(12);
    expect(stockAsked()).toEqual([]);
    store.dispatch(setOnline());
    await new Promise((passed) => setTimeout(passed));
    expect(stockAsked()).toEqual(['/store/12/business-items', '/store/12/inventory']);
  });
});

it('tells of a cancelled sale that went through, once', async () => {
  const sale = { saleId: 7, saleClientId: 'abc', saleItems: [{ itemTotal: 5 }] };
  await waitingList.rememberCancelled('ABC').catch(() => undefined);
  answers['/store/12/sales'] = success({ sales: [sale] });
  await appDataLoader.loadSales(12);
  await appDataLoader.loadSales(12);
  expect(state().offline.notices).toEqual([expect.stringContaining('ZMW 5.00, sale #00007')]);
});

describe('the current shift', () => {
  const shift = { shiftId: 1, shiftStatus: 'open', userId: 5 };

  it('is kept, and read back offline', async () => {
    answers['/store/12/shifts/current'] = success({ shift, mustOpenShift: true });
    expect(await appDataLoader.loadCurrentShift(12)).toEqual({ shift, mustOpenShift: true });
    store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
    expect(await appDataLoader.loadCurrentShift(12)).toBeNull();
    expect(state().shifts).toMatchObject({ currentShift: shift, currentShiftFromDevice: true });
  });

  it('of an earlier visit to the same store is dropped', async () => {
    const before = state().shifts;
    answers['/store/12/shifts/current'] = () => {
      forgetShiftLoads();
      return success({ shift: null, mustOpenShift: false });
    };
    expect(await appDataLoader.loadCurrentShift(12)).toBeNull();
    expect(state().shifts).toBe(before);
  });
});

it('keeps five recently opened stores, the newest first', async () => {
  for (const storeId of [1, 2, 3, 4, 5, 6, 3]) {
    await appDataLoader.recordRecentlyOpenedStore({ storeId, storeName: 'S' });
  }
  expect(state().recentlyOpenedStores.stores.map(({ storeId }) => storeId)).toEqual([
    3, 6, 5, 4, 2,
  ]);
});

it('recently opened stores that are read during a sign-out are not shown', async () => {
  const before = state().recentlyOpenedStores.stores;
  const recording = appDataLoader.recordRecentlyOpenedStore({ storeId: 77, storeName: 'S' });
  savedCopies.setUser(null);
  await recording;
  expect(state().recentlyOpenedStores.stores).toBe(before);
});

test('a sale made since the saved copy stays on the list when the copy has to serve', async () => {
  answers['/store/12/sales'] = success({ sales: [{ saleId: 1, storeId: 12 }] });
  await appDataLoader.loadSales(12);
  store.dispatch(addSale({ saleId: 2, storeId: '12' } as Sale));
  answers = {};
  await appDataLoader.loadSales(12);
  expect(state().sales.sales.map(({ saleId }) => saleId)).toEqual([2, 1]);
});
