import { useEffect } from 'react';
import { ExpenseService } from '../../../server/services/ExpenseService';
import { useAppSelector } from '../../../state/store';
import { useForm } from '../../../ui';
import { ExpenseFormScreen } from '../../expenses/ExpenseFormScreen';
import { expenseChecks, expenseFormOf } from '../../expenses/expenseForm';
import { expenseCode } from '../../expenses/expenseTexts';

export function EditExpenseScreen() {
  const expense = useAppSelector((state) => state.expenses.activeExpense);
  const form = useForm(expenseFormOf(expense), expenseChecks);
  const { fill } = form;
  useEffect(() => fill(expenseFormOf(expense)), [expense, fill]);
  return (
    <ExpenseFormScreen
      title="Edit Expense"
      caption={expenseCode(expense)}
      idleText="Update expense details"
      button={{ label: 'Update Expense', icon: 'content-save-outline' }}
      form={form}
      expenseId={expense?.expenseId}
      send={ExpenseService.updateExpense}
    />
  );
}
