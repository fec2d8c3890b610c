import type { Expense } from '../../state/records';
import { type FieldCheck, withDecimalPoint } from '../../ui';

export interface ExpenseForm {
  name: string;
  amount: string;
  description: string;
}

export const expenseFormOf = (expense: Expense | null): ExpenseForm => ({
  name: expense?.expenseName ?? '',
  amount: String(expense?.expenseAmount ?? ''),
  description: expense?.expenseDescription ?? '',
});

/** The amount that the text begins with, not rounded: "1,500 for fuel" is 1500. Null when there is none. */
export function readExpenseAmount(typed: string): number | null {
  const amount = Number.parseFloat(withDecimalPoint(typed.trimStart()));
  return Number.isFinite(amount) ? amount : null;
}

const isAmount = (typed: string): boolean => (readExpenseAmount(typed) ?? 0) > 0;

export const expenseChecks: readonly FieldCheck<ExpenseForm>[] = [
  { field: 'name', problem: ({ name }) => name === '' && 'Expense name is required' },
  {
    field: 'amount',
    problem: ({ amount }) => !isAmount(amount) && 'Amount is required and must be greater than 0',
  },
  {
    field: 'description',
    problem: ({ description }) => description === '' && 'Expense description is required',
  },
];

/** "ZMW 1250.50", or null until an amount above 0 is typed. */
export function amountPreview(typed: string, currency: string): string | null {
  const amount = readExpenseAmount(typed) ?? 0;
  return amount > 0 ? [currency, amount.toFixed(2)].filter(Boolean).join(' ') : null;
}

const createNewExpense = (): Expense => ({
  expenseId: 0,
  storeId: 0,
  expenseName: '',
  expenseDescription: '',
  expenseAmount: 0,
  expenseCreatedAt: '',
  expenseUpdatedAt: '',
});

/** What is sent of a checked form. */
export const expenseBody = (
  { name, amount, description }: ExpenseForm,
  ids: Partial<Pick<Expense, 'expenseId' | 'storeId'>>,
): Expense => ({
  ...createNewExpense(),
  ...ids,
  expenseName: name,
  expenseAmount: readExpenseAmount(amount) ?? 0,
  expenseDescription: description,
});
