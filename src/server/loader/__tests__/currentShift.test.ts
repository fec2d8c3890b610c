import type { CurrentShiftCopy, Shift } from '../../../state/records';
import { readCurrentShiftCopy, shiftCopyAfterChange } from '../currentShift';
import { autoClosedNoticeText, readSeenIds, rememberSeen } from '../ShiftNoticeService';

jest.mock('../../../offline/offlineStore');

const shift = (changes: Partial<Shift> = {}): Shift => ({
  shiftId: 1,
  shiftStatus: 'open',
  userId: 5,
  storeId: 12,
  shiftOpenedAt: '2024-05-01 08:00:00',
  ...changes,
});
const copy: CurrentShiftCopy = { shift: shift(), mustOpenShift: true, savedAt: 'then' };

it('reads only what is a copy, and only open shifts in it', () => {
  expect(readCurrentShiftCopy([])).toBeUndefined();
  expect(readCurrentShiftCopy({ mustOpenShift: true })).toBeUndefined();
  const closed = { shift: shift({ shiftStatus: 'closed' }), mustOpenShift: true };
  expect(readCurrentShiftCopy(closed)).toEqual({ shift: null, mustOpenShift: true, savedAt: '' });
});

it.each([
  [
    'an own shift opens',
    shift({ shiftId: 2 }),
    { ...copy, shift: shift({ shiftId: 2 }), savedAt: 'now' },
  ],
  [
    'the copied shift closes',
    shift({ shiftId: 1, shiftStatus: 'closed' }),
    { ...copy, shift: null, savedAt: 'now' },
  ],
  ['another own shift closes', shift({ shiftId: 2, shiftStatus: 'closed' }), null],
  ["another cashier's shift closes", shift({ userId: 6, shiftStatus: 'closed' }), null],
])('after %s', (_name, changed, next) => {
  expect(shiftCopyAfterChange(copy, changed, '5', 'now')).toEqual(next);
});

it.each([
  ['2024-05-01 23:00:00', ' at 23:00 on 1 May'],
  ['2024-12-31T07:05:00Z', ' at 07:05 on 31 Dec'],
  ['2024-13-01 23:00:00', ''],
  ['2024-05-01', ''],
  [null, ''],
])('tells of a shift closed at %s', (closedAt, moment) => {
  expect(autoClosedNoticeText(closedAt)).toBe(
    `Your shift was closed automatically${moment}. The cash was not counted.`,
  );
});

it('keeps the twenty newest notices', () => {
  const seen = Array.from({ length: 20 }, (_, id) => String(id));
  expect(rememberSeen(seen, 3).slice(-2)).toEqual(['19', '3']);
  expect(rememberSeen(seen, 20)).toEqual([...seen.slice(1), '20']);
  expect(readSeenIds('[1,"2"]')).toEqual(['1', '2']);
  expect(readSeenIds('{oops')).toEqual([]);
});
