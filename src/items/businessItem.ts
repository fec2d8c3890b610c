import type { BusinessItem } from '../state/records';

export const BUSINESS_ITEM_TYPES = [
  { code: 1, label: 'Raw Material' },
  { code: 2, label: 'Finished Good' },
  { code: 3, label: 'Service' },
] as const;

export const DEFAULT_BUSINESS_ITEM_TYPE = 2;

/** "Finished Good"; a type that isn't known is shown as it is stored. */
export const itemTypeLabel = (type: BusinessItem['businessItemType']): string =>
  BUSINESS_ITEM_TYPES.find(({ code }) => String(code) === String(type))?.label ??
  String(type ?? '');

export const TRACKING_BACK_ON_HINT =
  "Stock wasn't counted while tracking was off. Do a stock count after turning it back on.";

/** The record a new item starts from. */
export const createNewBusinessItem = () =>
  ({
    storeId: 0,
    businessItemId: 0,
    businessItemName: '',
    businessItemSellingPrice: '',
    businessItemCostPrice: '',
    businessItemMeasurementUnit: '',
    businessItemSku: '',
    businessItemBarcode: '',
    businessItemStockLevelWarningQty: '',
    businessItemClassCode: '',
    businessItemType: DEFAULT_BUSINESS_ITEM_TYPE,
    businessItemApplicableTax: '',
    businessItemStockTrackingEnabled: true,
    businessItemAccountingSyncEnabled: true,
    businessItemStatus: '',
    businessItemZraSyncStatus: null,
    businessItemZraSyncedAt: null,
    stockLevel: '',
    businessItemCreatedAt: '',
    businessItemUpdatedAt: '',
    businessItemDeletedAt: null,
  }) satisfies BusinessItem;

/** A store's items by their ids: looking through 20,000 of them for each line makes typing slow. */
export type ItemsById = ReadonlyMap<number, BusinessItem>;

export const itemsById = (items: readonly BusinessItem[]): ItemsById =>
  new Map(items.map((item) => [Number(item.businessItemId), item]));

/** The price as it is stored; an item without one shows the currency alone. */
export const sellingPriceText = (
  currency: string,
  { businessItemSellingPrice }: BusinessItem,
): string => `${currency} ${businessItemSellingPrice ?? ''}`;

type CostPrice = BusinessItem['businessItemCostPrice'];

export const hasCostPrice = (cost: CostPrice): cost is number | string =>
  cost !== undefined && cost !== null && String(cost).trim() !== '';

/** The cost as it was typed, or null when it is no number. */
export function costPriceText(cost: CostPrice): string | null {
  if (!hasCostPrice(cost)) return null;
  const text = String(cost).trim();
  return Number.isFinite(Number(text)) ? text : null;
}

/** Only the owner may blank a cost price: anyone else was never shown the one that is stored. */
export function itemBodyForSave<Item extends Pick<BusinessItem, 'businessItemCostPrice'>>(
  item: Item,
  isOwner: boolean,
): Item | Omit<Item, 'businessItemCostPrice'> {
  if (isOwner || hasCostPrice(item.businessItemCostPrice)) return item;
  const { businessItemCostPrice: _unseen, ...body } = item;
  return body;
}

type TrackingFlag = BusinessItem['businessItemStockTrackingEnabled'];

export const stockTrackingOn = (flag: TrackingFlag): boolean =>
  flag === true || flag === 1 || flag === '1';

const SERVICE = '3';

/** Services hold no stock, whatever their tracking says. */
export const holdsStock = (item: BusinessItem): boolean =>
  stockTrackingOn(item.businessItemStockTrackingEnabled) &&
  String(item.businessItemType) !== SERVICE;

/** Whether a form should remind of a stock count: tracking was off when the item was loaded. */
export const turningTrackingBackOn = (loaded: TrackingFlag, current: TrackingFlag): boolean =>
  loaded !== undefined && loaded !== null && !stockTrackingOn(loaded) && stockTrackingOn(current);
