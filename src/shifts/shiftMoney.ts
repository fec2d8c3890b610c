import { roundShiftCash } from '../state/money';
import { readNumber } from '../state/readNumber';
import type { Amount } from '../state/records';
import { minusFirstMoney, unsignedMoney, withCurrency } from '../ui/text/amounts';
import { readTyped } from '../ui/text/typedNumbers';

type StoredAmount = Amount | null | undefined;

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
  const counted = readTyped.eitherComma(countedText);
  const expected = readNumber(expectedCash);
  return counted === null || expected === null ? null : roundShiftCash(counted - expected);
}

export type VarianceTone = 'over' | 'short' | 'even';

export function varianceTone(value: StoredAmount): VarianceTone | null {
  const variance = readNumber(value);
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
