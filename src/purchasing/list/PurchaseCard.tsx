import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { dayMonthYear, paddedId, RecordCard } from '../../ui';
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
      tags={<DeliveryStatusPill status={purchase.deliveryStatus} />}
      note={`Purchased On • ${dayMonthYear(purchase.purchaseCreatedAt)}`}
      amount={recordAmount(purchase.purchaseItems, currency)}
      onPress={() => onClick(purchase)}
    />
  );
});
