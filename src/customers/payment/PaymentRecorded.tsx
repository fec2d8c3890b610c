/*
 * Takes over from the payment form once a payment is recorded, and offers its receipt for printing
 * or sharing. Both ways start from the same receipt texts, made from the payment, the customer and
 * the store at the moment they are needed. Failures to share are logged and told in a message, and
 * the card stays open until Done.
 */
import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { logFailure } from '../../platform/log';
import { shareText } from '../../platform/shareText';
import { PrinterUpdateDialog } from '../../sales/printing/PrinterUpdateDialog';
import { printingAppLauncher } from '../../sales/printing/printingAppLauncher';
import { useReceiptPrinter } from '../../sales/printing/useReceiptPrinter';
import type { Customer, Store } from '../../state/records';
import {
  fonts,
  IconTile,
  SoftActionButton,
  SurfaceCard,
  showMessage,
  useDoubleTapGuard,
  useGlass,
} from '../../ui';
import { paymentRecordedSummary } from './paymentOutcome';
import { paymentReceipt, paymentReceiptText, receiptOwedBefore } from './paymentReceipt';
import { paymentReceiptTemplate, printedPayment } from './printedReceipt';
import type { PaymentResult } from './useCustomerPayment';

interface Props {
  result: PaymentResult;
  customer: Customer;
  store: Store;
  onDone: () => void;
}

/** Tells that a payment is recorded, and hands out its receipt. */
export function PaymentRecorded({ result, customer, store, onDone }: Props) {
  const glass = useGlass();
  // It takes the place of the form, whose save button may still be under the thumb.
  const tapGuard = useDoubleTapGuard();
  const printer = useReceiptPrinter(showMessage);
  const { payment } = result;
  // The customer's balance in the answer comes first, and the payment's own owesAfter stands in
  // when it is missing. A balance of 0 is kept, because ?? passes over null and undefined alone.
  const { codeLine, owesLine } = paymentRecordedSummary(
    payment,
    (customer.customerName ?? '').trim(),
    result.customer?.owes ?? payment.owesAfter,
    store.storeCurrency ?? '',
  );
  // For a replayed payment the debts of today don't tell what was owed back then, so
  // receiptOwedBefore blanks them and no line gets marked as a part payment.
  const receipt = () =>
    paymentReceipt(payment, customer, store, receiptOwedBefore(result.figures, result.replayed));

  // The catch settles a failed share here, which is why the button may drop the promise.
  const share = () =>
    shareText(paymentReceiptText(receipt())).catch((error) => {
      logFailure('Could not share the receipt', error);
      showMessage("Couldn't share the receipt.");
    });
  // The template is built inside send, so nothing is prepared until the printer hook calls it. The
  // hook also gets share, the way to hand out the receipt without a printer.
  const print = () =>
    printer.print({
      receipt: 'payment',
      send: () =>
        printingAppLauncher.printPaymentReceipt(
          paymentReceiptTemplate(receipt()),
          printedPayment(payment, store),
        ),
      share,
    });

  // Printing is offered when the result allows it, while sharing is there in either case.
  return (
    <SurfaceCard style={[styles.card, tapGuard]}>
      <IconTile icon="check-bold" size={64} radius={22} color={glass.successSoftFg} />
      <Text accessibilityRole="header" style={[styles.title, { color: glass.titleColor }]}>
        Payment recorded
      </Text>
      <Text style={[styles.line, { color: glass.mutedFg }]}>{codeLine}</Text>
      {owesLine ? <Text style={[styles.owes, { color: glass.titleColor }]}>{owesLine}</Text> : null}
      {result.canPrint ? (
        <SoftActionButton
          icon="printer-outline"
          label="Print receipt"
          busy={printer.printing}
          onPress={print}
          style={styles.button}
        />
      ) : null}
      <SoftActionButton
        icon="share-variant-outline"
        label="Share receipt"
        variant="ghost"
        onPress={() => void share()}
        style={styles.button}
      />
      <SoftActionButton
        icon="check"
        label="Done"
        size="lg"
        onPress={onDone}
        style={styles.button}
      />
      <PrinterUpdateDialog {...printer.promptProps} />
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 10, paddingVertical: 24 },
  title: { fontFamily: fonts.heading, fontSize: 20 },
  line: { fontSize: 14, textAlign: 'center' },
  owes: { fontFamily: fonts.bold, fontSize: 17, textAlign: 'center', marginBottom: 6 },
  button: { alignSelf: 'stretch' },
});
