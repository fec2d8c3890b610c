import { ExpenseService } from '../../../server/services/ExpenseService';
import { useForm } from '../../../ui';
import { ExpenseFormScreen } from '../../expenses/ExpenseFormScreen';
import { expenseChecks, expenseFormOf } from '../../expenses/expenseForm';

export function AddExpenseScreen() {
  const form = useForm(expenseFormOf(null), expenseChecks);
  return (
    <ExpenseFormScreen
      title="New Expense"
      caption="Record an expense"
      idleText="Track money going out"
      button={{ label: 'Add Expense', icon: 'plus-circle-outline' }}
      form={form}
      send={ExpenseService.addExpense}
    />
  );
}
