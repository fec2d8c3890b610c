import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstErrorText } from '../../../server/envelope';
import { dispatchForStore } from '../../../server/loader/openStore';
import { useAppDataLoader } from '../../../server/loader/useAppDataLoader';
import { ExpenseService } from '../../../server/services/ExpenseService';
import { useAppAccessControl } from '../../../state/accessRights';
import { useCurrency, useOpenStore } from '../../../state/openStore';
import type { Expense } from '../../../state/records';
import { deleteExpense } from '../../../state/slices/expensesSlice';
import { useAppSelector } from '../../../state/store';
import {
  Caps,
  ConfirmDialog,
  DateUtil,
  DetailRow,
  DetailScreen,
  type HeaderAction,
  Icon,
  recordThing,
  Strong,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useLeaveRecord,
  useSending,
} from '../../../ui';
import { expenseAmountText, expenseCode } from '../../expenses/expenseTexts';

const MESSAGE_MS = 3000;
const FAILED = 'An error occurred while saving the Expense!';

export function ExpenseScreen() {
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const { loadExpenses } = useAppDataLoader();
  const expense = useAppSelector((state) => state.expenses.activeExpense);
  const [asking, setAsking] = useState(false);
  const { markAsDeleted, ...sending } = useDeleteExpense(expense, asking, () => setAsking(false));

  const actions: HeaderAction[] = [];
  if (canUserDo('expense.update')) {
    actions.push({
      icon: 'pencil',
      label: 'Edit',
      onPress: () => navigation.navigate('EditExpenseScreen'),
    });
  }
  if (canUserDo('expense.delete')) {
    actions.push({ icon: 'trash-can-outline', label: 'Delete', onPress: () => setAsking(true) });
  }
  return (
    <DetailScreen
      title="Expense"
      kind="expense"
      record={expense}
      filledBy={loadExpenses}
      actions={actions}
      dialogs={
        <ConfirmDialog
          visible={asking}
          title="Action Alert"
          message="Are you sure you want to delete this expense?"
          cancelLabel="No"
          confirmLabel="Yes, I'm sure"
          destructive
          sending={sending}
          onCancel={() => setAsking(false)}
          onConfirm={markAsDeleted}
        />
      }
    >
      {(shown) => <ExpenseDetails expense={shown} />}
    </DetailScreen>
  );
}

function useDeleteExpense(expense: Expense | null, asking: boolean, closeDialog: () => void) {
  const storeId = useOpenStore()?.storeId;
  const leave = useLeaveRecord('expense');
  const { loadExpenses } = useAppDataLoader();
  const sending = useSending({
    things: asking ? [recordThing('expense', storeId, expense?.expenseId ?? null)] : [],
  });

  const markAsDeleted = () => {
    if (storeId === undefined || !expense) return;
    void sending.run(() => ExpenseService.deleteExpense(storeId, expense), {
      done: () => {
        closeDialog();
        dispatchForStore(storeId, deleteExpense(expense));
        showMessage('Expense Successfully Deleted', { ms: MESSAGE_MS });
        return sending.leave(leave);
      },
      refused: ({ errors }) => {
        closeDialog();
        return firstErrorText(errors) ?? FAILED;
      },
      lost: { happened: 'The expense has been deleted', look: 'look at your expenses' },
      unclear: closeDialog,
      lookAgain: () => loadExpenses(storeId),
      log: 'Could not delete the expense',
    });
  };
  return { ...sending, markAsDeleted };
}

function ExpenseDetails({ expense }: { expense: Expense }) {
  const amount = expenseAmountText(expense, useCurrency());
  return (
    <>
      <View style={styles.summary}>
        <View style={styles.code}>
          <Icon name="cash-100" size={22} color="#fff" />
          <Caps color="#fff">{expenseCode(expense)}</Caps>
        </View>
        <Strong color="#fff" style={styles.name}>
          {expense.expenseName}
        </Strong>
        <Strong color="#fff" style={styles.amount}>
          {amount}
        </Strong>
      </View>
      <SurfaceCard>
        <DetailRow label="Expense Name" value={expense.expenseName} divider={false} />
        <DetailRow label="Amount" value={amount} />
        <DetailRow label="Expense Description" value={expense.expenseDescription} />
        <DetailRow
          label="Expense Made on "
          value={DateUtil.toHumanReadable(expense.expenseCreatedAt)}
        />
      </SurfaceCard>
    </>
  );
}

const styles = StyleSheet.create({
  // Dark in both themes, as money that is gone.
  summary: {
    backgroundColor: 'rgb(52,73,102)',
    borderRadius: 18,
    padding: 16,
    gap: 8,
    marginBottom: 12,
  },
  code: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { fontSize: 22, lineHeight: 28 },
  amount: { fontSize: 18, textAlign: 'right' },
});
