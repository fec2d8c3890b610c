import { dispatchForStore } from '../../server/loader/openStore';
import { SupplierService } from '../../server/services/SupplierService';
import { sameAsTexts } from '../../state/ids';
import type { Supplier } from '../../state/records';
import { setActiveSupplier, updateSupplier } from '../../state/slices/suppliersSlice';
import { store, useAppSelector } from '../../state/store';
import { Screen, useAppNavigation } from '../../ui';
import { SupplierForm } from '../suppliers/form/SupplierForm';

const TITLE = 'Edit Supplier';

/** The user may be at another supplier by the time the answer comes. */
function keep(saved: Supplier, storeId: Supplier['storeId']) {
  dispatchForStore(storeId, updateSupplier(saved));
  const { activeSupplier } = store.getState().suppliersSlice;
  if (sameAsTexts(activeSupplier?.supplierId, saved.supplierId)) {
    store.dispatch(setActiveSupplier(saved));
  }
}

export function EditSupplierScreen() {
  const navigation = useAppNavigation();
  const supplier = useAppSelector((state) => state.suppliersSlice.activeSupplier);
  if (!supplier) return <Screen title={TITLE} onBackPress={navigation.goBack} />;
  return (
    <SupplierForm
      title={TITLE}
      supplier={supplier}
      saveLabel="Update Supplier"
      saveIcon="content-save-outline"
      send={SupplierService.updateSupplier}
      refused={{
        title: 'Supplier not updated',
        text: 'Could not update the supplier. Please try again.',
      }}
      onSaved={keep}
    />
  );
}
