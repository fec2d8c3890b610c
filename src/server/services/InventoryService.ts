/*
 * Reads a store's whole stock and sends changes to it. `stockTotals` is typed as unknown, so the
 * compiler makes a reader check it before use.
 */
import type { RecordId } from '../../state/ids';
import type { BusinessItemInventory } from '../../state/records';
import { call, plainWithStatus, repeated } from './call';
import type { StockChangeRequest } from './payloads';

const allStock = repeated();

export const InventoryService = {
  /** The totals are read by their own rule before anything shows them. */
  getInventory: (storeId: RecordId) =>
    call<{ productsInventory: BusinessItemInventory[]; stockTotals?: unknown }>(
      allStock,
      'GET',
      `/store/${storeId}/inventory`,
    ),
  // The changed stock line is optional in the answer, so callers need a way on without it.
  manageStockLevel: (storeId: RecordId, change: StockChangeRequest) =>
    call<{ businessItemInventory?: BusinessItemInventory }>(
      plainWithStatus,
      'POST',
      `/store/${storeId}/inventory/manage`,
      change,
    ),
};
