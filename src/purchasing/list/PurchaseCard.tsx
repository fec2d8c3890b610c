import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { dayMonthYear, paddedId, RecordCard, Strong } from '../../ui';
import { DeliveryStatusPill } from '../deliveries/DeliveryStatusPill';
import { recordAmount } from '../priceTexts';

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
            {recordAmount(purchase.purchaseItems, currency)}
          </Strong>
        </>
      }
      onPress={() => onClick(purchase)}
    />
  );
});
