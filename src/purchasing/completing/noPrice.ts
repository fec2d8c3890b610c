import { finiteNumber, roundPurchaseAmount } from '../../state/money';
import type { PurchaseItem } from '../../state/records';

export const NO_PRICE_TITLE = 'No price';
export const NO_PRICE_GO_BACK = 'Go back';
export const NO_PRICE_SAVE_ANYWAY = 'Save anyway';

/** The names of the items that would be bought for nothing, each once. */
export const linesWithNoPrice = (lines: readonly PurchaseItem[]): string[] => [
  ...new Set(
    lines
      .filter(({ itemTotal }) => roundPurchaseAmount(finiteNumber(itemTotal)) <= 0)
      .map(({ businessItemName }) => businessItemName),
  ),
];

export function noPriceQuestion(names: readonly string[]): string {
  const last = names.at(-1);
  if (last === undefined) return '';
  if (names.length === 1) return `${last} has no price. Save anyway?`;
  return `${names.slice(0, -1).join(', ')} and ${last} have no price. Save anyway?`;
}
