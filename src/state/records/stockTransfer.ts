import type { RecordId } from '../ids';
import type { Amount, Flag } from './values';

export interface StockTransferLine {
  stockTransferItemId: number;
  sourceBusinessItemId: RecordId;
  sourceName?: string;
  sourceSku?: string | null;
  sourceUnit?: string | null;
  sourceTaxCode?: string | null;
  quantity: number;
  /** Missing until the transfer is received. */
  receivedQuantity?: Amount | null;
  shortQuantity?: Amount | null;
  shortReason?: string | null;
  shortNote?: string | null;
  unitCostPrice?: Amount | null;
  destinationBusinessItemId?: RecordId | null;
  destinationName?: string | null;
  destinationSku?: string | null;
  destinationUnit?: string | null;
  destinationItemCreated?: Flag;
  suggestedDestinationBusinessItemId?: RecordId | null;
}

/** "in_transit", "received", "rejected", "cancelled", "completed" or "legacy"; other texts are shown as they are. */
export type StockTransferStatus = string;

interface StockTransferHead {
  stockTransferId: number;
  stockTransferReference: string;
  stockTransferStatus: StockTransferStatus;
  transferredByName?: string | null;
  createdAt: string;
}

/** A transfer of stock between two stores, with its lines. */
export interface StockTransfer extends StockTransferHead {
  fromStoreId: RecordId;
  fromStoreName?: string;
  toStoreName?: string;
  notes?: string | null;
  receivedByName?: string | null;
  receivedAt?: string | null;
  rejectedByName?: string | null;
  rejectedAt?: string | null;
  rejectReason?: string | null;
  cancelledByName?: string | null;
  cancelledAt?: string | null;
  /** Old transfers moved one item and changed no stock. */
  legacyItem?: { businessItemId: RecordId; businessItemName?: string; quantity: number } | null;
  lines: StockTransferLine[];
}

/** The same transfer as a row of a list, seen from the store that asked. */
export interface StockTransferRow extends StockTransferHead {
  direction: string;
  otherStoreName?: string;
  lineCount: number;
  totalQuantity: number;
  receivedQuantityTotal?: Amount | null;
}
