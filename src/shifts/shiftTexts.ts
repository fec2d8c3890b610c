/*
 * Turns a shift's fields into short texts and rows for display. The checks from shiftRules come
 * first, whether the shift is open, awaits its count or hides its cash, and the wording follows
 * from them. Times are cut out of the text by pattern, and a time that doesn't fit gives an empty
 * text that the callers leave out. Nothing is kept between calls; only the default of `today`
 * reads the phone's clock.
 */
import { localDay } from '../offline/saleTimes';
import { parseJson } from '../server/requestApi';
import { counted } from '../state/counted';
import { finiteNumber } from '../state/money';
import { readNumber } from '../state/readNumber';
import type { Amount, Shift } from '../state/records';
import { isRecord } from '../state/rules/isRecord';
import { minusFirstMoney } from '../ui/text/amounts';
import { shortMonthName } from '../ui/text/dates';
import { awaitsCount, isCashHidden, isShiftOpen } from './shiftRules';

export const SHIFT_CLOSED_TEXT = 'This shift is closed.';
export const CLOSED_AUTOMATICALLY_TEXT = 'Closed automatically';
export const NOT_COUNTED_TEXT = 'Not counted';

type ServiceTime = string | null | undefined;

/** "09:05", as written: the till's own time, whatever zone the phone is in. */
export const clockTime = (time: ServiceTime): string =>
  /^[^ T]*[ T].*?(\d{2}:\d{2})/.exec(time ?? '')?.[1] ?? '';

/** "1 May 09:05". */
export function shortDateTime(time: ServiceTime): string {
  // The fallback to an empty list lets a missing or unreadable time end in an undefined `day`, not
  // in a failed destructuring.
  const [, month, day] = /^\d{4}-(\d{2})-(\d{2})/.exec(time ?? '') ?? [];
  if (!day) return '';
  // Number drops the leading zero, "01" to 1, and the filter drops an empty clock, so a bare date
  // gives "1 May" without a trailing space.
  return [Number(day), shortMonthName(Number(month)), clockTime(time)].filter(Boolean).join(' ');
}

/** "2 h 5 min". */
export function durationLabel(minutes: Amount | null | undefined): string {
  const value = readNumber(minutes);
  if (value === null || value < 0) return '—';
  // Parts of a minute are cut off before the split: 125.9 becomes 125, which is 2 h 5 min, and 60
  // is plain "1 h".
  const whole = Math.floor(value);
  const hours = Math.floor(whole / 60);
  const rest = whole % 60;
  if (hours === 0) return `${rest} min`;
  return rest === 0 ? `${hours} h` : `${hours} h ${rest} min`;
}

export const cashierOf = (shift: Shift): string => shift.cashierName || `Cashier #${shift.userId}`;

export const shiftIcon = (shift: Shift) =>
  isShiftOpen(shift) ? 'clock-check-outline' : 'clock-outline';

/**
 * A negative count shows as 0, and 3.7 as 3.
 */
export const salesCount = (shift: Shift): number =>
  Math.max(0, Math.trunc(finiteNumber(shift.shiftSalesCount)));

/** "Shift open since 08:00 · 12 sales · ZMW 1,250.00"; one from before `today` names its day. */
export function shiftSummaryLine(
  shift: Shift,
  currency?: string | null,
  today = localDay(new Date()),
): string {
  const { shiftOpenedAt } = shift;
  // The test is on text, so `today` must be written the way the service's times begin. A missing
  // time goes to shortDateTime, which answers with an empty text.
  const openedAt = (shiftOpenedAt?.startsWith(today) ? clockTime : shortDateTime)(shiftOpenedAt);
  const sales = salesCount(shift);
  return [
    openedAt ? `Shift open since ${openedAt}` : 'Shift open',
    counted(sales, 'sale'),
    ...(isCashHidden(shift) ? [] : [minusFirstMoney(shift.shiftSalesTotal, currency)]),
  ].join(' · ');
}

/** The totals by payment method, in the order of their codes. */
export function paymentTotalsRows(
  totals: Shift['shiftPaymentTotals'],
): { code: string; total: number }[] {
  // The totals may come as JSON text or as an object already; whatever isn't a record by now gives
  // no rows.
  const read = typeof totals === 'string' ? parseJson(totals) : totals;
  if (!isRecord(read)) return [];
  return Object.entries(read)
    .map(([code, total]) => ({ code, total: finiteNumber(total as Amount | null) }))
    .sort((a, b) => a.code.localeCompare(b.code));
}

export function shiftStateLabel(shift: Shift): string {
  if (isShiftOpen(shift)) return 'Open';
  return shift.shiftAutoClosed === true ? CLOSED_AUTOMATICALLY_TEXT : 'Closed';
}

export function closingCashText(shift: Shift, currency?: string | null): string {
  if (isShiftOpen(shift)) return '—';
  // The count is checked before the amount, so a shift nobody has counted never shows a closing
  // figure as if it were one.
  return awaitsCount(shift) ? NOT_COUNTED_TEXT : minusFirstMoney(shift.shiftClosingCash, currency);
}

export const closedShiftNotice = (shift: Shift | null | undefined): string | null =>
  shift && !isShiftOpen(shift) ? SHIFT_CLOSED_TEXT : null;
