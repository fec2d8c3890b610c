import { linesTotal, nearestDecimal, roundPurchaseAmount } from '../../state/money';
import type { PurchaseItem } from '../../state/records';
import { moneyFromText, PAYMENT_METHOD_CASH } from '../../ui';

export const NOT_ENOUGH_CASH = 'Amount to be paid to supplier is not enough. Top up!';

/** What the supplier gets, to the cent. Below 0 when the discount is larger than the goods are worth. */
export const totalDue = (lines: readonly PurchaseItem[], discount: number): number =>
  roundPurchaseAmount(nearestDecimal(linesTotal(lines), 2) - discount);

export const isTooLittleCash = (method: string, paidText: string, due: number): boolean =>
  method === PAYMENT_METHOD_CASH && moneyFromText(paidText) < due;

/** An amount typed for cash counts for every method; none, or 0, stands for all that is due. */
export const amountPaid = (paidText: string, due: number): number => moneyFromText(paidText) || due;
