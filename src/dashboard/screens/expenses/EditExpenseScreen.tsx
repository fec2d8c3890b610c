import { useAppSelector } from '../../../state/store';
import { RecordForm } from '../../../ui';
import { ExpenseFormHead } from '../../expenses/ExpenseFormHead';
import { expenseForm } from '../../expenses/expenseForm';
import { expenseCode } from '../../expenses/expenseTexts';

export function EditExpenseScreen() {
  const expense = useAppSelector((state) => state.expenses.activeExpense);
  return (
    <RecordForm
      kind={expenseForm}
      action="update"
      record={expense}
      head={({ amount }) => (
        <ExpenseFormHead
          caption={expenseCode(expense)}
          amount={amount}
          idleText="Update expense details"
        />
      )}
    />
  );
}
