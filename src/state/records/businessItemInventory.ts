import type { RecordId } from '../ids';
import type { Amount, Flag } from './values';

/** One stock movement of an item. */
export interface InventoryLog {
  /** "IN" for stock coming in; anything else went out. */
  inventoryType: string;
  inventoryTypeCode?: string | null;
  quantity: Amount;
  createdAt: string;
  /** The document behind the movement. */
  invRefDocId?: RecordId | null;
  inventoryComment?: string | null;
}

/** The stock row of an item. */
export interface BusinessItemInventory {
  businessItemId: RecordId;
  businessItemName?: string;
  businessItemSku?: string | null;
  businessItemMeasurementUnit?: string;
  businessItemStockLevelWarningQty?: Amount | null;
  stockLevel?: Amount | null;
  businessItemStockTrackingEnabled?: Flag;
  businessItemCreatedAt?: string;
  inventoryLogs?: InventoryLog[];
}

/** What the store's stock is worth, in its currency. */
export interface StockTotals {
  stockValue: number;
  stockCost: number | null;
}
