import { idAsNumber, type RecordId, sameAsNumbers } from '../ids';
import type { BusinessItem } from '../records/businessItem';
import type { BusinessItemInventory, StockTotals } from '../records/businessItemInventory';
import type { Amount } from '../records/values';
import { isRecord } from './isRecord';

const SERVICE = '3';

const wordOf = (flag: unknown) => String(flag).trim().toLowerCase();

/** Whether there can be too little of an item to sell. Only for this, the word "true" switches tracking on as well. */
export const isStockLimited = (
  item: Pick<BusinessItem, 'businessItemStockTrackingEnabled' | 'businessItemType'>,
): boolean =>
  ['1', 'true'].includes(wordOf(item.businessItemStockTrackingEnabled)) &&
  String(item.businessItemType).trim() !== SERVICE;

export interface StockLevelRow {
  businessItemId: RecordId;
  stockLevel?: Amount | null;
}

/**
 * The items with fresh stock levels, written as texts. Items whose level didn't change stay the same
 * records, and the list stays the same list when none did: stock is reloaded after every sale, and
 * a reload that changes nothing must redraw nothing.
 */
export function withStockLevels(
  items: BusinessItem[],
  rows: readonly StockLevelRow[],
): BusinessItem[] {
  const levels = new Map<number | null, string>();
  for (const { businessItemId, stockLevel } of rows) {
    if (stockLevel !== null && stockLevel !== undefined) {
      levels.set(idAsNumber(businessItemId), String(stockLevel));
    }
  }
  let changed = false;
  const fresh = items.map((item) => {
    const level = levels.get(idAsNumber(item.businessItemId));
    if (level === undefined || String(item.stockLevel) === level) return item;
    changed = true;
    return { ...item, stockLevel: level };
  });
  return changed ? fresh : items;
}

/** The fresh copy of the row on screen; the row itself when the fresh rows lack it. */
export function refreshedRow(
  active: BusinessItemInventory | null,
  rows: readonly BusinessItemInventory[],
): BusinessItemInventory | null {
  if (!active) return active;
  return rows.find((row) => sameAsNumbers(row.businessItemId, active.businessItemId)) ?? active;
}

interface SavedStockLevels {
  productsInventory: BusinessItemInventory[];
  stockTotals: StockTotals | null;
}

/** Reads an inventory answer or its saved copy. Phones may still hold copies that are a bare list of rows. */
export function readSavedStockLevels(saved: unknown): SavedStockLevels {
  if (Array.isArray(saved)) return { productsInventory: saved, stockTotals: null };
  const { productsInventory, stockTotals } = isRecord(saved) ? saved : {};
  return {
    productsInventory: Array.isArray(productsInventory) ? productsInventory : [],
    stockTotals: readStockTotals(stockTotals),
  };
}

/** Null unless both figures are there and readable; the cost alone may be null. */
function readStockTotals(value: unknown): StockTotals | null {
  if (!isRecord(value)) return null;
  const { stockValue: sentValue, stockCost: sentCost } = value;
  if (sentValue === null || sentValue === undefined || sentCost === undefined) return null;
  const stockValue = Number(sentValue);
  const stockCost = sentCost === null ? null : Number(sentCost);
  const readable =
    Number.isFinite(stockValue) && (stockCost === null || Number.isFinite(stockCost));
  return readable ? { stockValue, stockCost } : null;
}

/** What the stock cost is for the owner's eyes, and not always known. */
export const showsStockCost = (totals: StockTotals | null, mayKnow: boolean): boolean =>
  mayKnow && Number.isFinite(totals?.stockCost);
