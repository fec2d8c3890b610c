import type { RecordId } from '../../state/ids';
import type { CustomerForm } from './payloads';

export const CUSTOMER_IMPORT_FIELDS = [
  'customerId',
  'customerName',
  'customerPhone',
  'customerEmail',
  'customerTpin',
  'customerAddress',
] as const;

export const SUPPLIER_IMPORT_FIELDS = [
  'supplierId',
  'supplierName',
  'supplierPhone',
  'supplierEmail',
  'supplierAddress',
  'supplierCategory',
] as const;

export const trimmedOrNull = (text: string | null | undefined): string | null =>
  text?.trim() || null;

export const customerPayload = (form: CustomerForm) => ({
  customerName: form.customerName.trim(),
  customerPhone: trimmedOrNull(form.customerPhone),
  customerEmail: trimmedOrNull(form.customerEmail),
  customerTpin: trimmedOrNull(form.customerTpin),
  customerAddress: trimmedOrNull(form.customerAddress),
});

/** Ids written in digits are sent as numbers, all others as they are. */
export const featureIdsForApi = (ids: RecordId[]): RecordId[] =>
  ids.map((id) => (/^\d+$/.test(String(id)) ? Number(id) : id));

/**
 * Only the fields that the row holds. A field missing from the file keeps its stored value, while null
 * clears it, so the two must not be mixed up.
 */
function heldFields<Field extends string>(row: object, fields: readonly Field[]) {
  const values = row as Partial<Record<Field, unknown>>;
  const held: Partial<Record<Field, unknown>> = {};
  for (const field of fields) if (values[field] !== undefined) held[field] = values[field];
  return held;
}

export const toCustomerImportPayload = (row: object) => heldFields(row, CUSTOMER_IMPORT_FIELDS);

export const toSupplierImportPayload = (row: object) => heldFields(row, SUPPLIER_IMPORT_FIELDS);
