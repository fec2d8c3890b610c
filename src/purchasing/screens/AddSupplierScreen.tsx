import { dispatchForStore } from '../../server/loader/openStore';
import { SupplierService } from '../../server/services/SupplierService';
import { addSupplier } from '../../state/slices/suppliersSlice';
import { SupplierForm } from '../suppliers/form/SupplierForm';

export const AddSupplierScreen = () => (
  <SupplierForm
    title="New Supplier"
    supplier={null}
    saveLabel="Add Supplier"
    saveIcon="plus-circle-outline"
    send={SupplierService.addSupplier}
    refused={{
      title: 'Supplier not added',
      text: 'Could not add the supplier. Please try again.',
    }}
    onSaved={(saved, storeId) => dispatchForStore(storeId, addSupplier(saved))}
  />
);
