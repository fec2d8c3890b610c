import { toHundredths } from '../../state/money';
import type { Customer } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import {
  moneyFromText,
  SALE_METHOD_CASH,
  SALE_METHOD_CASH_CREDIT,
  SALE_METHOD_CREDIT,
} from '../../ui';
import { NO_METHOD } from '../cart/saleDraft';

const METHOD_MISSING = 'Choose how the customer pays';
export const CASH_SHORT_MESSAGE = 'Amount paid by customer is not enough. Ask them to top up!';
export const WALK_IN_CREDIT_MESSAGE =
  "Pick a customer to sell on credit. The walk-in customer can't owe money.";
export const PAID_NOW_TOO_MUCH = "Paid now can't be more than the total.";

/** What is recorded for the picked way of paying and the typed amount. */
export function salePayment(
  picked: string,
  typed: number,
  total: number,
): { paymentMethod: string; amountPaid: number } {
  // All the cash handed over is recorded; the change is its difference to the total.
  if (picked === SALE_METHOD_CASH) return { paymentMethod: picked, amountPaid: typed };
  if (picked !== SALE_METHOD_CREDIT) return { paymentMethod: picked, amountPaid: total };
  return toHundredths(typed) > 0
    ? { paymentMethod: SALE_METHOD_CASH_CREDIT, amountPaid: typed }
    : { paymentMethod: picked, amountPaid: 0 };
}

/** What stays on the customer's account. */
export const onAccountAmount = (paidNow: number, total: number): number =>
  Math.max(0, toHundredths(total) - toHundredths(paidNow)) / 100;

export const creditNeedsCustomer = (picked: string, customer: Customer | null): boolean =>
  picked === SALE_METHOD_CREDIT && (!customer || isDefaultCustomer(customer));

interface PaymentInput {
  method: string;
  /** As it stands in the amount box. */
  typed: string;
  total: number;
  customer: Customer | null;
}

/** What is wrong with the payment, or null. */
export function paymentProblem({ method, typed, total, customer }: PaymentInput): string | null {
  const paid = toHundredths(moneyFromText(typed));
  const due = toHundredths(total);
  if (method === NO_METHOD) return METHOD_MISSING;
  if (method === SALE_METHOD_CASH) {
    return typed.trim() === '' || paid < due ? CASH_SHORT_MESSAGE : null;
  }
  if (creditNeedsCustomer(method, customer)) return WALK_IN_CREDIT_MESSAGE;
  return method === SALE_METHOD_CREDIT && paid > due ? PAID_NOW_TOO_MUCH : null;
}
