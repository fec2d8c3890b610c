/*
 * Pins down what the text helpers give for dates, sale times, quantity boxes, amounts and fitted
 * sizes, mostly as tables of input and expected output. Expected moments are built in local time
 * where the text names no zone, so the cases do not depend on where they run. The relative times
 * need a faked clock.
 */
import {
  everyLineHasQuantity,
  QUANTITY_RULES,
  quantityBoxShows,
  quantityBoxText,
} from '../../lines/numberBoxRules';
import { countLabel, groupedMoney } from '../amounts';
import { DateUtil, dayMonthYear, readServiceDate } from '../dates';
import { fitted } from '../fittingSize';
import { saleDateTime, saleTimeAsDate } from '../saleTime';

describe('service dates', () => {
  // Months count from 0 here, so local(2025, 2, 5) is 5 March.
  const local = (...parts: [number, number, number, number?, number?, number?]) =>
    new Date(...parts);
  // An offset fixes the moment: 10:00 at -0130 is 11:30 UTC, and microseconds are cut to 123 ms.
  // Month 13 gives null and does not roll over into the next year.
  it.each([
    ['2025-03-05 10:00:30', local(2025, 2, 5, 10, 0, 30)],
    ['2025-03-05T10:00:00', local(2025, 2, 5, 10)],
    ['2025-03-05', local(2025, 2, 5)],
    ['2025-03-05T10:00:00.250Z', new Date(Date.UTC(2025, 2, 5, 10, 0, 0, 250))],
    ['2025-03-05 10:00:00+02:00', new Date(Date.UTC(2025, 2, 5, 8))],
    ['2025-03-05T10:00:00.123456-0130', new Date(Date.UTC(2025, 2, 5, 11, 30, 0, 123))],
    ['2025-13-05', null],
    ['05/03/2025', null],
    ['', null],
    [undefined, null],
    [new Date(Number.NaN), null],
  ])('reads %s', (text, moment) => {
    expect(readServiceDate(text)).toEqual(moment);
  });

  it('never throws on what it cannot read', () => {
    expect(DateUtil.toHumanReadable('2026-12-05 08:00:00')).toBe('December 5, 2026');
    expect(dayMonthYear('2026-12-05')).toBe('05 December 2026');
    expect([DateUtil.toHumanReadable(null), dayMonthYear('soon')]).toEqual(['—', '—']);
    // Unlike the other two, toRelative hands back text it cannot read; only the empty one becomes
    // a dash.
    expect([DateUtil.toRelative(''), DateUtil.toRelative('soon')]).toEqual(['—', 'soon']);
  });

  const seconds = 1;
  const minutes = 60;
  const hours = 3600;
  const days = 24 * hours;
  // Most rows sit right on a threshold: 44 seconds are still 'just now', 45 are a minute. A moment
  // in the future, -60, also reads 'just now'.
  it.each([
    [-60 * seconds, 'just now'],
    [44 * seconds, 'just now'],
    [45 * seconds, 'a minute ago'],
    [90 * seconds, '2 min ago'],
    [59.5 * minutes, 'an hour ago'],
    [89.5 * minutes, '2 hours ago'],
    [23 * hours + 29.5 * minutes, 'yesterday'],
    [35.5 * hours, '2 days ago'],
    [6.5 * days, '1 week ago'],
    [10.5 * days, '2 weeks ago'],
    [31.5 * days, '1 month ago'],
    [345 * days, 'July 20, 2025'],
  ])('%d seconds back reads %s', (elapsed, text) => {
    // The clock must stand still before Date.now() is read below; 345 days before 30 June 2026 is
    // 20 July 2025.
    jest.useFakeTimers({ now: new Date(2026, 5, 30, 12) });
    expect(DateUtil.toRelative(new Date(Date.now() - elapsed * 1000).toISOString())).toBe(text);
    jest.useRealTimers();
  });
});

it.each([
  ['2026-03-05 09:07:11.5', '05 Mar 2026, 09:07'],
  ['2026-03-05T09:07+05:00', '05 Mar 2026, 09:07'],
  [' 2026-03-05 ', '05 Mar 2026'],
  ['2026-13-05', '2026-13-05'],
  ['05/03/2026', '05/03/2026'],
  [42, ''],
])('shows the sale time %s as written', (value, text) => {
  expect(saleDateTime(value)).toBe(text);
});

// The Z is ignored here, whereas readServiceDate turns a zone into a moment.
it('keeps the written wall-clock time of a sale, whatever its zone', () => {
  expect(saleTimeAsDate('2026-03-05T09:07Z')).toEqual(new Date(2026, 2, 5, 9, 7));
});

describe('line boxes', () => {
  // The second column is the text kept in an empty box, the third the number read from the raw
  // input. Extra decimals are cut while typing, 12.345 to 12.34, but quantityBoxText rounds 2.125
  // to 2.13.
  it.each([
    ['1,234.56', '1,234.56', 1234.56],
    ['1 864 000', '1864000', 1864000],
    ['1.200,50', '1200,50', 1200.5],
    ['K 25', '25', 25],
    ['12.345', '12.34', 12.34],
    ['5.', '5.', 5],
    ['-3kg', '3', 3],
    ['.', '.', 0],
    ['', '', 0],
  ])('typing %s keeps %s', (typed, text, value) => {
    expect(QUANTITY_RULES.next('', typed)).toBe(text);
    expect(QUANTITY_RULES.read(typed)).toBe(value);
  });

  // '1,200' passes through '1,2' on its way and must still end as 1200, while '0,500' has the same
  // shape and stays 0.5.
  it.each([
    ['1,200', 1200],
    ['1,5', 1.5],
    ['0,500', 0.5],
  ])('reads %s as %d when it is typed key by key', (text, value) => {
    const { next, read } = QUANTITY_RULES;
    // Each key is added to what the box showed last, so a wrong step on the way would spoil the
    // result.
    expect(read([...text].reduce((shown, key) => next(shown, shown + key), ''))).toBe(value);
  });

  // Refused input leaves the earlier text as it was; it is not lowered to the limit.
  it('refuses a number above the limit', () => {
    expect(QUANTITY_RULES.next('99999999.99', '99999999.999')).toBe('99999999.99');
    expect(QUANTITY_RULES.next('12', '100000000')).toBe('12');
  });

  // '5.0' stays because it equals the stored 5. A stored 0 shows an empty box.
  it('shows the typed text until the stored value is changed from elsewhere', () => {
    expect(quantityBoxShows('5.0', 5)).toBe('5.0');
    expect(quantityBoxShows('7', 5)).toBe('5');
    expect(quantityBoxShows('7', 0)).toBe('');
    expect([quantityBoxText(2.125), quantityBoxText('2.50'), quantityBoxText('x')]).toEqual([
      '2.13',
      '2.5',
      '',
    ]);
  });

  it('wants a quantity above 0 on every line', () => {
    expect(everyLineHasQuantity([])).toBe(true);
    expect(everyLineHasQuantity([{ itemQuantity: 1 }, { itemQuantity: '0' }])).toBe(false);
  });
});

// The minus is the typographic sign, not a hyphen, and follows the currency. An amount that rounds
// to zero loses it.
it('writes money and counts', () => {
  expect(groupedMoney(-1234.5, 'ZMW')).toBe('ZMW −1,234.50');
  expect(groupedMoney(-0.004)).toBe('0.00');
  expect([countLabel(1, 'sale', 'sales'), countLabel(1250, 'sale', 'sales')]).toEqual([
    '1 sale',
    '1,250 sales',
  ]);
});

// The numbers are the room and the expected size, with 22 as the size wanted. The longest amount
// takes a second line, under its currency, before it shrinks to 13.4.
test.each([
  ['as large as wanted', 'ZMW 5.00', 126, { numberOfLines: 1, fontSize: 22 }],
  ['smaller, for its wide letters', 'ZMW 59,400.00', 130, { numberOfLines: 1, fontSize: 14.4 }],
  ['under its currency', 'ZMW 12,345,678.90', 114, { numberOfLines: 2, fontSize: 13.4 }],
])('an amount fits its room whole: %s', (_, text, room, expected) => {
  const { numberOfLines, fontSize } = fitted(text, room, 22);
  expect({ numberOfLines, fontSize: Number(fontSize.toFixed(1)) }).toEqual(expected);
});
