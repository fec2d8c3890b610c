import type { RecordId } from '../ids';

export interface PurchasesReturnItem {
  purchasesReturnItemId: number;
  purchasesReturnId: number;
  businessItemId: RecordId;
  itemQuantity: number;
  itemPrice: number;
  itemDiscount: number;
  itemTotal: number;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemCreatedAt: string;
  itemUpdatedAt: string;
  itemDeletedAt: string | null;
}

/** Goods that went back to a supplier. */
export interface PurchasesReturn {
  purchasesReturnId: RecordId;
  storeId: RecordId;
  /** Missing, null or 0 when the goods go back without a purchase. */
  purchaseId?: RecordId | null;
  supplierId: RecordId | null;
  supplierName: string;
  returnMadeBy: RecordId;
  returnMadeByPerson: string;
  returnReason: string;
  purchasesReturnItems: PurchasesReturnItem[];
  returnCreatedAt: string;
  returnUpdatedAt: string;
  returnDeletedAt: string | null;
  withoutPurchase?: boolean;
  /** Only sent, when the goods leave another storage center than the primary one. */
  storageCenterId?: number;
  storageCenterName?: string | null;
}
