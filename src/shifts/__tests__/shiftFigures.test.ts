/*
 * Checks how shift figures are read, worked out and written: typed cash, money with its sign,
 * times, the summary line, payment totals, the right to close a shift and the list of cashiers.
 * Most checks feed literal values to one helper and compare the exact text or number. One open
 * shift serves as the base for the later tests, which spread it into changed copies and leave the
 * original as it is.
 */
import type { Shift } from '../../state/records';
import { minusFirstMoney } from '../../ui/text/amounts';
import { readTyped } from '../../ui/text/typedNumbers';
import { formatVariance, signedMoney, variancePreview } from '../shiftMoney';
import { canCloseShift, mergeCashiers } from '../shiftRules';
import { durationLabel, paymentTotalsRows, shiftSummaryLine, shortDateTime } from '../shiftTexts';

const shift: Shift = {
  shiftId: 1,
  shiftStatus: 'open',
  userId: 7,
  storeId: 3,
  shiftOpenedAt: '2024-05-01 08:00:00',
  shiftSalesCount: '1',
  shiftSalesTotal: 1250.5,
};

it('reads typed cash', () => {
  // A comma can part thousands or decimals. Three digits after it make thousands, so '1,250' is
  // 1250, while '12,50' is 12.5. In '1,250,5' the last comma is the decimal one, and in '1,2.5'
  // the point takes that role and the comma drops out.
  const commas = {
    '12,50': 12.5,
    '1,250': 1250,
    '1,250,5': 1250.5,
    '1,2.5': 12.5,
    ',5': 0.5,
    '1 864 000': 1864000,
  };
  const typed = {
    ...commas,
    ' 1,250.5 ': 1250.5,
    '12.': 12,
    '.5': 0.5,
    '0': 0,
    '1.234': null,
    '-3': null,
    '12 34': null,
  };
  // Text that gives no amount must read as null and not as 0, because 0 is a valid count.
  for (const [text, cash] of Object.entries({ ...typed, '': null, '1e3': null, '.': null })) {
    expect([text, readTyped.eitherComma(text)]).toEqual([text, cash]);
  }
  // Counted minus expected, 1000.5 − 1000, with either side allowed to be text.
  expect(variancePreview('1,000.50', '1000')).toBe(0.5);
  expect(variancePreview('abc', 1000)).toBeNull();
});

it('writes money and variances', () => {
  expect(minusFirstMoney(-5, 'ZMW')).toBe('-ZMW 5.00');
  expect(minusFirstMoney('1234567.5', 'ZMW')).toBe('ZMW 1,234,567.50');
  // In binary 1.005 lies slightly below its written value, so plain rounding to two places would
  // give 1.00.
  expect(minusFirstMoney(1.005)).toBe('1.01');
  // Rounds to zero, and the minus sign has to go with it.
  expect(minusFirstMoney(-0.001)).toBe('0.00');
  expect(signedMoney(5, '−', 'ZMW')).toBe('− ZMW 5.00');
  expect([null, 2, -2, 0].map((value) => formatVariance(value))).toEqual([
    '—',
    '+2.00',
    '-2.00',
    '0.00',
  ]);
});

it('writes times as the till wrote them', () => {
  expect(shortDateTime('2024-05-01T09:05:00.000Z')).toBe('1 May 09:05');
  expect(shortDateTime('2024-05-01')).toBe('1 May');
  // Part minutes are cut off, not rounded, so 59.9 stays at 59 min. 125 is 2 × 60 + 5, a full hour
  // leaves out its minutes, and a negative length gives a dash.
  expect([0, 59.9, 60, 125, -1].map(durationLabel)).toEqual([
    '0 min',
    '59 min',
    '1 h',
    '2 h 5 min',
    '—',
  ]);
});

it('sums a shift up, without its cash where that is hidden', () => {
  // The day passed in decides whether the date is written: on the opening day the time is enough.
  const [today, tomorrow] = ['2024-05-01', '2024-05-02'];
  expect(shiftSummaryLine(shift, 'ZMW', today)).toBe(
    'Shift open since 08:00 · 1 sale · ZMW 1,250.50',
  );
  expect(shiftSummaryLine({ ...shift, cashHidden: true }, 'ZMW', tomorrow)).toBe(
    'Shift open since 1 May 08:00 · 1 sale',
  );
  // The codes must be sorted: keys with a leading zero keep the order of the text when parsed,
  // which would put '08' first.
  expect(paymentTotalsRows('{"08":"20","01":10}')).toEqual([
    { code: '01', total: 10 },
    { code: '08', total: 20 },
  ]);
  expect(paymentTotalsRows('{')).toEqual([]);
});

it('lets cashiers close their own shift and managers any', () => {
  // With no right at all even the own shift stays open. Either canClose or mustOpenShift is enough
  // for the own shift, canManage covers another's, and a closed shift cannot be closed again.
  const none = { canClose: false, canManage: false, mustOpenShift: false };
  expect(canCloseShift(shift, '7', { ...none, canClose: true })).toBe(true);
  expect(canCloseShift(shift, 7, { ...none, mustOpenShift: true })).toBe(true);
  expect(canCloseShift(shift, 7, none)).toBe(false);
  expect(canCloseShift(shift, 8, { ...none, canClose: true })).toBe(false);
  expect(canCloseShift(shift, 8, { ...none, canManage: true })).toBe(true);
  expect(canCloseShift({ ...shift, shiftStatus: 'closed' }, 7, { ...none, canManage: true })).toBe(
    false,
  );
});

it('keeps the cashiers it has seen', () => {
  // Ids match across text and number, so the blank name for user 3 does not replace 'Ann'. ' bob '
  // is trimmed, and user 9, with no name, is shown by number.
  const shifts = [
    { ...shift, userId: 3, cashierName: '' },
    { ...shift, userId: 5, cashierName: ' bob ' },
    { ...shift, userId: 9 },
  ];
  const names = mergeCashiers([{ userId: '3', name: 'Ann' }], shifts).map(({ name }) => name);
  expect(names).toEqual(['Ann', 'bob', 'Cashier #9']);
});
