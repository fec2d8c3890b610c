import { useState } from 'react';
import type { RecordId } from '../../state/ids';
import type { CustomerPayment } from '../../state/records';
import { Muted, SurfaceCard, useNetworkStatus } from '../../ui';
import { useCustomerPaymentRights } from '../customerRights';
import { CustomerPaymentCard } from './CustomerPaymentCard';
import { DeletePaymentDialog } from './DeletePaymentDialog';

interface Props {
  storeId: RecordId;
  customerId: RecordId;
  payments: readonly CustomerPayment[] | null;
  currency: string;
  /** Reads the payments and the debt anew. */
  lookAgain: () => Promise<unknown>;
}

export function CustomerPayments({ payments, ...shared }: Props) {
  const { canDeletePayment } = useCustomerPaymentRights();
  const { isOffline } = useNetworkStatus();
  const [asked, setAsked] = useState<CustomerPayment | null>(null);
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
          currency={shared.currency}
          onDelete={canDeletePayment && !isOffline ? () => setAsked(payment) : undefined}
        />
      ))}
      {asked ? (
        <DeletePaymentDialog {...shared} payment={asked} onClose={() => setAsked(null)} />
      ) : null}
    </>
  );
}
