import { moveQuantityProblem } from '../../centers/centerStock';

/**
 * Reads as far as the text is a number. A comma is refused: someone who types "1,500" must not find a
 * single piece booked.
 */
function storeQuantityProblem(typed: string): string | null {
  if (typed.includes(',')) return 'Quantity must be a number.';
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
