/*
 * Copies new selling or cost prices onto the items with the same id, and leaves the items given
 * untouched.
 */
import { idAsNumber, type RecordId } from '../ids';
import type { BusinessItem } from '../records/businessItem';
import type { SellingPriceUpdate } from '../records/purchase';
import type { Amount } from '../records/values';

export interface CostPriceRow {
  businessItemId: RecordId;
  /** Null takes the cost price away; a missing one changes nothing. */
  costPrice?: Amount | null;
}

export function withSellingPrices(
  items: readonly BusinessItem[],
  rows: readonly SellingPriceUpdate[],
): BusinessItem[] {
  // When two rows name the same item, the later one wins.
  const prices = new Map(rows.map((row) => [idAsNumber(row.businessItemId), row.sellingPrice]));
  return items.map((item) => {
    const price = prices.get(idAsNumber(item.businessItemId));
    // An item without a price stays the same record, but the list around it is new even when
    // nothing matched. Null isn't undefined, so a null cost price is written.
    return price === undefined ? item : { ...item, businessItemSellingPrice: price };
  });
}

export function withCostPrices(
  items: readonly BusinessItem[],
  rows: readonly CostPriceRow[],
): BusinessItem[] {
  const prices = new Map(rows.map((row) => [idAsNumber(row.businessItemId), row.costPrice]));
  return items.map((item) => {
    const price = prices.get(idAsNumber(item.businessItemId));
    return price === undefined ? item : { ...item, businessItemCostPrice: price };
  });
}
