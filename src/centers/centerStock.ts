import { type RecordId, sameAsTexts } from '../state/ids';
import { roundToHundredths } from '../state/money';
import type { StorageCenterItem } from '../state/records';
import { LARGEST_AMOUNT, readTyped } from '../ui/text/typedNumbers';

/** What a center holds of one item, as the service wrote it. */
export const centerStockOf = (items: readonly StorageCenterItem[], itemId: RecordId): string =>
  String(items.find((item) => sameAsTexts(item.businessItemId, itemId))?.quantity ?? '0');

/** What is wrong with the quantity of a stock change in a center other than the primary one, or null. */
export function moveQuantityProblem(typed: string): string | null {
  if (!typed.trim()) return 'Enter a quantity.';
  const quantity = readTyped.signed(typed);
  if (quantity === null) return 'Quantity must be a number.';
  if (quantity <= 0) return 'Quantity must be more than zero.';
  if (quantity > LARGEST_AMOUNT) return 'Quantity can be at most 99,999,999.99.';
  if (quantity !== roundToHundredths(quantity))
    return 'Quantity can have at most 2 decimal places.';
  return null;
}
