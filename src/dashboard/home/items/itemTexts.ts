import { readNumber } from '../../../state/readNumber';
import type { BusinessItem, BusinessItemInventory } from '../../../state/records';

/** "FM" for "fresh milk". */
export function initialsOf(name: string | null | undefined): string {
  const words = (name ?? '').trim().split(/\s+/).slice(0, 2);
  return (
    words
      .map((word) => [...word][0] ?? '')
      .join('')
      .toUpperCase() || '??'
  );
}

const joined = (parts: (string | null | undefined)[], between: string): string =>
  parts.filter(Boolean).join(between);

/** "CMM-00012 · 5 kg in stock". */
export function restockText(row: BusinessItemInventory): string {
  const level = String(readNumber(row.stockLevel) ?? 0);
  const stock = joined([level, row.businessItemMeasurementUnit, 'in stock'], ' ');
  return joined([row.businessItemSku, stock], ' · ');
}

/** A business item with how much of it was sold, under one of the names that services give that. */
export type TopSellingItem = BusinessItem & {
  totalQuantitySold?: unknown;
  quantitySold?: unknown;
  totalSold?: unknown;
};

/** "12 pcs sold", or the SKU while nothing is known to be sold. */
export function soldText(item: TopSellingItem): string {
  const sold = readNumber(item.totalQuantitySold ?? item.quantitySold ?? item.totalSold) ?? 0;
  if (sold <= 0) return item.businessItemSku ?? '';
  return joined([String(sold), item.businessItemMeasurementUnit, 'sold'], ' ');
}
