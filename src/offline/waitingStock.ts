import type { RecordId } from '../state/ids';
import { sameAsNumbers } from '../state/ids';
import type { SaleQueueRow, SaleQueueStatus } from '../state/records';

interface StockedItem {
  businessItemId: RecordId;
  stockLevel?: number | string | null;
}

/** A sale holds stock until the service has taken it in or it was given up. */
export function takesStock(status: SaleQueueStatus): boolean {
  return status === 'waiting' || status === 'sending' || status === 'failed';
}

export function waitingSaleQuantity(
  rows: SaleQueueRow[],
  storeId: RecordId,
  itemId: RecordId,
): number {
  return heldQuantities(rows, storeId).get(String(itemId)) ?? 0;
}

/** The items as they stand once the store's unsent sales are taken off their stock. */
export function stockAfterWaitingSales<Item extends StockedItem>(
  items: Item[],
  rows: SaleQueueRow[],
  storeId: RecordId,
): Item[] {
  const held = heldQuantities(rows, storeId);
  if (held.size === 0) return items;
  return items.map((item) => {
    const quantity = held.get(String(item.businessItemId)) ?? 0;
    const { stockLevel } = item;
    if (quantity === 0 || stockLevel == null || stockLevel === '') return item;
    const left = Number(stockLevel) - quantity;
    return Number.isFinite(left) ? { ...item, stockLevel: String(Number(left.toFixed(3))) } : item;
  });
}

function heldQuantities(rows: SaleQueueRow[], storeId: RecordId): Map<string, number> {
  const held = new Map<string, number>();
  for (const row of rows) {
    if (!sameAsNumbers(row.storeId, storeId) || !takesStock(row.status)) continue;
    for (const line of row.body.saleItems ?? []) {
      const itemId = String(line.businessItemId);
      held.set(itemId, (held.get(itemId) ?? 0) + (Number(line.itemQuantity) || 0));
    }
  }
  return held;
}
