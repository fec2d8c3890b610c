import { finiteNumber } from '../state/money';
import type { Shift } from '../state/records';
import type { CashSign } from './shiftMoney';
import { isCashHidden } from './shiftRules';

interface CashLine {
  label: string;
  amount: number;
  sign: CashSign;
}

export const OPENING_CASH = 'Opening cash';
export const EXPECTED_CASH = 'Expected cash';

/** The way from the opening cash to the expected cash. All of it is the service's reckoning. */
export const cashLines = (shift: Shift): CashLine[] => [
  { label: OPENING_CASH, amount: finiteNumber(shift.shiftOpeningCash), sign: '' },
  { label: 'Cash sales', amount: finiteNumber(shift.shiftCashSalesTotal), sign: '' },
  { label: 'Cash refunds', amount: finiteNumber(shift.shiftCashRefunds), sign: '−' },
  { label: 'Customer payments', amount: finiteNumber(shift.shiftCustomerPayments), sign: '+' },
  { label: 'Paid in', amount: finiteNumber(shift.shiftPaidIn), sign: '+' },
  { label: 'Paid out', amount: finiteNumber(shift.shiftPaidOut), sign: '−' },
  { label: EXPECTED_CASH, amount: finiteNumber(shift.shiftExpectedCash), sign: '' },
];

/** Whoever may not see the cash still knows what they counted at the start. */
export const shownCashLines = (lines: CashLine[], shift: Shift): CashLine[] =>
  isCashHidden(shift) ? lines.filter(({ label }) => label === OPENING_CASH) : lines;
