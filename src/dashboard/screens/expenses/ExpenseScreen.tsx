import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logFailure } from '../../../platform/log';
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
  doneWhen,
  type HeaderAction,
  Icon,
  Strong,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useLeaveRecord,
  useWrite,
} from '../../../ui';
import { expenseAmountText, expenseCode } from '../../expenses/expenseTexts';

const MESSAGE_MS = 3000;
const FAILED = 'An error occurred while saving the Expense!';

/** One expense. */
export function ExpenseScreen() {
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const expense = useAppSelector((state) => state.expenses.activeExpense);
  const [asking, setAsking] = useState(false);
  const { markAsDeleted, busy } = useDeleteExpense(() => setAsking(false));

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
      actions={actions}
      dialogs={
        <ConfirmDialog
          visible={asking}
          title="Action Alert"
          message="Are you sure you want to delete this expense?"
          cancelLabel="No"
          confirmLabel="Yes, I'm sure"
          destructive
          busy={busy}
          onCancel={() => setAsking(false)}
          onConfirm={() => expense && markAsDeleted(expense)}
        />
      }
    >
      {(shown) => <ExpenseDetails expense={shown} />}
    </DetailScreen>
  );
}

/** Only a clean success takes the expense off the list: after anything else it may still be there. */
function useDeleteExpense(closeDialog: () => void) {
  const storeId = useOpenStore()?.storeId;
  const leave = useLeaveRecord('expense');
  const { loadExpenses } = useAppDataLoader();
  const write = useWrite();

  const markAsDeleted = (expense: Expense) => {
    if (storeId === undefined) return;
    const remove = () => dispatchForStore(storeId, deleteExpense(expense));
    const stay = (text: string) => {
      closeDialog();
      showMessage(text, { ms: MESSAGE_MS });
    };
    void write.run(() => ExpenseService.deleteExpense(storeId, expense), {
      judge: doneWhen(({ success }) => success === true),
      done: () => {
        closeDialog();
        remove();
        showMessage('Expense Successfully Deleted', { ms: MESSAGE_MS });
        return write.leave(leave);
      },
      late: remove,
      refused: ({ errors }) => stay(firstErrorText(errors) ?? FAILED),
      unknown: (error) => {
        logFailure('Could not delete the expense', error);
        stay(FAILED);
        // It may be gone all the same, and the list should say so.
        loadExpenses(storeId).catch(() => {});
      },
    });
  };
  return { markAsDeleted, busy: write.busy };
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
