import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button, Dialog, Text, TextInput } from 'react-native-paper';
import { logFailure } from '../platform/log';
import { apiErrorText } from '../server/envelope';
import { currentShiftCopies } from '../server/loader/currentShift';
import { dispatchForStore } from '../server/loader/openStore';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { ShiftService } from '../server/services/ShiftService';
import { useOpenStore } from '../state/openStore';
import type { Shift } from '../state/records';
import { setCurrentShift, upsertShift } from '../state/slices/shiftsSlice';
import { DialogBody, doneWhen, FieldError, KeyboardAwareDialog, TextField, useWrite } from '../ui';
import { parseCash } from './shiftMoney';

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
  const { busy, run } = useWrite();
  const [cash, setCash] = useState('');
  const [note, setNote] = useState('');
  const [error, setError] = useState<string | null>(null);

  const open = () => {
    const openingCash = parseCash(cash);
    if (openingCash === null) {
      setError('Enter the cash in the drawer (0 or more).');
      return;
    }
    if (!store) return;
    const { storeId } = store;
    setError(null);
    void run(() => ShiftService.open(storeId, openingCash, note), {
      judge: doneWhen(({ success, data }) => success === true && Boolean(data?.shift)),
      done: ({ data }) => {
        if (!data) return;
        dispatchForStore(storeId, setCurrentShift(data.shift));
        dispatchForStore(storeId, upsertShift(data.shift));
        void currentShiftCopies.rememberChange(storeId, data.shift);
        onOpened?.(data.shift);
        onDismiss();
      },
      refused: (answer) => {
        setError(apiErrorText(answer, 'Could not open the shift. Please try again.'));
        // The refusal may well mean that a shift is open already.
        void loadCurrentShift(storeId);
      },
      unknown: (failure) => {
        logFailure('Could not open the shift', failure);
        setError('Could not open the shift. Check your connection and try again.');
      },
    });
  };

  return (
    <KeyboardAwareDialog visible onDismiss={onDismiss} dismissable={!busy}>
      <Dialog.Title>Open shift</Dialog.Title>
      <DialogBody>
        <Text style={styles.text}>Count the cash in the drawer before your first sale.</Text>
        <TextField
          label="Opening cash"
          autoFocus
          keyboardType="decimal-pad"
          disabled={busy}
          value={cash}
          onChangeText={(typed) => {
            setCash(typed);
            setError(null);
          }}
          onSubmitEditing={open}
          left={
            store?.storeCurrency ? <TextInput.Affix text={`${store.storeCurrency} `} /> : undefined
          }
        />
        <TextField
          label="Note (optional)"
          maxLength={255}
          disabled={busy}
          value={note}
          onChangeText={setNote}
        />
        {error ? <FieldError>{error}</FieldError> : null}
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onDismiss} disabled={busy}>
          Cancel
        </Button>
        <Button
          mode="contained"
          onPress={open}
          disabled={busy}
          loading={busy}
          style={styles.confirm}
        >
          Open shift
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  text: { marginBottom: 16 },
  confirm: { paddingHorizontal: 8 },
});
