import { ExpenseService } from '../../server/services/ExpenseService';
import type { RecordId } from '../../state/ids';
import type { Expense } from '../../state/records';
import { saveExpense } from '../../state/slices/expensesSlice';
import { type FieldCheck, plainMoney, type RecordKind, readTyped, UNKNOWN_PROBLEM } from '../../ui';

interface ExpenseTexts {
  name: string;
  amount: string;
  description: string;
}

const isAmount = (typed: string): boolean => (readTyped.beforeNote(typed) ?? 0) > 0;

export const expenseChecks: readonly FieldCheck<ExpenseTexts>[] = [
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
  const amount = readTyped.beforeNote(typed) ?? 0;
  return amount > 0 ? plainMoney(amount, currency).trim() : null;
}

/** The service wants the whole record, and sets the times itself. */
const bodyOf = (
  storeId: RecordId,
  { name, amount, description }: ExpenseTexts,
  expenseId: RecordId = 0,
): Expense => ({
  expenseId,
  storeId,
  expenseName: name,
  expenseDescription: description,
  expenseAmount: readTyped.beforeNote(amount) ?? 0,
  expenseCreatedAt: '',
  expenseUpdatedAt: '',
});

export const expenseForm: RecordKind<'expense', Expense, ExpenseTexts> = {
  noun: 'expense',
  idOf: ({ expenseId }) => expenseId,
  valuesOf: (expense) => ({
    name: expense?.expenseName ?? '',
    amount: String(expense?.expenseAmount ?? ''),
    description: expense?.expenseDescription ?? '',
  }),
  fields: {
    name: { label: 'Expense name', labelAbove: true, placeholder: 'e.g. Electricity bill' },
    amount: {
      label: 'Amount',
      labelAbove: true,
      placeholder: '0.00',
      keyboardType: 'numeric',
      money: true,
    },
    description: {
      label: 'Description',
      labelAbove: true,
      placeholder: 'What is this expense for?',
      multiline: true,
      numberOfLines: 4,
    },
  },
  checks: expenseChecks,
  sameness: ({ name, amount }) => `${readTyped.beforeNote(amount)} ${name}`,
  add: (storeId, texts) => ExpenseService.addExpense(storeId, bodyOf(storeId, texts)),
  update: (storeId, texts, id) => ExpenseService.updateExpense(storeId, bodyOf(storeId, texts, id)),
  saved: saveExpense,
  list: 'loadExpenses',
  listed: ({ expenses }) => expenses.expenses,
  active: ({ expenses }) => expenses.activeExpense,
  // The service names what is wrong and gives the details beside it.
  refused: ({ message, errors }) => {
    if (!errors) return UNKNOWN_PROBLEM;
    const [first] = Array.isArray(errors) ? errors : [];
    return {
      title: message || UNKNOWN_PROBLEM.title,
      text: typeof first === 'string' ? first : '',
    };
  },
};
