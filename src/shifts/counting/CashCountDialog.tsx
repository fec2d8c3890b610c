import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog, Text } from 'react-native-paper';
import { ShiftService } from '../../server/services/ShiftService';
import type { RecordId } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import type { Shift } from '../../state/records';
import { Button, DialogBody, KeyboardAwareDialog, ValueRows } from '../../ui';
import { awaitsCount, isCashHidden, isShiftOpen } from '../shiftRules';
import { useShiftChange } from '../useShiftChange';
import { CashCountedField } from './CashCountedField';
import { CashFormDialog, useCashForm } from './CashFormDialog';
import { rowsAfterCount, rowsBeforeCount } from './countedShiftRows';

/** What sets closing an open shift apart from counting one that was closed automatically. */
const COUNTS = {
  close: {
    title: 'Close shift',
    doneTitle: 'Shift closed',
    notePlaceholder: 'Anything to add about this shift?',
    refused: 'Could not close the shift.',
    happened: 'The shift has been closed',
    log: 'Could not close the shift',
  },
  count: {
    title: 'Count cash',
    doneTitle: 'Cash counted',
    notePlaceholder: undefined,
    refused: 'Could not save the count.',
    happened: 'The count has been saved',
    log: 'Could not count the shift',
  },
} as const;

const isCounted = (shift: Shift): boolean => !isShiftOpen(shift) && !awaitsCount(shift);

interface CountDialogProps {
  visible: boolean;
  shift: Shift | null;
  onDismiss: () => void;
}

interface CashCountProps {
  kind: keyof typeof COUNTS;
  shift: Shift;
  storeId: RecordId | undefined;
  currency: string;
  onCounted?: (shift: Shift) => void;
  onDismiss: () => void;
}

/** Closes an open shift with the cash in its drawer. The store is the open one unless another is named. */
export function CloseShiftDialog({
  visible,
  shift,
  storeId,
  currency,
  onClosed,
  onDismiss,
}: CountDialogProps & {
  storeId?: RecordId;
  currency?: string;
  onClosed?: (shift: Shift) => void;
}) {
  const store = useOpenStore();
  return visible && shift ? (
    <CashCount
      kind="close"
      shift={shift}
      storeId={storeId ?? store?.storeId}
      currency={currency ?? store?.storeCurrency ?? ''}
      onCounted={onClosed}
      onDismiss={onDismiss}
    />
  ) : null;
}

/** Adds the count to a shift that the service closed by itself. */
export function CountShiftDialog({
  visible,
  shift,
  onCounted,
  onDismiss,
}: CountDialogProps & { onCounted?: (shift: Shift) => void }) {
  const store = useOpenStore();
  return visible && shift ? (
    <CashCount
      kind="count"
      shift={shift}
      storeId={store?.storeId}
      currency={store?.storeCurrency ?? ''}
      onCounted={onCounted}
      onDismiss={onDismiss}
    />
  ) : null;
}

function CashCount({
  kind,
  shift: given,
  storeId,
  currency,
  onCounted,
  onDismiss,
}: CashCountProps) {
  const texts = COUNTS[kind];
  const form = useCashForm(`shift:${given.shiftId}`);
  // Others sell and pay into the same drawer: held against older figures, their cash looks left over.
  const { shift, problem, change } = useShiftChange({ given, storeId, sending: form.sending });
  const [counted, setCounted] = useState<Shift | null>(null);

  const save = () => {
    if (storeId === undefined) return;
    const cash = form.readCash('Enter the cash you counted (0 or more).');
    if (cash === null) return;
    void change({
      send: () => ShiftService[kind](Number(storeId), shift.shiftId, cash, form.note),
      refused: texts.refused,
      lost: { happened: texts.happened, look: 'look at the shift in the list of shifts' },
      log: texts.log,
      isDone: isCounted,
      done: setCounted,
    });
  };

  if (counted) {
    const finish = () => {
      onCounted?.(counted);
      onDismiss();
    };
    return (
      <KeyboardAwareDialog visible onDismiss={finish}>
        <Dialog.Title>{texts.doneTitle}</Dialog.Title>
        <DialogBody contentContainerStyle={styles.rows}>
          {kind === 'close' && isCashHidden(counted) ? <Text>Shift closed.</Text> : null}
          <ValueRows dense rows={rowsAfterCount(counted, currency)} />
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={finish}>Done</Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
    );
  }

  return (
    <CashFormDialog
      title={texts.title}
      form={form}
      problem={problem}
      notePlaceholder={isCashHidden(shift) ? texts.notePlaceholder : undefined}
      onConfirm={save}
      onCancel={onDismiss}
    >
      <View style={[styles.rows, styles.above]}>
        <ValueRows dense rows={rowsBeforeCount(shift, currency)} />
      </View>
      <CashCountedField
        value={form.cash}
        onChangeText={form.typeCash}
        currency={currency}
        expectedCash={shift.shiftExpectedCash}
        showVariance={!isCashHidden(shift)}
      />
    </CashFormDialog>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 6 },
  above: { marginBottom: 16 },
});
