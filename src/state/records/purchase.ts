import type { RecordId } from '../ids';
import type { Amount } from './values';

export interface PurchaseItem {
  /** In the cart: the time in milliseconds at which the line was added. */
  purchaseItemId: number;
  purchaseId: number;
  businessItemId: RecordId;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemQuantity: number;
  /** Of one unit, after the discount. */
  itemPrice: number;
  /** Per unit. */
  itemDiscount: number;
  /** After the discount. */
  itemTotal: number;
  /** In the cart, until a total is typed: the unit price that the line's total follows. */
  itemStartingPrice?: number;
  /** In the cart: the line's total before the discount. */
  itemTypedTotal?: number;
  itemCreatedAt: string;
  itemUpdatedAt: string;
  itemDeletedAt?: string | null;
  itemReceivedQuantity?: Amount | null;
  itemOutstandingQuantity?: Amount | null;
  itemReturnableQuantity?: Amount | null;
  itemCostPriceBefore?: Amount | null;
  itemCostPriceAfter?: Amount | null;
}

export interface PurchaseReceiptLine {
  purchaseReceiptLineId: RecordId;
  businessItemId: RecordId;
  businessItemName: string;
  quantity: Amount;
}

/** One delivery against a purchase. */
export interface PurchaseReceipt {
  purchaseReceiptId: RecordId;
  clientReceiptId?: string | null;
  purchaseReceiptCreatedAt: string;
  receivedByName?: string | null;
  storageCenterName?: string | null;
  lines: PurchaseReceiptLine[];
}

export interface SellingPriceUpdate {
  businessItemId: RecordId;
  sellingPrice?: Amount;
}

/** Goods bought from a supplier; also the body that makes a purchase. */
export interface Purchase {
  purchaseId: RecordId;
  storeId: RecordId;
  /** 0 when no supplier was chosen. */
  supplierId: RecordId;
  supplierName: string;
  /** "pending", "part_received", "delivered" or "cancelled". */
  deliveryStatus?: string;
  overallDiscount: Amount;
  amountPaid: Amount;
  paymentMethod: string;
  purchaseMadeBy: RecordId;
  purchaseMadeByPerson?: string;
  grandTotal: Amount;
  purchaseItems: PurchaseItem[];
  receipts?: PurchaseReceipt[];
  purchaseCreatedAt: string;
  purchaseUpdatedAt: string;
  purchaseDeletedAt: string | null;
  /** Only sent: items whose cost price takes this purchase's cost. */
  updateCostPriceItemIds?: number[];
  /** Only sent: new selling prices. */
  updateSellingPrices?: SellingPriceUpdate[];
}
