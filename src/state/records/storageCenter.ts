import type { RecordId } from '../ids';
import type { Amount, Flag } from './values';

/** A place where a store keeps stock. */
export interface StorageCenter {
  storageCenterId: RecordId;
  storageCenterName: string;
  storageCenterLocation?: string | null;
  storageCenterNotes?: string | null;
  storageCenterIsPrimary?: Flag;
  /** "active" or "archived". */
  storageCenterStatus?: string;
  itemsInStock?: number;
  stockValue?: Amount;
  lowStockCount?: number;
  lastMoveAt?: string | null;
}

/** How much of an item one center holds. */
export interface StorageCenterItem {
  businessItemId: RecordId;
  businessItemName: string;
  businessItemSku?: string | null;
  businessItemBarcode?: string | null;
  businessItemMeasurementUnit?: string | null;
  quantity: Amount;
  costPrice?: Amount | null;
  value?: Amount | null;
}

export interface CenterMoveLine {
  businessItemId: RecordId;
  businessItemName: string;
  businessItemSku?: string | null;
  quantity: Amount;
}

/** A move of stock between two centers of one store. */
export interface CenterMove {
  storageCenterTransferId: RecordId;
  fromStorageCenterId: RecordId;
  fromStorageCenterName: string;
  toStorageCenterId: RecordId;
  toStorageCenterName: string;
  lineCount?: number;
  totalQuantity?: Amount;
  userName?: string | null;
  /** Set when the move belongs to a delivery of that purchase. */
  purchaseId?: RecordId | null;
  notes?: string | null;
  createdAt: string;
  lines?: CenterMoveLine[];
}
