import type { RecordId } from '../ids';
import type { Amount, Flag } from './values';

export interface StoreType {
  storeTypeId: number;
  storeTypeLabel: string;
  /** What such a store calls one item, and several. */
  storeTypeBusinessItemSingular?: string;
  storeTypeBusinessItemPlural?: string;
}

export interface Store {
  storeId: RecordId;
  /** The owner's user id. */
  userId?: RecordId;
  storeName: string;
  storeDescription?: string;
  /** Two-letter country code. */
  storeCountry?: string;
  storeCurrency?: string;
  storeTpin?: string | null;
  storeAddress?: string;
  /** Where a store is, from services that keep that apart from the address. */
  storeLocation?: string | null;
  storeArea?: string | null;
  storeType?: StoreType | null;
  /** On unless switched off: a missing value allows negative stock. */
  storeAllowNegativeStock?: Flag;
  storeRequireShiftToSell?: Flag;
  /** "HH:MM"; empty or missing when shifts aren't closed automatically. */
  storeShiftAutoCloseAt?: string | null;
  storeSkuPrefix?: string;
  /** Missing where the service doesn't offer the setting. */
  storeRequireAssistantCode?: Flag;
  storeLogo?: string | null;
  storeStatus?: string;
  /** "approved" marks a store whose sales go to the tax authority. */
  storeZraStatus?: string | null;
  /** "Store Owner" for the user's own stores. */
  role?: string;
  personnelExclusive?: Flag;
}

/** The open store's figures of this month. */
export interface StoreStatistics {
  totalSalesAmountThisMonth?: Amount | null;
  totalSalesThisMonth?: Amount | null;
  totalProducts?: Amount | null;
}
