import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Dialog, Text, TextInput } from 'react-native-paper';
import { localDay } from '../../offline/saleTimes';
import { owesAskedFor } from '../../server/loader/customerOwes';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import { readNumber } from '../../state/readNumber';
import type { CustomerStats } from '../../state/records';
import {
  Button,
  DayPickerDialog,
  DialogBody,
  Field,
  Icon,
  judgeSent,
  KeyboardAwareDialog,
  moneyFromText,
  nextMoneyText,
  Pressable,
  readServiceDate,
  Shut,
  TextField,
  useGlass,
  useSending,
} from '../../ui';
import { writtenDay } from '../days';
import { amountForApi } from '../payment/paymentAmount';
import { asAtLabel } from './openingBalance';

interface Props {
  storeId: RecordId;
  customerId: RecordId;
  customerName: string;
  currency: string;
  /** The figures held now, with an earlier opening balance if there is one. */
  stats: CustomerStats;
  onDismiss: () => void;
  onSaved: (stats: CustomerStats) => void;
  /** Reads the figures anew. */
  lookAgain: () => Promise<unknown>;
}

/** Takes down what a customer owed before the store kept its credit here. Open while it is mounted. */
export function OpeningBalanceDialog(props: Props) {
  const { storeId, customerId, customerName, currency, stats, onDismiss } = props;
  const glass = useGlass();
  const saving = useSending({ things: [`opening-balance:${customerId}`], inPlace: true });
  const { busy } = saving;
  const [typed, setTyped] = useState(() => String(readNumber(stats.openingBalance) ?? ''));
  const [asAt, setAsAt] = useState(() => {
    const held = writtenDay(stats.openingBalanceAt);
    return held ? `${held.year}-${held.month}-${held.day}` : localDay(new Date());
  });
  const [pickingDay, setPickingDay] = useState(false);
  const [missing, setMissing] = useState(false);

  const save = () => {
    if (typed.trim() === '') {
      setMissing(true);
      return;
    }
    const balance = { amount: amountForApi(moneyFromText(typed)), asAt };
    const owes = owesAskedFor(storeId, customerId);
    void saving.run(() => CustomerService.setOpeningBalance(storeId, customerId, balance), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.stats)),
      done: ({ data }) => {
        owes.changed(data?.stats?.owes);
        if (data?.stats) props.onSaved(data.stats);
        return saving.leave(onDismiss);
      },
      refused: "Couldn't save the opening balance. Please try again.",
      lost: {
        happened: 'The opening balance has been saved',
        look: "look at the customer's details",
      },
      lookAgain: () => [props.lookAgain(), appDataLoader.loadCustomers(storeId)],
      log: 'Could not save the opening balance',
    });
  };

  const error = missing ? 'Enter what they owed (0 or more).' : saving.problem?.text;
  return (
    <>
      <KeyboardAwareDialog visible onDismiss={onDismiss} sending={saving}>
        <Dialog.Title>Opening balance</Dialog.Title>
        <DialogBody contentContainerStyle={styles.body}>
          <Shut when={busy}>
            <Text style={{ color: glass.mutedFg }}>
              {`What ${customerName} already owed you before you started tracking it here. Payments pay it off first.`}
            </Text>
            <TextField
              label="Amount owed"
              value={typed}
              onChangeText={(text) => {
                setTyped(nextMoneyText(typed, text));
                setMissing(false);
                saving.closeProblem();
              }}
              keyboardType="decimal-pad"
              inputMode="decimal"
              left={currency ? <TextInput.Affix text={currency} /> : undefined}
              style={styles.field}
            />
            <Field label="As at" style={styles.field}>
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={`As at ${asAtLabel(asAt)}`}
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
          </Shut>
          {error ? <Field error={error} /> : null}
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={onDismiss}>Cancel</Button>
          <Button onPress={save} busy={busy}>
            Save
          </Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
      <DayPickerDialog
        visible={pickingDay}
        day={readServiceDate(asAt)}
        lastDay={new Date()}
        onPick={(day) => {
          setAsAt(localDay(day));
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
