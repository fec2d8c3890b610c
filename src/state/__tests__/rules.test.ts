/*
 * Checks the pure rules that read loosely typed service data: comparing ids, reading saved stock
 * levels and dashboards, ordering providers and counting low stock. Each takes values that may be
 * missing, or text in place of numbers, and must give a usable result without throwing.
 */
import { sameAsNumbers, sameAsTexts, sameExactly, sameLoosely } from '../ids';
import type { MobileMoneyProvider } from '../records';
import {
  activeProviders,
  needsRestocking,
  readSavedStockLevels,
  readStoreDashboard,
  stockCounts,
} from '../rules';

// The four ways part where types or leading zeros differ: 12 and '012' are the same number but not
// the same text. Missing or empty ids match in no way, not even undefined with undefined, so two
// records without an id are never taken for one.
test.each([
  // a, b, as numbers, as texts, loosely, exactly
  [12, 12, true, true, true, true],
  [12, '12', true, true, true, false],
  [12, '012', true, false, true, false],
  ['12', '012', true, false, false, false],
  ['OFF-1A', 'OFF-1A', false, true, true, true],
  [0, '', false, false, false, false],
  [undefined, undefined, false, false, false, false],
])('ids %p and %p', (a, b, ...expected) => {
  // The order must follow the columns of the table, as the results are compared by position.
  const ways = [sameAsNumbers, sameAsTexts, sameLoosely, sameExactly];
  expect(ways.map((same) => same(a, b))).toEqual(expected);
});

// A bare list is taken as the inventory without totals. Totals count only as a whole: a null cost
// is kept, but a cost left out or a value that can't be read drops both.
test.each([
  [[{ businessItemId: 1 }], { productsInventory: [{ businessItemId: 1 }], stockTotals: null }],
  [null, { productsInventory: [], stockTotals: null }],
  [
    { productsInventory: 'x', stockTotals: { stockValue: '12.5', stockCost: null } },
    { productsInventory: [], stockTotals: { stockValue: 12.5, stockCost: null } },
  ],
  [{ stockTotals: { stockValue: 12.5 } }, { productsInventory: [], stockTotals: null }],
  [
    { stockTotals: { stockValue: 'x', stockCost: 1 } },
    { productsInventory: [], stockTotals: null },
  ],
])('saved stock levels %j', (saved, expected) => {
  expect(readSavedStockLevels(saved)).toEqual(expected);
});

test('providers in use come in their order', () => {
  const provider = (providerName: string, rest: Partial<MobileMoneyProvider> = {}) => ({
    mobileMoneyProviderId: 1,
    providerName,
    ...rest,
  });
  // Sort orders compare as numbers, so 9 comes before '10', which as texts would be the other way
  // round. A provider without a status counts as in use, and one without an order comes first.
  const providers = [
    provider('C', { providerSortOrder: '10' }),
    provider('B', { providerSortOrder: 9, providerStatus: 'active' }),
    provider('gone', { providerStatus: 'inactive' }),
    provider('unreadable', { providerSortOrder: 'x' }),
    provider('A'),
  ];
  expect(activeProviders(providers).map(({ providerName }) => providerName)).toEqual([
    'A',
    'B',
    'unreadable',
    'C',
  ]);
  expect(activeProviders(null)).toEqual([]);
});

test('a dashboard is read whatever the service left out or wrote as text', () => {
  expect(readStoreDashboard('none')).toBeNull();
  // Text such as '12.50' becomes a number, while a blank or '1,200' becomes null and not a wrong
  // figure. Rows that aren't records are dropped from the lists, and fields left out of the others
  // are filled in.
  const dashboard = readStoreDashboard({
    stats: { profit: { value: '12.50', previous: ' ' }, lowStock: { value: '1,200' } },
    salesOverview: { monthly: [null, 5, { amount: '300' }] },
    recentSales: [{ total: 7, status: null }],
    generatedAt: 0,
  });
  expect(dashboard?.stats.profit).toEqual({ value: 12.5, previous: null });
  expect(dashboard?.stats.lowStock.value).toBeNull();
  expect(dashboard?.salesOverview).toEqual({
    monthly: [{ label: '', ym: '', amount: 300 }],
    daily30: [],
  });
  expect(dashboard?.recentSales[0]).toMatchObject({ saleId: 0, status: '', total: 7 });
  expect(dashboard?.generatedAt).toBeNull();
});

// A level equal to the warning is already low. Low and out exclude each other, so -2 is only out,
// yet it still needs restocking; 0 without a warning quantity doesn't. An unreadable level is
// unknown and not 0, so it counts as neither.
test.each([
  // level, warning quantity, low, out, needs restocking
  [5, '5', true, false, true],
  ['5.5', 5, false, false, false],
  [0, null, false, true, false],
  ['-2', 5, false, true, true],
  [1, 0, false, false, false],
  ['', 5, false, false, false],
  ['some', 5, false, false, false],
])('stock %p with a warning at %p', (stockLevel, warning, low, out, restock) => {
  const row = { stockLevel, businessItemStockLevelWarningQty: warning };
  expect(stockCounts([row])).toEqual({
    total: 1,
    lowStock: Number(low),
    outOfStock: Number(out),
  });
  expect(needsRestocking(row)).toBe(restock);
  // Without stock tracking the item still counts in the total, but its level of whatever size
  // raises no alarm.
  const uncounted = { ...row, businessItemStockTrackingEnabled: 0 };
  expect(stockCounts([uncounted])).toEqual({ total: 1, lowStock: 0, outOfStock: 0 });
  expect(needsRestocking(uncounted)).toBe(false);
});
