/*
 * Adds, changes, lists and deletes a store's expenses, with `plainWithStatus` for the writes and
 * `plain` for the list.
 */
import type { RecordId } from '../../state/ids';
import type { Expense } from '../../state/records';
import { call, plain, plainWithStatus } from './call';

type ExpenseAnswer = { expense: Expense };

const expenses = (storeId: RecordId) => `/store/${storeId}/expenses`;

export const ExpenseService = {
  addExpense: (storeId: RecordId, expense: object) =>
    call<ExpenseAnswer>(plainWithStatus, 'POST', `${expenses(storeId)}/add`, expense),
  // The expense brings its own id, which fills the path and also stays in the body, because the
  // object is sent whole. The type therefore accepts any form that has an `expenseId`.
  updateExpense: <Form extends { expenseId: RecordId }>(storeId: RecordId, expense: Form) =>
    call<ExpenseAnswer>(
      plainWithStatus,
      'PUT',
      `${expenses(storeId)}/update/${expense.expenseId}`,
      expense,
    ),
  getExpenses: (storeId: RecordId) =>
    call<{ expenses: Expense[] }>(plain, 'GET', expenses(storeId)),
  deleteExpense: (storeId: RecordId, expense: Pick<Expense, 'expenseId'>) =>
    call(plainWithStatus, 'DELETE', `${expenses(storeId)}/delete/${expense.expenseId}`),
};
