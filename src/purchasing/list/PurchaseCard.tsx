import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { dayMonthYear, paddedId, RecordCard, Strong, shortRecordTotal } from '../../ui';
import { DeliveryStatusPill } from '../deliveries/DeliveryStatusPill';

interface PurchaseCardProps {
  purchase: Purchase;
  onClick: (purchase: Purchase) => void;
}

export const PurchaseCard = memo(function PurchaseCard({ purchase, onClick }: PurchaseCardProps) {
  const currency = useCurrency();
  return (
    <RecordCard
      icon="account-cash-outline"
      code={`Purchase • ${paddedId(purchase.purchaseId)}`}
      codeNote={`Items • ${purchase.purchaseItems?.length ?? 0}`}
      lines={[`Purchased On • ${dayMonthYear(purchase.purchaseCreatedAt)}`]}
      tags={
        <>
          <DeliveryStatusPill status={purchase.deliveryStatus} />
          {/* The date leaves too little room for it. */}
          <Strong style={{ marginLeft: 'auto', alignSelf: 'center' }}>
            {shortRecordTotal(purchase.purchaseItems, currency)}
          </Strong>
        </>
      }
      onPress={() => onClick(purchase)}
    />
  );
});
