import { roundShiftCash } from '../state/money';
import type { Amount } from '../state/records';
import { minusFirstMoney, unsignedMoney, withCurrency } from '../ui/text/amounts';

type StoredAmount = Amount | null | undefined;

/** A stored amount as a number, or null when there is none. */
export function amount(value: StoredAmount): number | null {
  if (value === null || value === undefined || value === '') return null;
  const number = Number(value);
  return Number.isFinite(number) ? number : null;
}

/** "12,50" is twelve and a half: the comma before one or two last digits is a decimal one, unless a point is. */
const withDecimalPoint = (text: string): string =>
  text.includes('.') ? text : text.replace(/,(\d{1,2})$/, '.$1');

/** Typed cash: 0 or more, with at most two decimals. All other commas group digits. Null for anything else. */
export function parseCash(typed: string): number | null {
  const text = withDecimalPoint(typed.trim()).replaceAll(',', '');
  return /^(\d+(\.\d{0,2})?|\.\d{1,2})$/.test(text) ? roundShiftCash(Number(text)) : null;
}

/** How a cash line counts towards the cash in the drawer. */
export type CashSign = '+' | '−' | '';

/** "+ ZMW 5.00": for cash lines that say themselves whether money came in or went out. */
export const signedMoney = (
  value: StoredAmount,
  sign: CashSign,
  currency?: string | null,
): string => `${sign ? `${sign} ` : ''}${minusFirstMoney(value, currency)}`;

/** Counted minus expected while the cash is being typed, or null when either is missing. */
export function variancePreview(countedText: string, expectedCash: StoredAmount): number | null {
  const counted = parseCash(countedText);
  const expected = amount(expectedCash);
  return counted === null || expected === null ? null : roundShiftCash(counted - expected);
}

export type VarianceTone = 'over' | 'short' | 'even';

export function varianceTone(value: StoredAmount): VarianceTone | null {
  const variance = amount(value);
  if (variance === null) return null;
  const rounded = roundShiftCash(variance);
  if (rounded === 0) return 'even';
  return rounded > 0 ? 'over' : 'short';
}

const VARIANCE_SIGNS: Record<VarianceTone, string> = { over: '+', short: '-', even: '' };

export function formatVariance(value: StoredAmount, currency?: string | null): string {
  const tone = varianceTone(value);
  return tone === null
    ? '—'
    : `${VARIANCE_SIGNS[tone]}${withCurrency(unsignedMoney(value), currency)}`;
}
