import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { Expense } from '../../state/records';
import { setActiveExpense } from '../../state/slices/expensesSlice';
import { store } from '../../state/store';
import { dayMonthYear, RecordCard, useAppNavigation } from '../../ui';
import { expenseAmountText, expenseCode } from './expenseTexts';

export const ExpenseCard = memo(function ExpenseCard({ expense }: { expense: Expense }) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  return (
    <RecordCard
      icon="cash-minus"
      code={expenseCode(expense)}
      title={expense.expenseName}
      note={`Made On • ${dayMonthYear(expense.expenseCreatedAt)}`}
      amount={expenseAmountText(expense, currency)}
      onPress={() => {
        store.dispatch(setActiveExpense(expense));
        navigation.navigate('ExpenseScreen');
      }}
    />
  );
});
