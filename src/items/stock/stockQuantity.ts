import { moveQuantityProblem } from '../../centers/centerStock';

/** What stands behind the number that a text begins with. */
const AFTER_NUMBER = /^\s*[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?(.*)$/is;

/**
 * Reads as far as the text is a number: "5 boxes" are 5. With a comma or more digits behind it the text is
 * refused: someone who types "1,500" or "1 500" must not find a single piece booked.
 */
function storeQuantityProblem(typed: string): string | null {
  if (/[,\d]/.test(AFTER_NUMBER.exec(typed)?.[1] ?? '')) return 'Quantity must be a number.';
  const quantity = Number.parseFloat(typed);
  return quantity > 0 && Number.isFinite(quantity)
    ? null
    : 'Quantity must be a number greater than 0';
}

/** The quantity of a stock change, or what is wrong with it. Storage centers take plain numbers only. */
export function readStockQuantity(
  typed: string,
  inOtherCenter: boolean,
): { quantity: number; problem: string | null } {
  const problem = inOtherCenter ? moveQuantityProblem(typed) : storeQuantityProblem(typed);
  return { quantity: inOtherCenter ? Number(typed.trim()) : Number.parseFloat(typed), problem };
}
