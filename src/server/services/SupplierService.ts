import type { RecordId } from '../../state/ids';
import type { Supplier } from '../../state/records';
import { toSupplierImportPayload } from './bodies';
import { call, plain, plainWithStatus } from './call';
import { spreadsheetCalls } from './spreadsheets';

const suppliers = (storeId: RecordId) => `/store/${storeId}/suppliers`;

const sheets = spreadsheetCalls<object>('suppliers', 'suppliers', toSupplierImportPayload);

export const SupplierService = {
  addSupplier: (storeId: RecordId, supplier: object) =>
    call<{ supplier: Supplier }>(plainWithStatus, 'POST', `${suppliers(storeId)}/add`, supplier),
  updateSupplier: <Form extends { supplierId: RecordId }>(storeId: RecordId, supplier: Form) =>
    call<{ supplier: Supplier }>(
      plainWithStatus,
      'PUT',
      `${suppliers(storeId)}/update/${supplier.supplierId}`,
      supplier,
    ),
  getSuppliers: (storeId: RecordId) =>
    call<{ suppliers: Supplier[] }>(plain, 'GET', suppliers(storeId)),

  getImportTemplate: sheets.template,
  exportSuppliers: (storeId: RecordId) => sheets.exported(storeId),
  checkImport: sheets.check,
  importSuppliers: sheets.imported,
};
