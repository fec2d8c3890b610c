import { useAppSelector } from '../../state/store';
import { RecordForm } from '../../ui';
import { supplierForm } from '../suppliers/supplierForm';

export function EditSupplierScreen() {
  const supplier = useAppSelector((state) => state.suppliersSlice.activeSupplier);
  return <RecordForm kind={supplierForm} action="update" record={supplier} />;
}
