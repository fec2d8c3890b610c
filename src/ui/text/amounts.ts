import {
  finiteNumber,
  linesTotal,
  roundShiftCash,
  roundToHundredths,
  type TotalledLines,
} from '../../state/money';
import { readNumber } from '../../state/readNumber';
import type { Amount } from '../../state/records/values';

type StoredAmount = Amount | null | undefined;

/** "1,250" for "1250". */
export const groupThousands = (digits: string) => digits.replace(/\B(?=(\d{3})+(?!\d))/g, ',');

export const withCurrency = (text: string, currency?: string | null): string =>
  currency ? `${currency} ${text}` : text;

/** "−1,234.50". */
export const groupedNumber = (amount: number, decimals = 2): string => {
  const digits = Math.abs(amount).toFixed(decimals);
  const [whole = '', fraction] = digits.split('.');
  const sign = amount < 0 && Number(digits) !== 0 ? '−' : '';
  return `${sign}${groupThousands(whole)}${fraction ? `.${fraction}` : ''}`;
};

/** "ZMW −1,234.50": money as most of the app writes it. */
export const groupedMoney = (value: StoredAmount, currency?: string): string =>
  withCurrency(groupedNumber(roundToHundredths(finiteNumber(value))), currency);

/** "1,234.50" for money in and money out: a sign or a word beside it says which. */
export const unsignedMoney = (value: StoredAmount): string =>
  groupedNumber(roundShiftCash(Math.abs(finiteNumber(value))));

/** "-ZMW 1,234.50": the cash of shifts, and what storage centers hold. */
export const minusFirstMoney = (value: StoredAmount, currency?: string | null): string =>
  `${roundShiftCash(finiteNumber(value)) < 0 ? '-' : ''}${withCurrency(unsignedMoney(value), currency)}`;

/** "ZMW 1234.50": what is still being typed or worked out, written like the boxes beside it. */
export const plainMoney = (amount: number, currency: string): string =>
  `${currency} ${amount.toFixed(2)}`;

/** "ZMW 1,012.5": the total of a saved record, as short as the prices and discounts of its lines. */
export const shortRecordTotal = (lines: TotalledLines, currency: string): string =>
  `${currency} ${groupedQuantity(recordTotal(lines))}`;

/** "1234.5"; nothing counts as 0. */
export const plainQuantity = (value: unknown): string =>
  String(roundToHundredths(readNumber(value) ?? 0));

/** "1234.5", where a quantity that isn't known is a dash. */
export const quantityOrDash = (quantity: unknown): string =>
  typeof quantity === 'number' && Number.isFinite(quantity) ? plainQuantity(quantity) : '—';

/** "1,234.5". */
export const groupedQuantity = (value: number): string => {
  const [whole = '', decimals] = plainQuantity(value).split('.');
  return [groupThousands(whole), decimals].filter(Boolean).join('.');
};

/** "1 sale", "1,250 sales". */
export const countLabel = (count: number, singular: string, plural: string): string =>
  `${groupThousands(String(count))} ${count === 1 ? singular : plural}`;

/** "00042": the form in which people read out and search a record's number. */
export const paddedId = (id: unknown): string => String(id ?? '').padStart(5, '0');

/** The same for a saved record, in whole cents. */
export const recordTotal = (lines: TotalledLines): number => roundToHundredths(linesTotal(lines));
