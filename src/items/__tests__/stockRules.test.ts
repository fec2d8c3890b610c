import { setStockProblem, stockChange, waitingSalesNote } from '../stock/setStockRules';
import { movementText, stockCommentForApi } from '../stock/stockMovements';
import { readStockQuantity } from '../stock/stockQuantity';

test.each([
  ['', 'Enter the new stock level.'],
  ['1,5', 'The new stock level must be a number.'],
  ['+5', 'The new stock level must be a number.'],
  ['-1.234', "The new stock level can't be less than 0."],
  ['99999999.999', 'The new stock level can have at most 2 decimal places.'],
  ['100000000', "The new stock level can't be more than 99,999,999.99."],
  [' 12.500 ', null],
  ['5.', null],
  ['.5', null],
  ['-0', null],
])('a count of %j: %s', (typed, problem) => {
  expect(setStockProblem(typed)).toBe(problem);
});

test.each([
  [10, '10.00', 'KG', 'No change', 'The stock is already 10 KG.'],
  [7.5, '3', 'KG', '7.5 → 3', '4.5 KG will be taken off, saved as a stock count.'],
  [1200, '1500', '', '1,200 → 1,500', '300 will be added, saved as a stock count.'],
])('from %s to %s', (current, typed, unit, headline, detail) => {
  expect(stockChange(current, typed, unit)).toEqual({ headline, detail });
});

test('a count says nothing of what it changes while the level or the text is unclear', () => {
  expect(stockChange(null, '3', '')).toBeNull();
  expect(stockChange(3, '3,5', '')).toBeNull();
  expect(waitingSalesNote(0, 'KG')).toBeNull();
});

test.each([
  ['5', 5, null],
  ['5 boxes', 5, null],
  ['1,500', 1, 'Quantity must be a number.'],
  ['1 500', 1, 'Quantity must be a number.'],
  ['1\u00a0500 boxes', 1, 'Quantity must be a number.'],
  ['0', 0, 'Quantity must be a number greater than 0'],
  ['', Number.NaN, 'Quantity must be a number greater than 0'],
  ['Infinity', Number.POSITIVE_INFINITY, 'Quantity must be a number greater than 0'],
])("a change of the store's stock by %j", (typed, quantity, problem) => {
  expect(readStockQuantity(typed, false)).toEqual({ quantity, problem });
});

test('a storage center takes plain numbers only', () => {
  expect(readStockQuantity('5 boxes', true).problem).toBe('Quantity must be a number.');
  expect(readStockQuantity('5.', true)).toEqual({ quantity: 5, problem: null });
});

test('movements and comments read as people expect', () => {
  expect(movementText('06')).toBe('06 — Adjustment (in)');
  expect(movementText('99')).toBe('99 — Unknown');
  expect(stockCommentForApi(' \n ')).toBeUndefined();
  expect(stockCommentForApi(' a\nb ')).toBe('a\nb');
});
