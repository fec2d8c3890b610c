import { itemsById } from '../../items/businessItem';
import { finiteNumber, roundPurchaseAmount } from '../../state/money';
import { readNumber } from '../../state/readNumber';
import type { BusinessItem, PurchaseItem } from '../../state/records';

/** An item that costs something else on this purchase than its cost price says. */
export interface CostPriceChange {
  businessItemId: number;
  businessItemName: string;
  previousCostPrice: number | null;
  newCostPrice: number;
}

const costsByRecipe = (item: BusinessItem | undefined): boolean =>
  Number(item?.businessItemCostFromRecipe) === 1;

const costOf = (item: BusinessItem | undefined): number | null =>
  readNumber(item?.businessItemCostPrice) || null;

/** An item on several lines costs what they come to on average. */
export function costPriceChanges(
  lines: readonly PurchaseItem[],
  items: readonly BusinessItem[],
): CostPriceChange[] {
  const bought = new Map<number, { name: string; total: number; quantity: number }>();
  for (const line of lines) {
    const id = Number(line.businessItemId);
    const sum = bought.get(id) ?? { name: line.businessItemName, total: 0, quantity: 0 };
    sum.total += finiteNumber(line.itemTotal);
    sum.quantity += finiteNumber(line.itemQuantity);
    bought.set(id, sum);
  }
  const byId = itemsById(items);
  return [...bought].flatMap(([businessItemId, { name, total, quantity }]) => {
    const item = byId.get(businessItemId);
    if (costsByRecipe(item) || total <= 0 || quantity <= 0) return [];
    const newCostPrice = roundPurchaseAmount(total / quantity);
    const previousCostPrice = costOf(item);
    const isSame =
      previousCostPrice !== null && roundPurchaseAmount(previousCostPrice) === newCostPrice;
    if (newCostPrice <= 0 || isSame) return [];
    return [{ businessItemId, businessItemName: name, previousCostPrice, newCostPrice }];
  });
}

/** The same changes, from what the items cost by now. */
export function fromCostsNow(
  changes: readonly CostPriceChange[],
  items: readonly BusinessItem[],
): CostPriceChange[] {
  const byId = itemsById(items);
  return changes.map((change) => ({
    ...change,
    previousCostPrice: costOf(byId.get(change.businessItemId)),
  }));
}

/** Every item is ticked but those that the owner has unticked before. */
export const initialTicks = (changed: readonly number[], unticked: readonly number[]): number[] =>
  changed.filter((id) => !unticked.includes(id));
