import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Dialog, Text } from 'react-native-paper';
import { ShiftService } from '../../server/services/ShiftService';
import type { RecordId } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import { readNumber } from '../../state/readNumber';
import type { Shift } from '../../state/records';
import { DialogBody, KeyboardAwareDialog, useReading, ValueRows } from '../../ui';
import { awaitsCount, isCashHidden, isShiftOpen } from '../shiftRules';
import { fetchShift, readShift, shiftChanged, shiftOutcomes } from '../shiftWrites';
import { useNewestShift } from '../useNewestShift';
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
  const [shift, take] = useNewestShift(given);
  const texts = COUNTS[kind];
  const form = useCashForm(`shift:${shift.shiftId}`);
  const [counted, setCounted] = useState<Shift | null>(null);
  // Others sell and pay into the same drawer: held against older figures, their cash looks left over.
  const { data: newest } = useReading({
    question: storeId === undefined ? null : `${storeId}:${given.shiftId}`,
    failure: 'Could not load the shift to count',
    read: () => readShift(storeId ?? 0, given.shiftId),
  });
  useEffect(() => {
    if (!newest || storeId === undefined) return;
    take(newest);
    shiftChanged(storeId, newest);
  }, [newest, storeId, take]);

  const save = () => {
    if (storeId === undefined) return;
    const cash = form.readCash('Enter the cash you counted (0 or more).');
    if (cash === null) return;
    void form.sending.run(
      () => ShiftService[kind](Number(storeId), shift.shiftId, cash, form.note),
      {
        ...shiftOutcomes({
          done: (changed) => {
            shiftChanged(storeId, changed);
            setCounted(changed);
          },
          refused: texts.refused,
          lookAgain: async () => {
            const current = await fetchShift(storeId, shift.shiftId);
            if (!current) return;
            shiftChanged(storeId, current);
            // Only the answer was lost: the shift holds this very count.
            if (isCounted(current) && readNumber(current.shiftClosingCash) === cash) {
              setCounted(current);
            }
          },
        }),
        lost: { happened: texts.happened, look: 'look at the shift in the list of shifts' },
        log: texts.log,
      },
    );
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
        disabled={form.sending.busy}
      />
    </CashFormDialog>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 6 },
  above: { marginBottom: 16 },
});
