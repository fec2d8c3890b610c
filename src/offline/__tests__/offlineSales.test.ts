/*
 * Checks the plain functions behind offline selling: the number and times of a local sale, the
 * stock left after unsent sales, the notice about a cancelled sale, and the text and colour of the
 * status chip. They take their input as arguments and need neither database nor store.
 */
import type { Sale, SaleRequestBody } from '../../state/records';
import {
  cancelledNotice,
  isoWithOffset,
  localDateTime,
  type OfflineChipInput,
  offlineChip,
  offlineRef,
  stockAfterWaitingSales,
  withSoldAt,
} from '../offlineSales';
import { queueRow } from '../testing/queueRow';

test('numbers and times of a local sale', () => {
  expect(offlineRef('3f2a9c1e-07b4-4000')).toBe('OFF-3F2A9C1E');
  const time = new Date(2026, 2, 5, 4, 7, 9);
  expect(localDateTime(time)).toBe('2026-03-05 04:07:09');
  // getTimezoneOffset counts minutes west of UTC, so the sign turns round: -120 gives +02:00, and
  // 330, or 5 × 60 + 30, gives -05:30. The clock time itself stays as it is.
  const offsets = { '+02:00': -120, '-05:30': 330, '+00:00': 0 };
  for (const [text, minutesWest] of Object.entries(offsets)) {
    jest.spyOn(time, 'getTimezoneOffset').mockReturnValue(minutesWest);
    expect(isoWithOffset(time)).toBe(`2026-03-05T04:07:09${text}`);
  }
});

test('a sale time once set is never replaced', () => {
  const body = { clientSaleId: 'a' } as SaleRequestBody;
  expect(withSoldAt(body, 'then')).toEqual({ clientSaleId: 'a', soldAt: 'then' });
  const timed = { ...body, soldAt: 'first' };
  // The very same object must come back when there is nothing to set, not an equal copy.
  expect(withSoldAt(timed, 'then')).toBe(timed);
  expect(withSoldAt(body, null)).toBe(body);
});

test('unsent sales of the store come off its stock', () => {
  const line = (businessItemId: unknown, itemQuantity: unknown) => ({
    businessItemId,
    itemQuantity,
  });
  const sold = (...saleItems: unknown[]) => ({ saleItems }) as unknown as SaleRequestBody;
  // Quantities and ids come as numbers or as text. The held sale and the one of store 4 must not
  // count, while one that is being sent still does.
  const rows = [
    queueRow('a', {
      body: sold(line(1, 2.5), line('2', '6'), line(3, ''), line(4, 1), line(5, 1), line(6, 1)),
    }),
    queueRow('tax', { body: sold(line(1, 0.1)), status: 'sending', zra: true }),
    queueRow('held', { body: sold(line(1, 100)), status: 'held' }),
    queueRow('elsewhere', { body: sold(line(1, 100)), storeId: 4 }),
  ];
  const items = [
    { businessItemId: '1', stockLevel: 10 },
    { businessItemId: 2, stockLevel: '4.000' },
    { businessItemId: 3, stockLevel: '7.50' },
    { businessItemId: 2, stockLevel: '' },
    { businessItemId: 4, stockLevel: '0', businessItemStockTrackingEnabled: 0 },
    { businessItemId: 5, stockLevel: '0', businessItemType: 3 },
    {
      businessItemId: 6,
      stockLevel: '8',
      businessItemStockTrackingEnabled: 1,
      businessItemType: 2,
    },
  ];
  // Item 1 is 10 - 2.5 - 0.1 = 7.4, and item 2 may fall below zero: 4 - 6 = -2. An empty quantity
  // or stock changes nothing, not even the zeros of 7.50. Items 4 and 5 keep their stock because
  // of their tracking flag and type, while item 6 goes from 8 to 7.
  expect(stockAfterWaitingSales(items, rows, '3').map(({ stockLevel }) => stockLevel)).toEqual([
    '7.4',
    '-2',
    '7.50',
    '',
    '0',
    '0',
    '7',
  ]);
  expect(stockAfterWaitingSales(items, rows, 7)).toBe(items);
});

test('the notice of a cancelled sale that went through', () => {
  // An item without a total adds nothing: 10.5 + 2 = 12.50. The sale number is padded to five
  // digits.
  const sale = { saleId: 42, saleItems: [{ itemTotal: '10.5' }, { itemTotal: 2 }, {}] };
  expect(cancelledNotice(sale as unknown as Sale, 'ZMW')).toBe(
    'A sale you cancelled did go through (ZMW 12.50, sale #00042). Please settle it with the customer.',
  );
});

/**
 * Built in local time, so the chip says 09:05 in whatever zone the test runs.
 */
const monday = new Date(2026, 2, 2, 9, 5);
const hoursLater = (hours: number) => monday.getTime() + hours * 3_600_000;

// The cases fix which message wins: signing in before failed sales, failed before offline, own
// sales before those of others. Signing in matters just while something is waiting, and the start
// time is shown after 24 hours offline but not after one.
test.each<[string | null, string | null, Partial<OfflineChipInput>]>([
  ['Sign in again to send 1 sale', 'red', { needsSignIn: true, waiting: 1, failed: 1 }],
  ["2 sales couldn't be sent", 'red', { failed: 2, waiting: 3, isOffline: true }],
  ['Sending 3 sales…', 'neutral', { waiting: 3, sending: true }],
  ['3 sales waiting', 'amber', { waiting: 3, otherUsersWaiting: 1 }],
  ['1 sale from another user is waiting on this device', 'neutral', { otherUsersWaiting: 1 }],
  ['2 sales from another user are waiting on this device', 'neutral', { otherUsersWaiting: 2 }],
  [null, null, { sending: true }],
  ['Offline · 0 sales waiting', 'amber', { isOffline: true, needsSignIn: true }],
  [
    'Offline since Mon 09:05 — prices may be out of date',
    'amber',
    { isOffline: true, now: hoursLater(24) },
  ],
])('the chip says %s', (text, tone, input) => {
  const chip = offlineChip({
    isOffline: false,
    offlineSince: monday.toISOString(),
    waiting: 0,
    failed: 0,
    sending: false,
    needsSignIn: false,
    otherUsersWaiting: 0,
    now: hoursLater(1),
    ...input,
  });
  // Without a chip both sides are null, so the same line also covers the case that shows nothing.
  expect(chip && [chip.text, chip.tone]).toEqual(text && [text, tone]);
});
