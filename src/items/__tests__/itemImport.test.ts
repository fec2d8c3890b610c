import { createNewBusinessItem, itemsById } from '../businessItem';
import { importedText, importResult } from '../import/importResult';
import {
  editImportRow,
  fromCheckRow,
  type ItemImportField,
  type ItemImportRow,
  removeImportRow,
  toImportPayload,
  withCalculatedPrices,
  withStoredCosts,
} from '../import/itemImportRow';
import { stockChangeText, validateImportRow } from '../import/itemImportRules';

const row = (cells: Partial<Record<ItemImportField | 'action' | 'errors', unknown>> = {}) =>
  fromCheckRow(
    {
      businessItemId: 7,
      businessItemName: 'Rice',
      businessItemSellingPrice: 72,
      businessItemMeasurementUnit: 'PA',
      businessItemApplicableTax: 'A',
      ...cells,
    },
    0,
  );

const limits = { units: new Set(['PA', 'KG']), taxCodes: new Set<string>(), isOwner: true };
const update = { action: 'update', businessItemStockTrackingEnabled: '1' };

const cells: [ItemImportField, unknown, string | undefined, object?][] = [
  ['businessItemName', ' ', 'Name is required.'],
  ['businessItemName', 'x'.repeat(101), 'Name can be at most 100 characters.'],
  ['businessItemSellingPrice', '', 'Selling price is required.'],
  ['businessItemSellingPrice', '1,000', 'Selling price must be a number.'],
  ['businessItemSellingPrice', '0x10', 'Selling price must be a number.'],
  ['businessItemSellingPrice', '1e3', undefined],
  ['businessItemSellingPrice', '1.500', 'Write 1500, without a point'],
  ['businessItemSellingPrice', '-0.01', "Selling price can't be below 0."],
  ['businessItemCostPrice', 'abc', 'Cost price must be a number.'],
  ['businessItemCostPrice', '12.345', 'Write 12345, without a point'],
  ['businessItemMeasurementUnit', 'pa', 'Use a valid ZRA measurement unit.'],
  ['businessItemApplicableTax', 'Z', 'Pick a tax type from the list.'],
  ['businessItemType', 'Service', 'Pick an item type from the list.'],
  [
    'businessItemBarcode',
    '5.44900E+12',
    'The spreadsheet cut this barcode short. Type it in full, or clear it.',
  ],
  ['businessItemStockTrackingEnabled', 'Yes', 'Track stock must be Yes or No.'],
  ['stockLevel', '5.125', 'Stock Count can have at most 2 decimal places.'],
  ['stockLevel', '-1.234', "Stock Count can't be less than 0."],
  ['stockLevel', '100000000', "Stock Count can't be more than 99,999,999.99."],
  ['stockLevel', '99999999.99', undefined],
  ['stockLevel', '5', undefined, { businessItemStockTrackingEnabled: '0' }],
  [
    'stockLevel',
    '5',
    "Item 7 doesn't track stock. Leave Stock Count blank.",
    { action: 'update', businessItemStockTrackingEnabled: '0' },
  ],
  ['businessItemStockLevelWarningQty', '-1', "Low stock warning can't be below 0."],
];

test.each(cells.map(([field, value, message, others = {}]) => ({ field, value, message, others })))(
  '$field of $value: $message',
  ({ field, value, message, others }) => {
    const errors = validateImportRow(row({ ...others, [field]: value }), limits);
    expect(errors).toEqual(message ? { [field]: message } : {});
  },
);

test('only the owner counts existing stock and sees costs', () => {
  const counted = row({ ...update, stockLevel: 'x', businessItemCostPrice: 'abc' });
  expect(validateImportRow(counted, { ...limits, isOwner: false })).toEqual({
    stockLevel: 'Only the store owner can change stock with a count. Leave Stock Count blank.',
  });
  expect(toImportPayload(counted, false)).toMatchObject({ businessItemCostPrice: null });
});

test("the service's message stands over the app's own until its field is edited", () => {
  const found = row({
    businessItemSellingPrice: '',
    errors: { businessItemSellingPrice: ['Too cheap.', 'x'], row: 'Odd row.' },
  });
  expect(validateImportRow(found, limits)).toEqual({
    businessItemSellingPrice: 'Too cheap.',
    row: 'Odd row.',
  });
  const edited = editImportRow(found, 'businessItemSellingPrice', 'x');
  expect(validateImportRow(edited, limits)).toEqual({
    businessItemSellingPrice: 'Selling price must be a number.',
    row: 'Odd row.',
  });
});

test('an Item Code is no repeat any more once one row has it', () => {
  const repeated = { businessItemId: 'Twice' };
  const rows = [0, 1, 2].map((place) => ({
    ...row({ ...update, errors: repeated }),
    rowId: `r${place}`,
  }));
  const two = removeImportRow(rows, 'r0');
  expect(two.map(({ serverErrors }) => serverErrors)).toEqual([repeated, repeated]);
  expect(removeImportRow(two, 'r1')).toMatchObject([{ rowId: 'r2', serverErrors: {} }]);
});

test('a new item sends no code, and a blank cell is left out', () => {
  expect(toImportPayload(row({ businessItemBarcode: ' 12 ' }))).toEqual({
    businessItemName: 'Rice',
    businessItemSellingPrice: '72',
    businessItemMeasurementUnit: 'PA',
    businessItemApplicableTax: 'A',
    businessItemCostPrice: null,
    businessItemBarcode: '12',
  });
  expect(toImportPayload(row(update))).toMatchObject({ businessItemId: '7' });
});

test('a file without cost prices leaves those of the items that it updates', () => {
  const items = itemsById([
    { ...createNewBusinessItem(), businessItemId: 7, businessItemCostPrice: '58.00' },
  ]);
  const rows = [row(update), row({ ...update, businessItemCostPrice: 60 }), row()];
  const costs = withStoredCosts(rows, items).map((shown) => shown.businessItemCostPrice);
  expect(costs).toEqual(['58.00', '60', '']);
});

test.each([
  ['calculated', '1.5', {}],
  ['thousands', '1.500', { businessItemSellingPrice: 'Write 1575, without a point' }],
])('a price of 1.575 is one of the %s in a file with %s', (_, other, errors) => {
  const rows = ['1.575', other].map((price) => row({ businessItemSellingPrice: price }));
  const [shown] = withCalculatedPrices(rows);
  expect(shown && validateImportRow(shown, limits)).toEqual(errors);
});

test('a price that the item has already is never refused', () => {
  const stored = { businessItemSellingPrice: '24.120', businessItemCostPrice: '12.340' };
  const items = itemsById([{ ...createNewBusinessItem(), businessItemId: 7, ...stored }]);
  const cells = { ...update, businessItemSellingPrice: '24.120' };
  const [shown] = withStoredCosts([row(cells)], items);
  expect(shown && validateImportRow(shown, limits)).toEqual({});
});

test.each([
  ['12', '10', '12 → 10 (−2)'],
  ['5.50', '7', '5.5 → 7 (+1.5)'],
  ['3', '3.00', '3 → 3 (no change)'],
  ['0.1', '0.3', '0.1 → 0.3 (+0.2)'],
  ['-3', '5', '-3 → 5 (+8)'],
  [null, '5', null],
])('stock %s counted as %s: %s', (current, counted, text) => {
  expect(stockChangeText(current, counted)).toBe(text);
});

test('the result tells what the service counted, else what was sent', () => {
  const sent: ItemImportRow[] = [row(), row(update), row(update)];
  expect(importResult({ created: [1, 2, 3], updated: 0 }, sent)).toBe('Added 3 items.');
  expect(importResult({}, sent)).toBe('Added 1 item and updated 2 items.');
  expect(importedText(0, 4, 2)).toBe('Updated 4 items. 2 stock levels changed.');
  expect(importedText(0, 0)).toBe('Added 0 items.');
});
