import { apiErrorText } from '../../server/envelope';
import { owesAskedFor } from '../../server/loader/customerOwes';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import type { CustomerPayment } from '../../state/records';
import { ConfirmDialog, groupedMoney, showMessage, useSending } from '../../ui';

interface Props {
  storeId: RecordId;
  customerId: RecordId;
  payment: CustomerPayment;
  currency: string;
  onClose: () => void;
  /** Reads the payments and the debt anew. */
  lookAgain: () => Promise<unknown>;
}

/** Open while it is mounted. */
export function DeletePaymentDialog(props: Props) {
  const { storeId, customerId, payment, currency, onClose, lookAgain } = props;
  const { customerPaymentId, code, amount } = payment;
  const sending = useSending({ things: [`customerPayment:${customerPaymentId}`] });

  const deletePayment = (owes = owesAskedFor(storeId, customerId)) =>
    sending.run(() => CustomerService.deletePayment(storeId, customerId, customerPaymentId), {
      done: ({ data }) => {
        owes.changed(data?.customer?.owes);
        showMessage('Payment deleted. What it paid off is owed again.');
        void lookAgain();
        return sending.leave(onClose);
      },
      refused: (answer) => {
        void lookAgain();
        // Somebody else has deleted it.
        if (answer.httpStatus === 404) void sending.leave(onClose);
        return apiErrorText(answer, "Couldn't delete the payment.");
      },
      lost: { happened: 'The payment has been deleted', look: 'look at the payments' },
      unclear: () => sending.leave(onClose),
      lookAgain: () => [lookAgain(), appDataLoader.loadCustomers(storeId)],
      log: 'Could not delete the payment',
    });

  return (
    <ConfirmDialog
      visible
      title="Delete payment?"
      message={`${code} (${groupedMoney(amount, currency)}) will be deleted, and what it paid off will be owed again. Record it again if it was typed wrong.`}
      confirmLabel="Delete"
      destructive
      sending={sending}
      onConfirm={() => void deletePayment()}
      onCancel={onClose}
    />
  );
}
