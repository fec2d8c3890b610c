/*
 * Describes a supplier of one store, where everything but the two ids and the name may be missing.
 */
import type { RecordId } from '../ids';

export interface Supplier {
  supplierId: RecordId;
  storeId: RecordId;
  supplierName: string;
  supplierAddress?: string | null;
  supplierCategory?: string | null;
  supplierPhone?: string | null;
  supplierEmail?: string | null;
  supplierCreatedAt?: string;
  supplierUpdatedAt?: string;
  supplierDeletedAt?: string | null;
}
