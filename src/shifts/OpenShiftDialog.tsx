import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { logs } from '../platform/log';
import { dispatchForStore } from '../server/loader/openStore';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { ShiftService } from '../server/services/ShiftService';
import { useOpenStore } from '../state/openStore';
import { readNumber } from '../state/readNumber';
import type { Shift } from '../state/records';
import { setCurrentShift } from '../state/slices/shiftsSlice';
import { useAppSelector } from '../state/store';
import { groupedMoney } from '../ui';
import { CashField, CashFormDialog, useCashForm } from './counting/CashFormDialog';
import { cashWithoutShift, sendSalesWithoutShift } from './salesWithoutShift';
import { shiftChanged, shiftOutcomes } from './shiftWrites';

interface OpenShiftDialogProps {
  visible: boolean;
  onDismiss: () => void;
  onOpened?: (shift: Shift) => void;
}

/** Starts the user's shift in the open store with the cash counted in the drawer. */
export function OpenShiftDialog({ visible, ...dialog }: OpenShiftDialogProps) {
  // Drawn anew each time, so that it always opens empty.
  return visible ? <OpenShiftForm {...dialog} /> : null;
}

function OpenShiftForm({ onDismiss, onOpened }: Omit<OpenShiftDialogProps, 'visible'>) {
  const store = useOpenStore();
  const { loadCurrentShift } = useAppDataLoader();
  const form = useCashForm(`shift-opening:${store?.storeId}`);
  const { run, settled, leave } = form.sending;
  const current = useAppSelector((state) => state.shifts.currentShift);
  const unsentCash = useAppSelector(({ offline }) =>
    cashWithoutShift(offline.rows, store?.storeId),
  );
  const sentCash = useRef<number | null>(null);

  const opened = (shift: Shift) => {
    if (sentCash.current === null) return;
    sentCash.current = null;
    settled();
    if (store)
      sendSalesWithoutShift(store.storeId).catch(logs('Could not send the sales without a shift'));
    void leave(() => {
      onOpened?.(shift);
      onDismiss();
    });
  };
  const latestOpened = useRef(opened);
  latestOpened.current = opened;
  useEffect(() => {
    // Only the answer was lost: the shift with this very cash turns up once the service is reached again.
    if (current && readNumber(current.shiftOpeningCash) === sentCash.current) {
      latestOpened.current(current);
    }
  }, [current]);

  const open = () => {
    const openingCash = form.readCash('Enter the cash in the drawer (0 or more).');
    if (openingCash === null || !store) return;
    const { storeId } = store;
    sentCash.current = openingCash;
    void run(() => ShiftService.open(storeId, openingCash, form.note), {
      ...shiftOutcomes({
        done: (shift) => {
          dispatchForStore(storeId, setCurrentShift(shift));
          shiftChanged(storeId, shift);
          opened(shift);
        },
        refused: 'Could not open the shift.',
        // A refusal may well mean that a shift is open already.
        lookAgain: () => loadCurrentShift(storeId),
      }),
      lost: { happened: 'The shift has been opened', look: 'see whether a shift is open' },
      log: 'Could not open the shift',
    });
  };

  return (
    <CashFormDialog title="Open shift" form={form} onConfirm={open} onCancel={onDismiss}>
      <Text style={styles.text}>Count the cash in the drawer before your first sale.</Text>
      {unsentCash > 0 ? (
        <Text style={styles.text}>
          {`Leave out ${groupedMoney(unsentCash, store?.storeCurrency ?? '')}: it is from sales that couldn't be sent, and will be added to this shift.`}
        </Text>
      ) : null}
      <CashField
        ref={form.cashField}
        label="Opening cash"
        autoFocus
        value={form.cash}
        onChangeText={form.typeCash}
        onSubmitEditing={open}
        currency={store?.storeCurrency ?? ''}
      />
    </CashFormDialog>
  );
}

const styles = StyleSheet.create({ text: { marginBottom: 16 } });
