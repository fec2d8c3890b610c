import { useAppDataLoader } from '../../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../../state/accessRights';
import { useCurrency } from '../../../state/openStore';
import type { Expense } from '../../../state/records';
import { useAppSelector } from '../../../state/store';
import { RecordListScreen, useAppNavigation, useStoreMenu } from '../../../ui';
import { ExpenseCard } from '../../expenses/ExpenseCard';
import { useAnnouncedLoad } from '../../useAnnouncedLoad';

const renderItem = ({ item }: { item: Expense }) => <ExpenseCard expense={item} />;

export function ExpensesScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const currency = useCurrency();
  const expenses = useAppSelector((state) => state.expenses.expenses);
  const { loadExpenses } = useAppDataLoader();
  const refresh = useAnnouncedLoad(loadExpenses, 'Getting Expenses...');
  const add = () => navigation.navigate('AddExpenseScreen');
  const mayAdd = canUserDo('expense.create');

  return (
    <RecordListScreen
      title="Expenses"
      onMenuPress={openMenu}
      mayList={canUserDo('expense.list')}
      filledBy={loadExpenses}
      onRefresh={refresh}
      periodCards={{ list: 'expenses', records: expenses, currency }}
      records={expenses}
      empty={{
        text: "You don't have any Expenses",
        button: mayAdd ? { label: 'Add Expense', icon: 'plus', onPress: add } : undefined,
      }}
      list={{ searchableField: 'expenseName', createdAtField: 'expenseCreatedAt', renderItem }}
      buttons={mayAdd ? [{ icon: 'plus', label: 'New expense', onPress: add }] : []}
    />
  );
}
