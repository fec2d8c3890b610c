import { readNumber } from '../readNumber';
import type { BusinessItemInventory } from '../records/businessItemInventory';

type StockFigures = Pick<
  BusinessItemInventory,
  'stockLevel' | 'businessItemStockLevelWarningQty' | 'businessItemStockTrackingEnabled'
>;

interface StockCounts {
  total: number;
  /** Running out, but not out. */
  lowStock: number;
  outOfStock: number;
}

const atOrBelowWarning = (
  { businessItemStockLevelWarningQty: quantity }: StockFigures,
  level: number,
) => {
  const warning = readNumber(quantity);
  return warning !== null && warning > 0 && level <= warning;
};

/** Nobody counts the stock of such an item, so its level says nothing. A row that doesn't tell is counted. */
export const isUncounted = ({ businessItemStockTrackingEnabled: flag }: StockFigures): boolean =>
  flag === false || flag === 0 || flag === '0';

export function stockCounts(rows: readonly StockFigures[] | null | undefined): StockCounts {
  const counts = { total: rows?.length ?? 0, lowStock: 0, outOfStock: 0 };
  for (const row of rows ?? []) {
    const level = readNumber(row.stockLevel);
    if (level === null || isUncounted(row)) continue;
    if (level <= 0) counts.outOfStock += 1;
    else if (atOrBelowWarning(row, level)) counts.lowStock += 1;
  }
  return counts;
}

/** Unlike `lowStock` this takes in items that have run out, where someone set a level to warn at. */
export function needsRestocking(row: StockFigures): boolean {
  const level = readNumber(row.stockLevel);
  return level !== null && !isUncounted(row) && atOrBelowWarning(row, level);
}
