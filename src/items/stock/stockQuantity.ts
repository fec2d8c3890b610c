import { moveQuantityProblem } from '../../centers/centerStock';
import { readTyped } from '../../ui/text/typedNumbers';

function storeQuantityProblem(typed: string): string | null {
  const quantity = readTyped.start(typed);
  if (quantity !== null && readTyped.beforeWords(typed) === null)
    return 'Quantity must be a number.';
  return (quantity ?? 0) > 0 ? null : 'Quantity must be a number greater than 0';
}

/** The quantity of a stock change, or what is wrong with it. Storage centers take plain numbers only. */
export function readStockQuantity(
  typed: string,
  inOtherCenter: boolean,
): { quantity: number; problem: string | null } {
  const problem = inOtherCenter ? moveQuantityProblem(typed) : storeQuantityProblem(typed);
  return { quantity: inOtherCenter ? Number(typed.trim()) : Number.parseFloat(typed), problem };
}
