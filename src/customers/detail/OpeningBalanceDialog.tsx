import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Button, Dialog, Text, TextInput } from 'react-native-paper';
import { apiErrorText } from '../../server/envelope';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import { readNumber } from '../../state/readNumber';
import type { CustomerStats } from '../../state/records';
import {
  DayPickerDialog,
  DialogBody,
  Field,
  FieldError,
  Icon,
  KeyboardAwareDialog,
  moneyFromText,
  nextMoneyText,
  readServiceDate,
  TextField,
  tellFailure,
  useGlass,
  useWrite,
} from '../../ui';
import { dayOf } from '../days';
import { amountForApi } from '../payment/paymentAmount';
import { asAtLabel, todayAsAt } from './openingBalance';

interface Props {
  storeId: RecordId;
  customerId: RecordId;
  customerName: string;
  currency: string;
  /** The figures held now, with an earlier opening balance if there is one. */
  stats: CustomerStats;
  onDismiss: () => void;
  onSaved: (stats: CustomerStats) => void;
}

const FAILED = "Couldn't save the opening balance. Please try again.";

/** Takes down what a customer owed before the store kept its credit here. Open while it is mounted. */
export function OpeningBalanceDialog(props: Props) {
  const { storeId, customerId, customerName, currency, stats, onDismiss, onSaved } = props;
  const glass = useGlass();
  const { busy, run } = useWrite();
  const [typed, setTyped] = useState(() => String(readNumber(stats.openingBalance) ?? ''));
  const [asAt, setAsAt] = useState(() => {
    const held = dayOf(stats.openingBalanceAt);
    return held ? `${held.year}-${held.month}-${held.day}` : todayAsAt(new Date());
  });
  const [pickingDay, setPickingDay] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const save = () => {
    if (typed.trim() === '') {
      setError('Enter what they owed (0 or more).');
      return;
    }
    setError(null);
    const balance = { amount: amountForApi(moneyFromText(typed)), asAt };
    void run(() => CustomerService.setOpeningBalance(storeId, customerId, balance), {
      done: (answer) => {
        const saved = answer.data?.stats;
        if (!saved) {
          setError(apiErrorText(answer, FAILED));
          return;
        }
        onSaved(saved);
        onDismiss();
      },
      ...tellFailure({
        refused: FAILED,
        unknown: "Couldn't save the opening balance. Check your connection and try again.",
        log: 'Could not save the opening balance',
        tell: setError,
      }),
    });
  };

  return (
    <>
      <KeyboardAwareDialog visible onDismiss={onDismiss} dismissable={!busy}>
        <Dialog.Title>Opening balance</Dialog.Title>
        <DialogBody contentContainerStyle={styles.body}>
          <Text style={{ color: glass.mutedFg }}>
            {`What ${customerName} already owed you before you started tracking it here. Payments pay it off first.`}
          </Text>
          <TextField
            label="Amount owed"
            value={typed}
            onChangeText={(text) => {
              setTyped(nextMoneyText(typed, text));
              setError(null);
            }}
            disabled={busy}
            keyboardType="decimal-pad"
            inputMode="decimal"
            left={currency ? <TextInput.Affix text={currency} /> : undefined}
            style={styles.field}
          />
          <Field label="As at" style={styles.field}>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`As at ${asAtLabel(asAt)}`}
              disabled={busy}
              onPress={() => setPickingDay(true)}
              style={[
                styles.day,
                { borderColor: glass.surfaceBorder, backgroundColor: glass.surface },
              ]}
            >
              <Text style={styles.dayText}>{asAtLabel(asAt)}</Text>
              <Icon name="calendar" size={20} color={glass.primarySoftFg} />
            </Pressable>
          </Field>
          {error ? <FieldError>{error}</FieldError> : null}
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={onDismiss} disabled={busy}>
            Cancel
          </Button>
          <Button onPress={save} disabled={busy} loading={busy}>
            Save
          </Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
      <DayPickerDialog
        visible={pickingDay}
        day={readServiceDate(asAt)}
        lastDay={new Date()}
        onPick={(day) => {
          setAsAt(todayAsAt(day));
          setPickingDay(false);
        }}
        onDismiss={() => setPickingDay(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: 14 },
  field: { marginBottom: 0 },
  day: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 50,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 14,
  },
  dayText: { fontSize: 16 },
});
