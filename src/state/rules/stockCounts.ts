import { readNumber } from '../readNumber';
import type { BusinessItemInventory } from '../records/businessItemInventory';

type StockFigures = Pick<BusinessItemInventory, 'stockLevel' | 'businessItemStockLevelWarningQty'>;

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

export function stockCounts(rows: readonly StockFigures[] | null | undefined): StockCounts {
  const counts = { total: rows?.length ?? 0, lowStock: 0, outOfStock: 0 };
  for (const row of rows ?? []) {
    const level = readNumber(row.stockLevel);
    if (level === null) continue;
    if (level <= 0) counts.outOfStock += 1;
    else if (atOrBelowWarning(row, level)) counts.lowStock += 1;
  }
  return counts;
}

/** Unlike `lowStock` this takes in items that have run out, where someone set a level to warn at. */
export function needsRestocking(row: StockFigures): boolean {
  const level = readNumber(row.stockLevel);
  return level !== null && atOrBelowWarning(row, level);
}
