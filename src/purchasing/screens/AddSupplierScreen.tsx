import { RecordForm } from '../../ui';
import { supplierForm } from '../suppliers/supplierForm';

export const AddSupplierScreen = () => <RecordForm kind={supplierForm} action="add" />;
