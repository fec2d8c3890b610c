import { newLineId } from '../../state/newLineId';
import type { PurchaseItem } from '../../state/records';
import { createNewPurchase, createNewPurchaseItem } from '../purchaseRecords';
import {
  addItemLine,
  type BlankReturnLine,
  blankLineTotal,
  blankReturnBody,
  blankReturnProblem,
  blankReturnTotal,
} from '../returns/blankReturn';
import { judgeReturn, refusalTexts } from '../returns/returnAnswers';
import {
  capQuantityText,
  returnLimits,
  returnLineMax,
  returnLineStart,
  returnTotal,
} from '../returns/returnLimits';
import { createNewPurchasesReturnItem } from '../returns/returnRecords';
import { returnOriginText } from '../returns/returnTexts';

const bought = (rest: Partial<PurchaseItem>): PurchaseItem => ({
  ...createNewPurchaseItem(),
  businessItemId: 7,
  itemQuantity: 10,
  itemPrice: 9.5,
  itemTotal: 94.99,
  ...rest,
});

test.each([
  ['a whole line keeps its own total', { itemReturnableQuantity: 10 }, 10, 94.99],
  ['a part goes by its price', { itemReturnableQuantity: 4 }, 4, 38],
  [
    'half a cent goes up',
    { itemQuantity: 2, itemPrice: 3.33, itemReturnableQuantity: '1,5' },
    1.5,
    5,
  ],
])('%s', (_, rest, itemQuantity, itemTotal) => {
  expect(returnLineStart(bought(rest), 'delivered')).toEqual({ itemQuantity, itemTotal });
});

test('many cheap units never come back for more than they cost, however they are counted', () => {
  // 1,255 for 7,000 is 0.18 for each, and 7,000 times that is 1,260.
  const nails = bought({ itemQuantity: 7000, itemPrice: 0.18, itemTotal: 1255 });
  const of = (rest: Partial<PurchaseItem>) => ({
    ...createNewPurchase(),
    deliveryStatus: 'delivered',
    purchaseItems: [{ ...nails, ...rest }],
  });
  const worth = (quantity: number, purchase = of({})) => returnTotal(purchase, nails, quantity);
  expect([7000, 6999, 100, 0].map((quantity) => worth(quantity))).toEqual([1255, 1255, 18, 0]);
  const rest = of({ itemReceivedQuantity: 7000, itemReturnableQuantity: 3500 });
  expect(worth(3500) + worth(3500, rest)).toBe(1255);
});

test('nothing goes back of what never came, or went back already', () => {
  expect(returnLineStart(bought({}), 'pending')).toBeNull();
  expect(returnLineStart(bought({ itemReturnableQuantity: 0 }), 'delivered')).toBeNull();
});

test('lines of one item share what can go back of it', () => {
  const purchase = {
    ...createNewPurchase(),
    purchaseItems: [bought({ itemReturnableQuantity: 2 }), bought({ itemReturnableQuantity: 3 })],
  };
  const limits = returnLimits(purchase);
  const draft = [2, 1].map((itemQuantity, at) => ({
    ...createNewPurchasesReturnItem(),
    purchasesReturnItemId: at + 1,
    businessItemId: '7',
    itemQuantity,
  }));
  expect([1, 2, 3].map((id) => returnLineMax(draft, id, limits))).toEqual([4, 3, 0]);
  expect(['7', '4.50', '1,200'].map((text) => capQuantityText(text, 4.5))).toEqual([
    '4.5',
    '4.50',
    '4.5',
  ]);
});

const typed = (qtyText: string, costText: string): BlankReturnLine => ({
  lineId: 1,
  businessItemId: 7,
  businessItemName: 'Sugar',
  businessItemMeasurementUnit: 'KG',
  qtyText,
  costText,
});

test.each([
  ['1,5', '3.33', 5],
  ['0.01', '0.49', 0],
  ['0.5', '0.01', 0.01],
  ['', '5', 0],
  // 9999999999 × 9999999999 has more digits than a plain number keeps.
  ['99999999.99', '99999999.99', Number(999999999800000000n) / 100],
])('%s units at %s come to %s', (quantity, cost, total) => {
  expect(blankLineTotal(typed(quantity, cost))).toBe(total);
});

test('a return without a purchase is checked line by line, then sent with what its boxes say', () => {
  const good = typed('2', '0');
  expect(blankReturnTotal([typed('1', '1.10'), typed('1', '2.20')])).toBe(3.3);
  expect(blankReturnProblem([], '')).toBe('Add at least one item to return.');
  expect(blankReturnProblem([good, typed('0', ''), typed('', '')], '')).toBe(
    'Sugar: Enter a quantity more than 0, with at most 2 decimals.',
  );
  expect(blankReturnProblem([good], '')).toBe('Please select a return reason');
  expect(blankReturnProblem([good], 'other')).toBeNull();

  const body = { storeId: 1, returnReason: 'other', lines: [typed('1,5', '3.33')] };
  const sent = blankReturnBody({ ...body, supplierId: 0, storageCenterId: null });
  expect(sent).toEqual({
    storeId: 1,
    purchaseId: null,
    withoutPurchase: true,
    supplierId: null,
    returnReason: 'other',
    purchasesReturnItems: [
      { businessItemId: 7, itemQuantity: 1.5, itemPrice: 3.33, itemDiscount: 0, itemTotal: 5 },
    ],
  });
  expect(blankReturnBody({ ...body, supplierId: '3', storageCenterId: '7' })).toMatchObject({
    supplierId: 3,
    storageCenterId: 7,
  });
});

test('adding an item again adds one to its line, unless the box makes no sense', () => {
  const sugar = {
    businessItemId: '7',
    businessItemName: 'Sugar',
    businessItemSellingPrice: 1,
    businessItemCostPrice: '12.345',
  };
  const [first] = addItemLine([], sugar, 5, true);
  expect(first).toMatchObject({ lineId: 5, businessItemId: 7, qtyText: '1', costText: '12.35' });
  expect(addItemLine([], sugar, 5, false)[0]?.costText).toBe('');
  const after = (text: string) => addItemLine([typed(text, '')], sugar, 6, true)[0]?.qtyText;
  expect(['2,5', '99999999.5', 'x'].map(after)).toEqual(['3.5', '99999999.99', 'x']);
});

test.each([
  // An older server says nothing of success when all is well.
  [{ httpStatus: 200, data: {} }, 'done'],
  [{ httpStatus: 200, success: true, status: 'error' }, 'refused'],
  [{ httpStatus: 422, success: false }, 'refused'],
  [{ httpStatus: 500, message: 'Server Error' }, 'unknown'],
])('a return answered %j is %s', (answer, outcome) => {
  expect(judgeReturn(answer)).toBe(outcome);
});

test('a refusal tells all it has to say, once', () => {
  const errors = { a: ['A', 'B', ' '], b: [{ c: 'A' }, 3] } as unknown as string[];
  expect(refusalTexts({ errors, message: 'M' }, 'F')).toEqual(['A', 'B']);
  expect(refusalTexts({ errors: [], message: 'M' }, 'F')).toEqual(['M']);
  expect(refusalTexts({ message: ' ' }, 'F')).toEqual(['F']);
});

test('names where returned goods came from', () => {
  expect(returnOriginText({ purchaseId: '42', supplierId: 9, supplierName: ' ' })).toBe(
    'Purchase 00042',
  );
  expect(returnOriginText({ purchaseId: 0 })).toBe('No purchase • No supplier');
});

test('ids of lines made in the same millisecond differ', () => {
  expect(newLineId([1000, 1001], 1000)).toBe(1002);
  expect(newLineId([5, '2000', 3000], 1000)).toBe(3001);
});
