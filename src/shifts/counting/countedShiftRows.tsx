/*
 * Builds the label and value rows shown around a cash count, one list for before it and one for
 * after it. Both take the number of sales and the cash lines from the same two helpers, so a shift
 * reads alike in both. Figures that may be incomplete are shown as "…", and after the count the
 * `unsure` text also stands in for the variance. Where cash is hidden, the variance row is left
 * out altogether.
 */
import type { Shift } from '../../state/records';
import type { ValueRow } from '../../ui';
import { minusFirstMoney } from '../../ui/text/amounts';
import { cashLines, EXPECTED_CASH, OPENING_CASH, shownCashLines } from '../cashLines';
import { signedMoney } from '../shiftMoney';
import { isCashHidden } from '../shiftRules';
import { CLOSED_AUTOMATICALLY_TEXT, salesCount, shortDateTime } from '../shiftTexts';
import { VarianceText } from './VarianceText';

/**
 * Opening cash keeps its sum even when unsure, while every other cash line becomes "…". The lines
 * are matched by label, so the constants must stay the ones that cashLines uses.
 */
const cashRows = (shift: Shift, currency: string, isUnsure = false): ValueRow[] =>
  shownCashLines(cashLines(shift), shift).map(({ label, amount, sign }) => ({
    label,
    value: isUnsure && label !== OPENING_CASH ? '…' : signedMoney(amount, sign, currency),
    strong: label === EXPECTED_CASH,
  }));

const salesRow = (shift: Shift, isUnsure = false): ValueRow => ({
  label: 'Sales',
  value: isUnsure ? '…' : `${salesCount(shift)}`,
});

/** What the user should know of a shift while counting its cash. */
export const rowsBeforeCount = (shift: Shift, currency: string, isUnsure: boolean): ValueRow[] => [
  ...(shift.cashierName ? [{ label: 'Cashier', value: shift.cashierName }] : []),
  { label: 'Opened', value: shortDateTime(shift.shiftOpenedAt) || '—' },
  ...(shift.shiftAutoClosed
    ? [{ label: CLOSED_AUTOMATICALLY_TEXT, value: shortDateTime(shift.shiftClosedAt) || '—' }]
    : []),
  salesRow(shift, isUnsure),
  ...cashRows(shift, currency, isUnsure),
];

/** What came of the count. The variance is the service's, which may lack sales: `unsure` says why. */
export const rowsAfterCount = (
  shift: Shift,
  currency: string,
  unsure: string | null,
): ValueRow[] => [
  salesRow(shift, unsure !== null),
  ...cashRows(shift, currency, unsure !== null),
  { label: 'Closing cash', value: minusFirstMoney(shift.shiftClosingCash, currency) },
  ...(isCashHidden(shift)
    ? []
    : [
        {
          label: 'Variance',
          value: unsure ?? (
            <VarianceText value={shift.shiftVariance} currency={currency} withWord />
          ),
          strong: true,
        },
      ]),
];
