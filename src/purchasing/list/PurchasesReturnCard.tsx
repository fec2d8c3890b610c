import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { PurchasesReturn } from '../../state/records';
import { setActivePurchasesReturn } from '../../state/slices/purchasesReturnsSlice';
import { store } from '../../state/store';
import { dayMonthYear, paddedId, RecordCard, shortRecordTotal, useAppNavigation } from '../../ui';
import { returnOriginText } from '../returns/returnTexts';

export const PurchasesReturnCard = memo(function PurchasesReturnCard({
  purchasesReturn,
}: {
  purchasesReturn: PurchasesReturn;
}) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const { purchasesReturnItems: lines } = purchasesReturn;
  return (
    <RecordCard
      icon="cash-refund"
      code={`Purchases Return • ${paddedId(purchasesReturn.purchasesReturnId)}`}
      codeNote={`Items • ${lines?.length ?? 0}`}
      lines={[
        returnOriginText(purchasesReturn),
        `Returned On • ${dayMonthYear(purchasesReturn.returnCreatedAt)}`,
      ]}
      amount={shortRecordTotal(lines, currency)}
      onPress={() => {
        store.dispatch(setActivePurchasesReturn(purchasesReturn));
        navigation.navigate('PurchasesReturnScreen');
      }}
    />
  );
});
