/*
 * Draws one sales return as a record card and opens it on a press. The return reaches its screen
 * through the store, not as a navigation parameter.
 */
import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { SalesReturn } from '../../state/records';
import { setActiveSalesReturn } from '../../state/slices/salesReturnsSlice';
import { store } from '../../state/store';
import { dayMonthYear, paddedId, RecordCard, shortRecordTotal, useAppNavigation } from '../../ui';

export const SalesReturnCard = memo(function SalesReturnCard({
  salesReturn,
}: {
  salesReturn: SalesReturn;
}) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const { salesReturnId, salesReturnItems, returnCreatedAt } = salesReturn;
  return (
    <RecordCard
      icon="cash-refund"
      code={`Sales Return • ${paddedId(salesReturnId)}`}
      codeNote={`Items • ${salesReturnItems?.length ?? 0}`}
      note={`Returned On • ${dayMonthYear(returnCreatedAt)}`}
      amount={shortRecordTotal(salesReturnItems, currency)}
      onPress={() => {
        // Dispatched before navigating, so that the screen finds this return active when it opens
        // and not the one viewed before.
        store.dispatch(setActiveSalesReturn(salesReturn));
        navigation.navigate('SalesReturnScreen');
      }}
    />
  );
});
