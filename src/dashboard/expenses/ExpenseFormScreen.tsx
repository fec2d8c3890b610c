import { StyleSheet, View } from 'react-native';
import type { RecordId } from '../../state/ids';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { Expense } from '../../state/records';
import {
  Caps,
  type Form,
  FormScreen,
  Icon,
  type IconName,
  MessageDialog,
  SoftActionButton,
  Strong,
  SurfaceCard,
  TextField,
  useAppNavigation,
  useGlass,
  useHardwareBack,
} from '../../ui';
import { amountPreview, type ExpenseForm, expenseBody } from './expenseForm';
import { type ExpenseAnswer, useSaveExpense } from './useSaveExpense';

interface ExpenseFormScreenProps {
  title: string;
  /** The small line over the amount. */
  caption: string;
  /** Stands in the amount's place until one is typed. */
  idleText: string;
  button: { label: string; icon: IconName };
  form: Form<ExpenseForm>;
  expenseId?: RecordId;
  send: (storeId: RecordId, expense: Expense) => Promise<ExpenseAnswer>;
}

/** The form that both adds and changes an expense. */
export function ExpenseFormScreen(props: ExpenseFormScreenProps) {
  const { title, caption, idleText, button, form, expenseId = 0, send } = props;
  const { goBack } = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  const currency = useCurrency();
  const { save, busy, problem, closeProblem } = useSaveExpense(storeId);
  useHardwareBack(goBack);

  const submit = () => {
    if (!form.check()) return;
    save((id) => send(id, expenseBody(form.values, { storeId: id, expenseId })));
  };
  return (
    <FormScreen title={title} onBackPress={goBack}>
      <Head caption={caption} text={amountPreview(form.values.amount, currency) ?? idleText} />
      <SurfaceCard>
        <TextField
          label="Expense name"
          labelAbove
          placeholder="e.g. Electricity bill"
          {...form.field('name')}
        />
        <TextField
          label="Amount"
          labelAbove
          placeholder="0.00"
          keyboardType="numeric"
          prefix={currency}
          {...form.field('amount')}
        />
        <TextField
          label="Description"
          labelAbove
          placeholder="What is this expense for?"
          multiline
          numberOfLines={4}
          {...form.field('description')}
        />
      </SurfaceCard>
      <SoftActionButton
        size="lg"
        icon={button.icon}
        label={button.label}
        loading={busy}
        disabled={busy}
        onPress={submit}
      />
      <MessageDialog
        visible={problem !== null}
        icon="alert"
        title={problem?.title ?? ''}
        text={problem?.text}
        onClose={closeProblem}
      />
    </FormScreen>
  );
}

function Head({ caption, text }: { caption: string; text: string }) {
  const glass = useGlass();
  return (
    <SurfaceCard style={styles.head}>
      <View style={[styles.tile, { backgroundColor: glass.dangerSoftBg }]}>
        <Icon name="cash-minus" size={24} color={glass.dangerSoftFg} />
      </View>
      <View style={styles.texts}>
        <Caps>{caption}</Caps>
        <Strong style={styles.amount}>{text}</Strong>
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: { width: 48, height: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  amount: { fontSize: 17 },
});
