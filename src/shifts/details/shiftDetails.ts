/*
 * Turns a shift into label and value pairs for its details, split into cash, sales and notes. The
 * functions only read the shift and format it; hidden cash, an open shift and sales that are still
 * unsent decide which rows appear and what they say. The theme is passed in because the variance
 * carries its own colour.
 */
import type { Shift } from '../../state/records';
import { type GlassTokens, getPaymentMethodLabel, minusFirstMoney } from '../../ui';
import { cashLines, EXPECTED_CASH, shownCashLines } from '../cashLines';
import { varianceColor } from '../counting/VarianceText';
import { formatVariance, signedMoney, varianceTone } from '../shiftMoney';
import { isCashHidden, isShiftOpen } from '../shiftRules';
import { closingCashText, paymentTotalsRows, salesCount, shortDateTime } from '../shiftTexts';
import { UNSENT_SALES } from '../unsentSales';

/**
 * The value is plain text, unlike the rows around a count, which may hold an element; so a colour
 * has to travel beside it.
 */
export interface Detail {
  label: string;
  value: string;
  valueColor?: string;
}

/** "1 May 19:10 by Grace". */
const momentBy = (time: string | null | undefined, name: string | null | undefined): string =>
  [shortDateTime(time), name && `by ${name}`].filter(Boolean).join(' ');

/**
 * The order of the checks matters: an open shift shows a dash even when it lacks sales, and a
 * closed one that lacks sales names that reason instead of a sum that leaves them out.
 */
function varianceDetail(
  shift: Shift,
  currency: string,
  glass: GlassTokens,
  lacksSales: boolean,
): Detail {
  if (isShiftOpen(shift)) return { label: 'Variance', value: '—' };
  if (lacksSales) return { label: 'Variance', value: UNSENT_SALES };
  return {
    label: 'Variance',
    value: formatVariance(shift.shiftVariance, currency),
    valueColor: varianceColor(glass, varianceTone(shift.shiftVariance)),
  };
}

/**
 * A closing without a known name shows the time alone. The "Cash counted" row exists only once
 * there is a time of counting. For an open shift the expected cash is labelled "so far", since it
 * can still change.
 */
export const cashDetails = (
  shift: Shift,
  currency: string,
  glass: GlassTokens,
  lacksSales: boolean,
): Detail[] => [
  { label: 'Opened', value: shortDateTime(shift.shiftOpenedAt) },
  {
    label: 'Closed',
    value: isShiftOpen(shift)
      ? 'Still open'
      : momentBy(shift.shiftClosedAt, shift.shiftClosedByName),
  },
  ...(shift.shiftCountedAt
    ? [
        {
          label: 'Cash counted',
          value: momentBy(shift.shiftCountedAt, shift.shiftCountedByName),
        },
      ]
    : []),
  ...shownCashLines(cashLines(shift), shift).map(({ label, amount, sign }) => ({
    label: label === EXPECTED_CASH && isShiftOpen(shift) ? `${EXPECTED_CASH} so far` : label,
    value: signedMoney(amount, sign, currency),
  })),
  { label: 'Closing cash', value: closingCashText(shift, currency) },
  ...(isCashHidden(shift) ? [] : [varianceDetail(shift, currency, glass, lacksSales)]),
];

/**
 * The number of sales is always given, but the sums are left out with hidden cash, as the cash
 * total among them could give it away.
 */
export const salesDetails = (shift: Shift, currency: string): Detail[] => [
  { label: 'Sales', value: String(salesCount(shift)) },
  ...(isCashHidden(shift)
    ? []
    : [
        { label: 'Sales total', value: minusFirstMoney(shift.shiftSalesTotal, currency) },
        ...paymentTotalsRows(shift.shiftPaymentTotals).map(({ code, total }) => ({
          label: getPaymentMethodLabel(code),
          value: minusFirstMoney(total, currency),
        })),
      ]),
];

/**
 * One note is enough to show both rows, the missing one with an empty value; without either the
 * list is empty.
 */
export const noteDetails = ({ shiftOpeningNote, shiftClosingNote }: Shift): Detail[] =>
  shiftOpeningNote || shiftClosingNote
    ? [
        { label: 'When opening', value: shiftOpeningNote ?? '' },
        { label: 'When closing', value: shiftClosingNote ?? '' },
      ]
    : [];
