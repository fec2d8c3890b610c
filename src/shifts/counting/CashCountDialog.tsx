/*
 * Lets a cashier enter the cash counted in the drawer, either to close an open shift or to add the
 * count to one already closed. Both dialogs render the same CashCount, which takes its wording and
 * its service call from the kind. The form holds what is typed, useShiftChange supplies the shift
 * to show and sends the count, and once that is done the dialog turns into a page of results. The
 * caller hears of the count when that page is left.
 */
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
    look: 'see whether it is still open',
    log: 'Could not close the shift',
  },
  count: {
    title: 'Count cash',
    doneTitle: 'Cash counted',
    notePlaceholder: undefined,
    refused: 'Could not save the count.',
    happened: 'The count has been saved',
    look: 'look at the shift in the list of shifts',
    log: 'Could not count the shift',
  },
} as const;

/**
 * Being closed is not enough: a shift that closed by itself is no longer open but still awaits its
 * count, so for the 'count' kind the first test holds before anything is sent.
 */
const isCounted = (shift: Shift): boolean => !isShiftOpen(shift) && !awaitsCount(shift);

interface CountDialogProps {
  visible: boolean;
  shift: Shift | null;
  onDismiss: () => void;
}

/** The open store unless another is named. */
interface ShiftStore {
  storeId?: RecordId;
  currency?: string;
}

type OnCounted = (shift: Shift) => void;

/**
 * CashCount is mounted only while the dialog is visible with a shift. Hiding it throws away the
 * typed cash, the note and the results page, so the next opening starts empty.
 */
export const CloseShiftDialog = ({
  visible,
  shift,
  onClosed,
  ...dialog
}: CountDialogProps & ShiftStore & { onClosed?: OnCounted }) =>
  visible && shift ? (
    <CashCount kind="close" shift={shift} onCounted={onClosed} {...dialog} />
  ) : null;

/** Adds the count to a shift that the service closed by itself. */
export const CountShiftDialog = ({
  visible,
  shift,
  ...dialog
}: CountDialogProps & { onCounted?: OnCounted }) =>
  visible && shift ? <CashCount kind="count" shift={shift} {...dialog} /> : null;

interface CashCountProps extends ShiftStore {
  /**
   * The key also names the ShiftService method that save calls, so a new entry in COUNTS needs a
   * method of the same name there.
   */
  kind: keyof typeof COUNTS;
  shift: Shift;
  onCounted?: OnCounted;
  onDismiss: () => void;
}

function CashCount({ kind, shift: given, onCounted, onDismiss, ...named }: CashCountProps) {
  const store = useOpenStore();
  // The defaults fill in only what is undefined. With neither a named nor an open store, storeId
  // stays undefined and save stops, and the currency is empty.
  const { storeId = store?.storeId, currency = store?.storeCurrency ?? '' } = named;
  const texts = COUNTS[kind];
  // Has to come before useShiftChange, which needs form.sending. The key therefore uses the id of
  // the given shift, as the newer one is not known yet.
  const form = useCashForm(`shift:${given.shiftId}`);
  // Others sell and pay into the same drawer: held against older figures, their cash looks left over.
  const { shift, unsure, problem, change } = useShiftChange({
    given,
    storeId,
    sending: form.sending,
  });
  const [isDone, setIsDone] = useState(false);

  const save = () => {
    if (storeId === undefined) return;
    const cash = form.readCash('Enter the cash you counted (0 or more).');
    // Compares with null because 0 is a valid count for an empty drawer. By now readCash has
    // already shown the problem and moved the focus to the field.
    if (cash === null) return;
    void change({
      // Sends the id from the shift held by useShiftChange, together with the number just read and
      // not the typed text.
      send: () => ShiftService[kind](Number(storeId), shift.shiftId, cash, form.note),
      refused: texts.refused,
      lost: texts,
      log: texts.log,
      isDone: isCounted,
      // Keeps the dialog open and switches it to the results. Calling onCounted here instead would
      // let a caller close the dialog before the cashier has seen them.
      done: () => setIsDone(true),
    });
  };

  if (isDone) {
    // Serves the button and any other way of dismissing the page, so onCounted is not skipped. It
    // passes the shift from useShiftChange, not the one the dialog was opened with.
    const finish = () => {
      onCounted?.(shift);
      onDismiss();
    };
    return (
      <KeyboardAwareDialog visible onDismiss={finish}>
        <Dialog.Title>{texts.doneTitle}</Dialog.Title>
        <DialogBody contentContainerStyle={styles.rows}>
          {kind === 'close' && isCashHidden(shift) ? <Text>Shift closed.</Text> : null}
          <ValueRows dense rows={rowsAfterCount(shift, currency, unsure)} />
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
        <ValueRows dense rows={rowsBeforeCount(shift, currency, unsure !== null)} />
      </View>
      <CashCountedField
        ref={form.cashField}
        value={form.cash}
        onChangeText={form.typeCash}
        currency={currency}
        expectedCash={shift.shiftExpectedCash}
        showVariance={!isCashHidden(shift)}
        unsure={unsure}
      />
    </CashFormDialog>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 6 },
  above: { marginBottom: 16 },
});
