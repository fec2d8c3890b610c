import { type RecordId, sameAsTexts } from '../../state/ids';
import { finiteNumber, nearestDecimal } from '../../state/money';
import type { BusinessItem, Flag, SaleItem } from '../../state/records';
import { isStockLimited } from '../../state/rules';
import { allowsNegativeStock } from '../../stores/storeSettings';

/** Sums of fractions come out a hair too large: 0.1 + 0.2 is more than 0.3. */
const TOLERANCE = 1e-9;

type QuantityCheck =
  { ok: true; maxQuantity: number | null } | { ok: false; maxQuantity: number; message: string };

/** Whether a line may hold a quantity, given the stock and the item's other lines. */
export function checkSaleQuantity(
  item: BusinessItem,
  lines: readonly SaleItem[],
  allowNegativeStock: Flag | undefined,
  wanted: number,
  saleItemId?: number,
): QuantityCheck {
  const stock = knownStock(item);
  if (allowsNegativeStock(allowNegativeStock) || !isStockLimited(item) || stock === null) {
    return { ok: true, maxQuantity: null };
  }
  const inOtherLines = lines
    .filter(
      (line) =>
        line.saleItemId !== saleItemId && sameAsTexts(line.businessItemId, item.businessItemId),
    )
    .reduce((sum, line) => sum + finiteNumber(line.itemQuantity), 0);
  const maxQuantity = Math.max(nearestDecimal(stock - inOtherLines, 3), 0);
  if (wanted <= maxQuantity + TOLERANCE) return { ok: true, maxQuantity };
  const message = stock > 0 ? `Only ${nearestDecimal(stock, 3)} in stock` : 'Out of stock';
  return { ok: false, maxQuantity, message };
}

function knownStock({ stockLevel }: BusinessItem): number | null {
  if (stockLevel == null || stockLevel === '') return null;
  const stock = Number(stockLevel);
  return Number.isFinite(stock) ? stock : null;
}

const indexes = new WeakMap<readonly BusinessItem[], Map<string, BusinessItem>>();

/** Finds an item in the store's list, which is indexed once however often it is asked. */
export function itemWithId(items: readonly BusinessItem[], id: RecordId): BusinessItem | undefined {
  let index = indexes.get(items);
  if (!index) {
    index = new Map(items.map((item) => [String(item.businessItemId), item]));
    indexes.set(items, index);
  }
  return index.get(String(id));
}
