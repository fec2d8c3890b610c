import { RecordForm } from '../../../ui';
import { ExpenseFormHead } from '../../expenses/ExpenseFormHead';
import { expenseForm } from '../../expenses/expenseForm';

export const AddExpenseScreen = () => (
  <RecordForm
    kind={expenseForm}
    action="add"
    head={({ amount }) => (
      <ExpenseFormHead
        caption="Record an expense"
        amount={amount}
        idleText="Track money going out"
      />
    )}
  />
);
