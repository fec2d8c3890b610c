import { useState } from 'react';
import { moneyText } from '../../sales/money';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import type { CustomerPayment } from '../../state/records';
import { rememberOwes } from '../../state/rememberOwes';
import {
  ConfirmDialog,
  Muted,
  SurfaceCard,
  showMessage,
  tellFailure,
  useNetworkStatus,
  useWrite,
} from '../../ui';
import { useCustomerPaymentRights } from '../customerRights';
import { CustomerPaymentCard } from './CustomerPaymentCard';

interface Props {
  storeId: RecordId;
  customerId: RecordId;
  payments: readonly CustomerPayment[] | null;
  currency: string;
  onDeleted: () => void;
}

export function CustomerPayments({ storeId, customerId, payments, currency, onDeleted }: Props) {
  const { canDeletePayment } = useCustomerPaymentRights();
  const { isOffline } = useNetworkStatus();
  const { busy, run } = useWrite();
  const [asked, setAsked] = useState<CustomerPayment | null>(null);

  const deletePayment = () => {
    if (!asked) return;
    void run(() => CustomerService.deletePayment(storeId, customerId, asked.customerPaymentId), {
      done: ({ data }) => {
        setAsked(null);
        rememberOwes(customerId, data?.customer?.owes);
        showMessage('Payment deleted. What it paid off is owed again.');
        onDeleted();
      },
      ...tellFailure({
        refused: "Couldn't delete the payment.",
        unknown: "Couldn't delete the payment. Check your connection and try again.",
        log: 'Could not delete the payment',
      }),
    });
  };

  return (
    <>
      {payments?.length === 0 ? (
        <SurfaceCard>
          <Muted>No payments yet.</Muted>
        </SurfaceCard>
      ) : null}
      {payments?.map((payment) => (
        <CustomerPaymentCard
          key={payment.customerPaymentId}
          payment={payment}
          currency={currency}
          onDelete={canDeletePayment && !isOffline ? () => setAsked(payment) : undefined}
        />
      ))}
      <ConfirmDialog
        visible={asked !== null}
        title="Delete payment?"
        message={
          asked
            ? `${asked.code} (${moneyText(asked.amount, currency)}) will be deleted, and what it paid off will be owed again. Record it again if it was typed wrong.`
            : undefined
        }
        confirmLabel="Delete"
        destructive
        busy={busy}
        onConfirm={deletePayment}
        onCancel={() => setAsked(null)}
      />
    </>
  );
}
