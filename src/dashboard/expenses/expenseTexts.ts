import type { Expense } from '../../state/records';
import { paddedId } from '../../ui';

/** "Expense • 00042". */
export const expenseCode = (expense: Pick<Expense, 'expenseId'> | null): string =>
  `Expense • ${expense?.expenseId ? paddedId(expense.expenseId) : '—'}`;

/** The amount as the record holds it. */
export const expenseAmountText = ({ expenseAmount }: Expense, currency: string): string =>
  `${currency} ${expenseAmount}`.trim();
