import type { RecordId } from '../../state/ids';
import type { BusinessItemInventory } from '../../state/records';
import { call, plain, plainWithStatus } from './call';
import type { StockChangeRequest } from './payloads';

export const InventoryService = {
  /** The totals are read by their own rule before anything shows them. */
  getInventory: (storeId: RecordId) =>
    call<{ productsInventory: BusinessItemInventory[]; stockTotals?: unknown }>(
      plain,
      'GET',
      `/store/${storeId}/inventory`,
    ),
  manageStockLevel: (storeId: RecordId, change: StockChangeRequest) =>
    call<{ businessItemInventory?: BusinessItemInventory }>(
      plainWithStatus,
      'POST',
      `/store/${storeId}/inventory/manage`,
      change,
    ),
};
