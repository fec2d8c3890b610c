/*
 * Checks the rules behind the dashboard's home figures without drawing any screen: how amounts and
 * changes are worded, how charts and bars are scaled, and how rows from the service are cleaned
 * up. Most tests feed a small list of awkward values (null, blank, negative, text in place of
 * numbers) through one function and compare all results at once. The tests are independent of each
 * other, sharing just one dashboard record that none of them changes. Where a test needs other
 * data it spreads that record into a new one.
 */
import type { StoreDashboardSummary } from '../../state/records';
import { readStoreDashboard } from '../../state/rules';
import { plainQuantity } from '../../ui/text/amounts';
import {
  countDelta,
  dashboardFor,
  dashboardMoney,
  deltaChip,
  formatStatAmount,
  lowStockFigure,
  pctDelta,
  salesAmountText,
} from '../home/figures';
import { initialsOf, restockText, soldText } from '../home/items/itemTexts';
import { chartLayout, chartSeries, niceMax, shortAmount, storeBarWidth } from '../home/sales/chart';
import { madeAmountText, readMadeToday } from '../home/sales/madeToday';
import {
  sectionBarWidth,
  sectionMoney,
  sectionRowLabel,
  sectionSalesRows,
} from '../home/sales/sectionSales';

/**
 * Read from an empty answer, so it stands for a service that sent no figures at all.
 */
const dashboard = readStoreDashboard({}) as StoreDashboardSummary;

test('each place writes money in its own way', () => {
  // Without a third argument amounts are rounded to whole units, so 12.5 gives 13. The -0.4 must
  // lose its sign on the way to 0, and null or blank text counts as zero.
  expect([12.5, -0.4, null, ' '].map((value) => dashboardMoney(value, 'ZMW'))).toEqual([
    'ZMW 13',
    'ZMW 0',
    'ZMW 0',
    'ZMW 0',
  ]);
  // With decimals asked for, the minus is the typographic sign, unlike the plain hyphen that
  // sectionMoney writes below. The two are different characters, so copying one over the other
  // breaks a test.
  expect(dashboardMoney('-1500.5', 'ZMW', 2)).toBe('ZMW −1,500.50');
  expect([-1234.5, -0.004, '', null].map((value) => sectionMoney(value, 'ZMW'))).toEqual([
    'ZMW -1,234.50',
    'ZMW 0.00',
    '—',
    '—',
  ]);
  // A missing value and a null differ here: undefined and unreadable text give a dash, null gives
  // 0.
  expect([undefined, null, '2.456', 'x'].map(formatStatAmount)).toEqual(['—', '0', '2.46', '—']);
  expect(['', 1500, undefined].map((value) => salesAmountText(value, 'ZMW'))).toEqual([
    '—',
    'ZMW 1,500',
    '—',
  ]);
  expect([12.345, '2.50', null].map(plainQuantity)).toEqual(['12.35', '2.5', '0']);
});

test.each([
  [12.5, 'pct', '13%', true, true],
  [0, 'pct', '0%', false, true],
  [-3, 'countInverse', '3', false, true],
  [0, 'countInverse', '0', false, false],
] as const)('a change of %p as %s', (delta, kind, label, up, good) => {
  // For countInverse a fall is the good direction: -3 gives the label 3 without a sign, up false
  // and good true. No change is good for pct but not for countInverse.
  expect(deltaChip(delta, kind)).toEqual({ label, up, good });
});

test('figures compare with the earlier ones where there are any', () => {
  // (30 - 40) / 40 is -25%. With an earlier value of 0 there is nothing to divide by, so any
  // growth reads as 100.
  expect(pctDelta({ value: 30, previous: 40 })).toBe(-25);
  expect(pctDelta({ value: 50, previous: 0 })).toBe(100);
  expect(pctDelta({ value: 0, previous: null })).toBe(0);
  expect(countDelta({ value: 3, previous: null })).toBeNull();
  // The empty dashboard brings no count of its own, so the 4 passed in is used and fromApi tells
  // that it was.
  expect(lowStockFigure(dashboard, 4)).toEqual({ value: 4, fromApi: false });
});

test('a dashboard of another store is not shown', () => {
  const kept = { storeId: 5, dashboard };
  // Ids match across number and text, 5 against '5', and toBe demands the very same object back,
  // not a copy.
  expect(dashboardFor(kept, '5')).toBe(dashboard);
  expect([dashboardFor(kept, 6), dashboardFor(kept, 0), dashboardFor(null, 5)]).toEqual([
    null,
    null,
    null,
  ]);
});

test('the chart has a round scale, and a bar for every amount above 0', () => {
  // The top of the scale is the next round step that is not below the amount: 240 fits under 250,
  // 260 needs 500, and 100 stays 100. Zero gives 1, so heights are never divided by 0.
  expect([7, 12, 240, 260, 100, 0].map(niceMax)).toEqual([10, 20, 250, 500, 100, 1]);
  expect([150_000_000, 1250, 5000, 0.25].map(shortAmount)).toEqual(['150M', '1.3k', '5k', '0.25']);

  // Twelve amounts, of which 4000 is the largest, so the scale ends at 5000. The first bar takes
  // 4000 / 5000 of the plot height: 0.8 × 186 = 148.8.
  const amounts = [4000, 0, -5, 1, ...Array.from({ length: 8 }, () => 100)];
  const points = amounts.map((amount) => ({ label: 'Jan', amount }));
  const { bars, gridLines, plotBottom } = chartLayout(points, 300, 220, '12M');
  expect(plotBottom).toBe(196);
  expect(bars[0]).toMatchObject({ x: 42.625, width: 15.75, height: 148.8, current: false });
  // Zero and negative amounts have no height. An amount of 1 would be a tiny fraction of a pixel
  // high and is raised to 2 so that it can be seen.
  expect(bars.slice(1, 4).map(({ height }) => height)).toEqual([0, 0, 2]);
  expect(bars.at(-1)?.current).toBe(true);
  expect(gridLines.map(({ label }) => label)).toEqual(['0', '1.3k', '2.5k', '3.8k', '5k']);

  const days = Array.from({ length: 30 }, () => ({ label: '1', amount: 1 }));
  // Thirty labels would not fit side by side, so every fifth day gets one. Returning an empty
  // array from flatMap drops the days without a label.
  const labelled = chartLayout(days, 300, 220, '30D').bars.flatMap(({ showLabel }, day) =>
    showLabel ? day : [],
  );
  expect(labelled).toEqual([0, 5, 10, 15, 20, 25]);
});

test('"YTD" leaves out the months of last year', () => {
  // The year is told by ym, since a label such as Dec carries none.
  const monthly = [
    { label: 'Dec', ym: '2025-12', amount: 1 },
    { label: 'Jan', ym: '2026-01', amount: 2 },
  ];
  const withMonths = { ...dashboard, salesOverview: { monthly, daily30: [] } };
  expect(chartSeries(withMonths, 'YTD', 2026)).toEqual([monthly[1]]);
  expect(chartSeries(withMonths, '12M', 2026)).toEqual(monthly);
});

test('bars of stores always show, those of sections only when they took something', () => {
  const rows = [0, 200].map((amount, storeId) => ({ storeId, storeName: '', amount }));
  // Widths are percentages of the largest store, 50 / 200 = 25, with 4 as the least even for a
  // store that sold nothing.
  expect([0, 50, 200].map((amount) => storeBarWidth(amount, rows))).toEqual([4, 25, 100]);
  // The least width of 4 applies here only above zero: 1 of 100 is raised to 4, while 0 and -1
  // stay at 0.
  expect([-1, 0, 1, 50].map((value) => sectionBarWidth(value, 100))).toEqual([0, 0, 4, 50]);
});

test('sales outside any section come last', () => {
  const row = { netSales: 1, profit: 1 };
  // The 5 is no row and is dropped. An id of 0 is a real section, null is not, so the row without
  // a section moves behind Bakery although it came first.
  const rows = sectionSalesRows([
    { ...row, storeSectionId: null },
    5,
    { ...row, storeSectionId: 0, storeSectionName: 'Bakery', deleted: '1' },
  ]);
  expect(rows.map(sectionRowLabel)).toEqual(['Bakery (deleted)', 'No section']);
  expect(sectionSalesRows({})).toEqual([]);
});

test.each([
  [0.5005, 'KG', '0.501 kg'],
  [-0.0004, 'KG', '0 kg'],
  ['2.50', 'BG', '2.5'],
  [undefined, 'BG', '0'],
])('%p %s made reads %s', (quantity, unit, text) => {
  // Quantities keep three decimals at most, and a tiny negative one reads as 0 without a minus.
  expect(madeAmountText(quantity, unit)).toBe(text);
});

test('reads what was made today, whatever is missing', () => {
  expect(readMadeToday(null)).toBeNull();
  // A null product is dropped, while one that merely lacks fields stays, with empty texts and a
  // quantity of 0. The runs become a number even when sent as text.
  expect(readMadeToday({ runs: '3', products: [null, { unit: 'KG' }] })).toEqual({
    date: '',
    runs: 3,
    products: [{ businessItemId: '', businessItemName: '', unit: 'KG', quantity: 0 }],
  });
});

test('items of the home lists', () => {
  expect(['  fresh   milk ', '', null].map(initialsOf)).toEqual(['FM', '??', '??']);
  expect(restockText({ businessItemId: 1, stockLevel: 'some' })).toBe('0 in stock');
  const item = { businessItemId: 1, businessItemName: 'Beans', businessItemSellingPrice: 1 };
  const sku = 'CMM-1';
  const unit = { businessItemMeasurementUnit: 'KG', businessItemSku: sku };
  expect(soldText({ ...item, ...unit, totalQuantitySold: '3.5' })).toBe('3.5 KG sold');
  // With nothing sold the line shows the item's SKU instead of a count.
  expect(soldText({ ...item, ...unit, quantitySold: 0 })).toBe(sku);
});
