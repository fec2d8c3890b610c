import { memo } from 'react';
import type { Supplier } from '../../state/records';
import { setActiveSupplier } from '../../state/slices/suppliersSlice';
import { store } from '../../state/store';
import { dayMonthYear, paddedId, RecordCard, useAppNavigation } from '../../ui';

export const SupplierCard = memo(function SupplierCard({ supplier }: { supplier: Supplier }) {
  const navigation = useAppNavigation();
  return (
    <RecordCard
      icon="account-group"
      code={`Supplier • ${paddedId(supplier.supplierId)}`}
      title={supplier.supplierName}
      note={`Added on ${dayMonthYear(supplier.supplierCreatedAt)}`}
      onPress={() => {
        store.dispatch(setActiveSupplier(supplier));
        navigation.navigate('SupplierScreen');
      }}
    />
  );
});
