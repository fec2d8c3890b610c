/*
 * Holds what the supplier form works with: a blank record, the texts of a known supplier, the
 * fields in their order and a check for each. The checks run on the rules of the supplier import,
 * through `supplierRows`, so form and import judge a value alike.
 */
import type { Supplier } from '../../../state/records';
import { supplierRows } from '../supplierColumns';

interface SupplierTexts {
  supplierName: string;
  supplierAddress: string;
  supplierPhone: string;
  supplierEmail: string;
  supplierCategory: string;
}

/**
 * A function, so that each caller gets an object of its own. Its return type is also the type of
 * the body that the form sends.
 */
export const createNewSupplier = () => ({
  storeId: 0 as Supplier['storeId'],
  supplierId: 0 as Supplier['supplierId'],
  supplierName: '',
  supplierAddress: '',
  supplierCategory: '',
  supplierPhone: '',
  supplierEmail: '',
  supplierCreatedAt: '',
  supplierUpdatedAt: '',
  supplierDeletedAt: '',
});

/**
 * Missing values become empty texts, so all five fields hold a string; null gives five empty ones.
 */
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

/** The fields in the order of the form. */
export const SUPPLIER_FIELDS = [
  { field: 'supplierName', label: 'Supplier Name' },
  { field: 'supplierAddress', label: 'Address' },
  {
    field: 'supplierPhone',
    label: 'Phone',
    placeholder: '+260 97 123 4567',
    keyboard: 'phone-pad',
  },
  { field: 'supplierEmail', label: 'Email', keyboard: 'email-address' },
  { field: 'supplierCategory', label: 'Category' },
] as const satisfies readonly {
  field: keyof SupplierTexts;
  label: string;
  placeholder?: string;
  keyboard?: 'phone-pad' | 'email-address';
}[];

/**
 * Each check validates all the texts and picks the message of its own field; undefined means no
 * problem there. A field added to the list above gets its check from here.
 */
export const SUPPLIER_CHECKS = SUPPLIER_FIELDS.map(({ field }) => ({
  field,
  problem: (texts: SupplierTexts) => supplierFormErrors(texts)[field],
}));
