import type { PurchaseItem } from '../../state/records';
import { afterSaveText, keptReceiptNote, overLimitText } from '../deliveries/deliveryTexts';
import { findKeptReceipt, judgeReceipt } from '../deliveries/receipts';
import {
  canSaveReceipt,
  outstandingOf,
  receiptLinesBody,
  receiveAll,
  receivedOf,
} from '../deliveries/receivedQuantities';
import { createNewPurchase, createNewPurchaseItem } from '../purchaseRecords';

const line = (purchaseItemId: number, rest: Partial<PurchaseItem>): PurchaseItem => ({
  ...createNewPurchaseItem(),
  purchaseItemId,
  businessItemId: purchaseItemId,
  businessItemName: ['', 'Sugar', 'Rice', 'Salt', 'Soap'][purchaseItemId] ?? '',
  itemQuantity: 10,
  ...rest,
});

test.each([
  ['the figures of the service', 'delivered', { itemOutstandingQuantity: '0' }, 10, 0],
  ['all of a delivered line', 'delivered', {}, 10, 0],
  ['none of a pending line', 'pending', {}, 0, 10],
  ['a text with a comma', 'pending', { itemReceivedQuantity: '2,5' }, 2.5, 7.5],
  ['nothing below zero', 'pending', { itemReceivedQuantity: -1 }, 0, 10],
])('counts %s', (_, status, figures, received, outstanding) => {
  const counted = line(1, figures);
  expect([receivedOf(counted, status), outstandingOf(counted, status)]).toEqual([
    received,
    outstanding,
  ]);
});

test('a delivery holds no more than is still to come, to the hundredth', () => {
  const lines = [
    line(1, { itemOutstandingQuantity: 0.3 }),
    line(2, { itemOutstandingQuantity: 2 }),
    line(3, { itemOutstandingQuantity: 0 }),
  ];
  const save = (one: string, two: string) => canSaveReceipt(lines, { 1: one, 2: two, 3: '9' }, '');
  expect([save('0.3', ''), save('0.31', '2'), save('', '0'), save('', '')]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(receiptLinesBody(lines, { 1: '0', 2: '1,5', 3: '9' }, '')).toEqual([
    { purchaseItemId: 2, quantity: 1.5 },
  ]);
  expect(receiveAll(lines, '')).toEqual({ 1: '0.3', 2: '2', 3: '' });
  for (const typed of ['0.31', '1,200'])
    expect(overLimitText(lines[0] as PurchaseItem, typed, '')).toBe(
      'Only 0.3 of Sugar are still to come.',
    );
});

test('says what is still to come after a delivery', () => {
  const waiting = (...outstanding: number[]) =>
    afterSaveText(
      outstanding.map((itemOutstandingQuantity, at) => line(at + 1, { itemOutstandingQuantity })),
      'part_received',
    );
  expect([waiting(0), waiting(5), waiting(2, 3, 0), waiting(2, 3, 1, 1)]).toEqual([
    'Everything has arrived.',
    'Received 0 of 1 item. 5 of Sugar are still to come.',
    'Received 1 of 3 items. 2 of Sugar and 3 of Rice are still to come.',
    'Received 0 of 4 items. 2 of Sugar, 3 of Rice and 2 more items are still to come.',
  ]);
  expect(keptReceiptNote({ lines: [] })).toBe(
    'Your earlier delivery was recorded. Enter what has arrived since.',
  );
  const delivered = { purchaseReceiptLineId: 1, businessItemId: 1, businessItemName: 'Sugar' };
  expect(keptReceiptNote({ lines: [{ ...delivered, quantity: '2,5' }] })).toBe(
    'Your earlier delivery was recorded: 2.5 of Sugar. Enter what has arrived since.',
  );
});

const data = { purchase: createNewPurchase() };

test.each([
  [{ httpStatus: 201, success: true, data }, 'done'],
  [{ httpStatus: 200, success: false, data }, 'unknown'],
  [{ httpStatus: 200, success: true, data: {} }, 'unknown'],
  [{ httpStatus: 422, success: true, data }, 'refused'],
  [{ httpStatus: 500 }, 'unknown'],
  [{}, 'unknown'],
])('the answer %j is %s', (answer, kind) => {
  expect(judgeReceipt(answer)).toBe(kind);
});

test('finds a delivery by its id, however that was written', () => {
  const receipt = {
    purchaseReceiptId: 1,
    clientReceiptId: ' AB-1 ',
    purchaseReceiptCreatedAt: '',
    lines: [],
  };
  expect(findKeptReceipt([receipt], 'ab-1')).toBe(receipt);
  expect(findKeptReceipt([{ ...receipt, clientReceiptId: '' }], '')).toBeNull();
  expect(findKeptReceipt(undefined, 'ab-1')).toBeNull();
});
