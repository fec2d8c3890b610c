import type { RecordId } from '../ids';
import type { Amount } from './values';

export interface SalesReturnItem {
  /** In a draft: the `saleItemId` of the sold line that comes back. */
  salesReturnItemId: number;
  salesReturnId: number;
  businessItemId: RecordId;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemQuantity: number;
  itemPrice: number;
  /** This line's share of the sold line's discount. */
  itemDiscount: number;
  itemTotal: number;
  itemCreatedAt: string;
  itemUpdatedAt: string;
  itemDeletedAt: string | null;
}

/** Goods that came back from a customer. */
export interface SalesReturn {
  salesReturnId: number;
  storeId: RecordId;
  saleId: RecordId;
  customerId: RecordId | null;
  returnMadeBy: number;
  returnMadeByPerson: string;
  returnReason: string;
  salesReturnItems: SalesReturnItem[];
  returnCreatedAt: string;
  returnUpdatedAt: string;
  returnDeletedAt: string | null;
  /** How a saved return was settled, where the service says so. */
  salesReturnOnAccount?: Amount | null;
  cashBack?: Amount | null;
  drawerCashBack?: Amount | null;
}
