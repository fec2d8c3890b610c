import type { Amount } from '../../state/records';
import { groupedMoney } from '../../ui/text/amounts';
import { centsOf } from '../owing';

/** What is wrong with a typed payment, or null. `owed` is null while the debt isn't known yet. */
export function paymentAmountProblem(
  amount: number,
  owed: number | null,
  customerName: string,
  currency: string,
): string | null {
  if (centsOf(amount) <= 0) return 'Enter an amount more than 0.';
  if (owed === null || centsOf(amount) <= centsOf(owed)) return null;
  return `That's more than ${customerName} owes (${groupedMoney(owed, currency)}).`;
}

/** "1250.50": the form in which the service takes an amount. */
export const amountForApi = (value: Amount | null | undefined): string =>
  (centsOf(value) / 100).toFixed(2);
