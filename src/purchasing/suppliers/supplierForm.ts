import { SupplierService } from '../../server/services/SupplierService';
import type { RecordId } from '../../state/ids';
import type { Supplier } from '../../state/records';
import { saveSupplier } from '../../state/slices/suppliersSlice';
import type { RecordKind } from '../../ui';
import { supplierRows } from './supplierColumns';

interface SupplierTexts {
  supplierName: string;
  supplierAddress: string;
  supplierPhone: string;
  supplierEmail: string;
  supplierCategory: string;
}

export const textsOf = (supplier: Supplier | null): SupplierTexts => ({
  supplierName: supplier?.supplierName ?? '',
  supplierAddress: supplier?.supplierAddress ?? '',
  supplierPhone: supplier?.supplierPhone ?? '',
  supplierEmail: supplier?.supplierEmail ?? '',
  supplierCategory: supplier?.supplierCategory ?? '',
});

/** Checked like a new row of an import. */
export const supplierFormErrors = (texts: SupplierTexts): Partial<Record<string, string>> =>
  supplierRows.validate({ ...texts, rowId: '', action: 'create', errors: {} }, true);

const check = (field: keyof SupplierTexts) => ({
  field,
  problem: (texts: SupplierTexts) => supplierFormErrors(texts)[field],
});

/** The service wants the whole record, and sets the times itself. */
const bodyOf = (storeId: RecordId, texts: SupplierTexts, supplierId: RecordId = 0) => ({
  ...texts,
  storeId,
  supplierId,
  supplierCreatedAt: '',
  supplierUpdatedAt: '',
  supplierDeletedAt: '',
});

export const supplierForm: RecordKind<'supplier', Supplier, SupplierTexts> = {
  noun: 'supplier',
  idOf: ({ supplierId }) => supplierId,
  valuesOf: textsOf,
  fields: {
    supplierName: { label: 'Supplier Name' },
    supplierAddress: { label: 'Address' },
    supplierPhone: { label: 'Phone', placeholder: '+260 97 123 4567', keyboardType: 'phone-pad' },
    supplierEmail: {
      label: 'Email',
      keyboardType: 'email-address',
      autoCapitalize: 'none',
      autoCorrect: false,
    },
    supplierCategory: { label: 'Category' },
  },
  checks: [
    check('supplierName'),
    check('supplierAddress'),
    check('supplierPhone'),
    check('supplierEmail'),
    check('supplierCategory'),
  ],
  // Phones from before they had to be complete: nobody could call this one.
  checkedAtOnce: 'supplierPhone',
  sameness: ({ supplierName }) => supplierName,
  add: (storeId, texts) => SupplierService.addSupplier(storeId, bodyOf(storeId, texts)),
  update: (storeId, texts, id) =>
    SupplierService.updateSupplier(storeId, bodyOf(storeId, texts, id)),
  saved: saveSupplier,
  list: 'loadSuppliers',
  listed: ({ suppliersSlice }) => suppliersSlice.suppliers,
  active: ({ suppliersSlice }) => suppliersSlice.activeSupplier,
};
