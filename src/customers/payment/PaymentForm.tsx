/*
 * Lays out the form for recording a customer's payment. The typed values, the messages and the
 * saving live in the payment object that the caller passes in, and the parts here read from it and
 * call its functions. The note about the drawer is the exception: it reads the current shift from
 * the store.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Text, TextInput } from 'react-native-paper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { sameAsTexts } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  Button,
  fonts,
  groupedMoney,
  InfoBanner,
  PaymentMethodCards,
  SoftActionButton,
  SurfaceCard,
  TextField,
  useGlass,
  useReadNow,
} from '../../ui';
import { OwesTile } from '../detail/OwesTile';
import { PaymentPreviewBox } from './PaymentPreviewBox';
import { CUSTOMER_PAYMENT_CASH, CUSTOMER_PAYMENT_METHODS } from './paymentMethods';
import type { CustomerPaymentForm } from './useCustomerPayment';

/**
 * The text box stops typing at this length, so no message is needed for a longer note.
 */
const NOTE_LIMIT = 255;

/**
 * Notices that concern the whole form come first, while the one about an earlier payment and the
 * error of a save stand right above the button they belong to.
 */
export function PaymentForm({ payment }: { payment: CustomerPaymentForm }) {
  // A null owed means that the debt isn't known, and shows as a dash. A debt of 0 is a known
  // amount and is written out.
  const { customerName, currency, owed, isOffline, saving, error } = payment;
  return (
    <>
      {isOffline ? (
        <InfoBanner icon="wifi-off">
          Recording a payment needs a connection. Connect, then try again.
        </InfoBanner>
      ) : null}
      {payment.canRecordPayment ? null : (
        <InfoBanner icon="lock-outline" variant="danger">
          You can't record customer payments. Ask the store owner.
        </InfoBanner>
      )}
      {payment.keptNotice ? (
        <InfoBanner icon="information-outline">{payment.keptNotice}</InfoBanner>
      ) : null}
      <OwesTile
        name={customerName}
        label="Owes now"
        value={owed === null ? '—' : groupedMoney(owed, currency)}
        hint={payment.owesNothing ? `${customerName} owes nothing.` : payment.waitingNote}
      />
      <AmountCard payment={payment} />
      <PaymentMethodCards label="Paid by" methods={CUSTOMER_PAYMENT_METHODS} payment={payment} />
      <PaymentPreviewBox {...payment.preview} figures={payment.figures} currency={currency} />
      <SurfaceCard>
        <TextField
          label="Note (optional)"
          placeholder="Paid at the counter"
          value={payment.note}
          onChangeText={payment.setNote}
          maxLength={NOTE_LIMIT}
          style={styles.field}
        />
      </SurfaceCard>
      <DrawerNote method={payment.method} />
      {payment.earlierNotice ? (
        <InfoBanner icon="information-outline">{payment.earlierNotice}</InfoBanner>
      ) : null}
      {error ? (
        <InfoBanner icon="alert-circle-outline" variant="danger">
          {error}
        </InfoBanner>
      ) : null}
      <SoftActionButton
        icon="check-bold"
        label="Save payment"
        size="lg"
        busy={saving}
        disabled={!payment.canSave}
        onPress={payment.save}
      />
    </>
  );
}

/**
 * The button that fills in the whole debt needs a known debt above 0, so it is missing while owed
 * is null and when nothing is owed.
 */
function AmountCard({ payment }: { payment: CustomerPaymentForm }) {
  // The currency stands before the amount in the box, so the button's own text leaves it out.
  const { currency, owed } = payment;
  // Asking for the keyboard later, when the network comes back, would take it from the note.
  const [focused] = useState(!payment.isOffline);
  return (
    <SurfaceCard>
      <TextField
        label="Amount received"
        error={payment.problem}
        value={payment.typed}
        onChangeText={payment.type}
        autoFocus={focused}
        keyboardType="decimal-pad"
        inputMode="decimal"
        left={currency ? <TextInput.Affix text={currency} /> : undefined}
        contentStyle={styles.amount}
        style={styles.field}
      />
      {owed !== null && owed > 0 ? (
        <Button compact onPress={payment.payAll} style={styles.payAll}>
          {`Pay all ${groupedMoney(owed, '')}`}
        </Button>
      ) : null}
    </SurfaceCard>
  );
}

/** Cash of a payment lies in the drawer like that of a sale, so the cashier counts it in. */
function DrawerNote({ method }: { method: string }) {
  // The hooks below run before the early return, as React needs the same hooks on every render. So
  // the shift is asked for whatever method is chosen.
  const glass = useGlass();
  const shift = useAppSelector((state) => state.shifts.currentShift);
  const storeId = useOpenStore()?.storeId;
  useReadNow(useAppDataLoader().loadCurrentShift, shift !== null);
  // Card or mobile payments don't touch the drawer, and a shift of another store isn't the one
  // this cash goes into.
  if (method !== CUSTOMER_PAYMENT_CASH || !shift || !sameAsTexts(shift.storeId, storeId)) {
    return null;
  }
  return (
    <InfoBanner icon="cash-register">
      <Text style={{ color: glass.titleColor }}>
        {`Goes into your open shift's cash (Shift #${shift.shiftId}).`}
      </Text>
    </InfoBanner>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 0 },
  amount: { fontFamily: fonts.bold, fontSize: 22 },
  payAll: { alignSelf: 'flex-start', marginTop: 6 },
});
