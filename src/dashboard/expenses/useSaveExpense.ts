import { useState } from 'react';
import { logFailure } from '../../platform/log';
import type { ApiEnvelope } from '../../server/envelope';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { Expense } from '../../state/records';
import { addExpense, setActiveExpense, updateExpense } from '../../state/slices/expensesSlice';
import { store } from '../../state/store';
import { type Problem, UNKNOWN_PROBLEM, useAppNavigation, useWrite } from '../../ui';

export type ExpenseAnswer = ApiEnvelope<{ expense?: Expense }>;

function judge({ success, errors, data }: ExpenseAnswer) {
  if (success === false && errors) return 'refused';
  return success !== false && data?.expense ? 'done' : 'unknown';
}

const refusalOf = ({ message, errors }: ExpenseAnswer): Problem => {
  const first = Array.isArray(errors) ? errors[0] : null;
  return {
    title: message || UNKNOWN_PROBLEM.title,
    text: typeof first === 'string' ? first : '',
  };
};

/** Puts what the service stored into the list, and on screen where that expense is still shown. */
function keepExpense(storeId: RecordId, expense: Expense): void {
  const { expenses, activeExpense } = store.getState().expenses;
  const isSame = (other: Expense | null) => sameAsTexts(other?.expenseId, expense.expenseId);
  dispatchForStore(storeId, expenses.some(isSame) ? updateExpense(expense) : addExpense(expense));
  if (isSame(activeExpense)) dispatchForStore(storeId, setActiveExpense(expense));
}

/** Sends the form of an expense and goes back once the service has it. */
export function useSaveExpense(storeId: RecordId | undefined) {
  const navigation = useAppNavigation();
  const { loadExpenses } = useAppDataLoader();
  const write = useWrite();
  const [problem, setProblem] = useState<Problem | null>(null);

  const save = (send: (storeId: RecordId) => Promise<ExpenseAnswer>) => {
    if (storeId === undefined) return;
    const keep = ({ data }: ExpenseAnswer) => {
      if (data?.expense) keepExpense(storeId, data.expense);
    };
    void write.run(() => send(storeId), {
      judge,
      done: (answer) => {
        keep(answer);
        return write.leave(navigation.goBack);
      },
      late: keep,
      refused: (answer) => setProblem(refusalOf(answer)),
      unknown: (error) => {
        logFailure('Could not save the expense', error);
        setProblem(UNKNOWN_PROBLEM);
        // It may have been recorded all the same, and the user should see that before trying again.
        loadExpenses(storeId).catch(() => {});
      },
    });
  };
  return { save, busy: write.busy, problem, closeProblem: () => setProblem(null) };
}
