import type { BusinessItem, PurchaseItem } from '../../state/records';
import { costPriceChanges } from '../completing/costPrices';
import { linesWithNoPrice, noPriceQuestion } from '../completing/noPrice';
import {
  anyChoiceProblem,
  choiceProblem,
  choicesFor,
  type SellingPriceChoice,
  sellingPriceRows,
  sellingPriceUpdates,
  suggestedSellingPrice,
} from '../completing/sellingPrices';
import { costPriceUpdateText, costText } from '../priceTexts';
import { createNewPurchaseItem } from '../purchaseRecords';
import { boxAmount } from '../returns/blankReturn';

const line = (businessItemId: number, itemQuantity: number, itemTotal: number): PurchaseItem => ({
  ...createNewPurchaseItem(),
  businessItemId,
  businessItemName: `Item ${businessItemId}`,
  itemQuantity,
  itemTotal,
});

const item = (id: number | string, rest: Partial<BusinessItem>): BusinessItem => ({
  businessItemId: id,
  businessItemName: `Item ${id}`,
  businessItemSellingPrice: '15.00',
  ...rest,
});

test('an item on two lines changes its cost price to their average, unless that is what it was', () => {
  const lines = [line(1, 2, 20), line(2, 1, 9), line(1, 1, 13), line(3, 1, 5), line(4, 1, 0)];
  const changes = (cost: string) =>
    costPriceChanges(lines, [
      item('1', { businessItemCostPrice: cost }),
      item(2, { businessItemCostPrice: '0' }),
      item(3, { businessItemCostFromRecipe: true }),
    ]).map((change) => [change.businessItemId, change.previousCostPrice, change.newCostPrice]);
  expect(changes('10')).toEqual([
    [1, 10, 11],
    [2, null, 9],
  ]);
  expect(changes('11.00')).toEqual([[2, null, 9]]);
});

test.each([
  [10, '15.00', 12, 18],
  [3, 10, 4, 13.33],
  [7, 10, 8, 11.43],
  [0.03, 0.01, 0.01, null],
  [null, 10, 8, null],
  [1, 99999999.99, 99999999.99, 9999999998000000],
])('cost %s, selling at %s, now cost %s: suggests %s', (old, selling, cost, suggested) => {
  expect(suggestedSellingPrice(old, selling, cost)).toBe(suggested);
});

test('only prices that really change are sent, and a bad one keeps the purchase from being saved', () => {
  const changes = [1, 2, 3].map((businessItemId) => ({
    businessItemId,
    businessItemName: '',
    previousCostPrice: businessItemId === 3 ? null : 10,
    newCostPrice: 12,
  }));
  const rows = sellingPriceRows(changes, [1, 2, 3], [item(1, {}), item('2', {}), item(3, {})]);
  const typed = (text: string): SellingPriceChoice => ({ mode: 'custom', text });
  const updates = (held: Record<number, SellingPriceChoice>) =>
    sellingPriceUpdates(rows, choicesFor(rows, held));

  expect(updates({ 2: { mode: 'keep', text: '' } })).toEqual([
    { businessItemId: 1, sellingPrice: 18 },
  ]);
  expect(
    updates({ 1: typed('15'), 2: typed('1,250.50'), 3: { mode: 'suggested', text: '' } }),
  ).toEqual([{ businessItemId: 2, sellingPrice: 1250.5 }]);
  const blocks = ['', '0', '15.004', '0,500', '-3'].map((text) =>
    anyChoiceProblem(rows, choicesFor(rows, { 1: typed(text) })),
  );
  expect(blocks).toEqual([true, true, true, true, true]);
  expect(choiceProblem(typed('1.500'))).toBe('Write 1500, without a point');
});

test('asks about each item without a price once', () => {
  const names = linesWithNoPrice([line(1, 1, 0), line(2, 1, 3), line(1, 2, 0), line(3, 1, 0.004)]);
  expect(noPriceQuestion(names)).toBe('Item 1 and Item 3 have no price. Save anyway?');
  expect(noPriceQuestion(['Salt'])).toBe('Salt has no price. Save anyway?');
});

test('a cost that nobody filled in is a dash', () => {
  expect(['1234.5', '0.00', '', null].map(costText)).toEqual(['1,234.50', '—', '—', '—']);
  expect(costPriceUpdateText({ itemCostPriceAfter: ' ' })).toBeNull();
  expect(costPriceUpdateText({ itemCostPriceAfter: 12 })).toBe('Cost price updated: — → 12.00');
});

test.each<[text: string, amount: number | null]>([
  [' 1 000,5 ', 1000.5],
  ['1,000.50', 1000.5],
  ['3,500', 3500],
  ['0,00', 0],
  ['99999999.99', 99999999.99],
  ...['100000000', '1.234', '.5', '5.', '-1', '0,500', ''].map((text): [string, null] => [
    text,
    null,
  ]),
])('the box text "%s" reads as %s', (text, amount) => {
  expect(boxAmount(text)).toBe(amount);
});
