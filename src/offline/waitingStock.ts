import type { RecordId } from '../state/ids';
import { sameAsNumbers } from '../state/ids';
import type { BusinessItem, SaleQueueRow, SaleQueueStatus } from '../state/records';
import { isStockLimited } from '../state/rules';

interface StockedItem
  extends Pick<BusinessItem, 'businessItemStockTrackingEnabled' | 'businessItemType'> {
  businessItemId: RecordId;
  stockLevel?: number | string | null;
}

/** Services and items whose stock isn't counted stay as they are; not every record tells. */
const isCounted = ({
  businessItemStockTrackingEnabled: tracked,
  businessItemType,
}: StockedItem): boolean =>
  isStockLimited({ businessItemStockTrackingEnabled: tracked ?? true, businessItemType });

/** A sale holds stock until the service has taken it in or it was given up. */
export function takesStock(status: SaleQueueStatus): boolean {
  return status === 'waiting' || status === 'sending' || status === 'failed';
}

export type SoldLines = Pick<SaleQueueRow, 'body'>;

const holdingStock = (rows: SaleQueueRow[], storeId: RecordId) =>
  rows.filter((row) => sameAsNumbers(row.storeId, storeId) && takesStock(row.status));

export function waitingSaleQuantity(
  rows: SaleQueueRow[],
  storeId: RecordId,
  itemId: RecordId,
): number {
  return soldQuantities(holdingStock(rows, storeId)).get(String(itemId)) ?? 0;
}

/** The items as they stand once the store's unsent sales are taken off their stock. */
export const stockAfterWaitingSales = <Item extends StockedItem>(
  items: Item[],
  rows: SaleQueueRow[],
  storeId: RecordId,
): Item[] => stockAfterSales(items, holdingStock(rows, storeId));

export function stockAfterSales<Item extends StockedItem>(
  items: Item[],
  sales: SoldLines[],
): Item[] {
  const sold = soldQuantities(sales);
  if (sold.size === 0) return items;
  return items.map((item) => {
    const quantity = sold.get(String(item.businessItemId)) ?? 0;
    const { stockLevel } = item;
    if (quantity === 0 || stockLevel == null || stockLevel === '' || !isCounted(item)) return item;
    const left = Number(stockLevel) - quantity;
    return Number.isFinite(left) ? { ...item, stockLevel: String(Number(left.toFixed(3))) } : item;
  });
}

/**
 * Nobody can tell whether an answer holds the sales that were on their way with it. Where they would explain its
 * level, it is put as it was before them: what was `left` when they are over, and those `delivered` by now.
 */
export function stockBeforeSales<Item extends StockedItem>(
  answered: Item[],
  left: StockedItem[],
  delivered: SoldLines[],
  unsettled: SoldLines[],
): Item[] {
  const [deliveredOf, unsettledOf] = [soldQuantities(delivered), soldQuantities(unsettled)];
  const leftOf = new Map(
    left
      .map(({ businessItemId, stockLevel }) => [String(businessItemId), stockLevel] as const)
      .filter(([id]) => deliveredOf.has(id) || unsettledOf.has(id)),
  );
  return answered.map((item) => {
    const id = String(item.businessItemId);
    const stockLeft = leftOf.get(id);
    const isKnown = stockLeft != null && stockLeft !== '' && item.stockLevel != null;
    if (!isKnown || !isCounted(item)) return item;
    const before = Number((Number(stockLeft) + (deliveredOf.get(id) ?? 0)).toFixed(3));
    const least = Number(stockLeft) - (unsettledOf.get(id) ?? 0);
    const level = Number(item.stockLevel);
    return level >= least && level < before ? { ...item, stockLevel: String(before) } : item;
  });
}

function soldQuantities(sales: SoldLines[]): Map<string, number> {
  const sold = new Map<string, number>();
  for (const { body } of sales) {
    for (const line of body.saleItems ?? []) {
      const itemId = String(line.businessItemId);
      sold.set(itemId, (sold.get(itemId) ?? 0) + (Number(line.itemQuantity) || 0));
    }
  }
  return sold;
}
