import type { RecordId } from '../ids';
import type { Amount, Flag } from './values';

/** A product or service of a store. Amounts are held as sent, or as typed. */
export interface BusinessItem {
  businessItemId: RecordId;
  storeId?: RecordId;
  businessItemName: string;
  /** Of one unit, tax included. */
  businessItemSellingPrice: Amount;
  businessItemCostPrice?: Amount | null;
  businessItemMeasurementUnit?: string;
  businessItemSku?: string | null;
  businessItemBarcode?: string | null;
  /** The reorder level. */
  businessItemStockLevelWarningQty?: Amount | null;
  businessItemClassCode?: string | null;
  /** 1 raw material, 2 finished good, 3 service. */
  businessItemType?: Amount;
  businessItemApplicableTax?: string | null;
  businessItemStockTrackingEnabled?: Flag;
  /** On when missing. */
  businessItemAccountingSyncEnabled?: Flag;
  businessItemStatus?: string;
  businessItemZraSyncStatus?: string | null;
  businessItemZraSyncedAt?: string | null;
  /** Missing, null or blank: no level known. */
  stockLevel?: Amount | null;
  businessItemCreatedAt?: string;
  businessItemUpdatedAt?: string;
  businessItemDeletedAt?: string | null;
  businessItemCostFromRecipe?: Flag;
}

export interface BusinessItemImage {
  businessItemImageId: RecordId;
  businessItemImageUrl: string;
}
