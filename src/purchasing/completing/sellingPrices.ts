import { itemsById } from '../../items/businessItem';
import { toPurchaseCents } from '../../state/money';
import { readNumber } from '../../state/readNumber';
import type { Amount, BusinessItem, SellingPriceUpdate } from '../../state/records';
import { isRecord } from '../../state/rules/isRecord';
import { pricePointProblem, readTyped } from '../../ui/text/typedNumbers';
import type { CostPriceChange } from './costPrices';

/** An item whose cost price changes, with what it sells for. */
export interface SellingPriceRow {
  businessItemId: number;
  businessItemName: string;
  oldCost: number | null;
  newCost: number;
  currentSellingPrice: number | null;
  suggested: number | null;
}

export interface SellingPriceChoice {
  mode: 'suggested' | 'keep' | 'custom';
  /** The typed price; it stays when another mode is chosen. */
  text: string;
}

export type SellingPriceChoices = Readonly<Record<number, SellingPriceChoice | undefined>>;

const SELLING_PRICE_PROBLEM = 'Enter a price more than 0, with at most 2 decimals.';

/** The selling price that stands to the new cost as the present one does to the old. */
export function suggestedSellingPrice(
  oldCost: Amount | null,
  currentSellingPrice: Amount | null,
  newCost: Amount | null,
): number | null {
  const [old, current, next] = [oldCost, currentSellingPrice, newCost].map((price) =>
    toPurchaseCents(readNumber(price) ?? 0),
  ) as [number, number, number];
  if (old <= 0 || current <= 0 || next <= 0) return null;
  const [o, c, n] = [BigInt(old), BigInt(current), BigInt(next)];
  const cents = Number((n * c * 2n + o) / (o * 2n));
  return cents > 0 ? cents / 100 : null;
}

export function sellingPriceRows(
  changes: readonly CostPriceChange[],
  tickedIds: readonly number[],
  items: readonly BusinessItem[],
): SellingPriceRow[] {
  const byId = itemsById(items);
  return changes
    .filter(({ businessItemId }) => tickedIds.includes(businessItemId))
    .map(({ businessItemId, businessItemName, previousCostPrice, newCostPrice }) => {
      const current = readNumber(byId.get(businessItemId)?.businessItemSellingPrice);
      return {
        businessItemId,
        businessItemName,
        oldCost: previousCostPrice,
        newCost: newCostPrice,
        currentSellingPrice: current,
        suggested: suggestedSellingPrice(previousCostPrice, current, newCostPrice),
      };
    });
}

const defaultChoice = ({ suggested }: SellingPriceRow): SellingPriceChoice => ({
  mode: suggested === null ? 'keep' : 'suggested',
  text: '',
});

/** The rows' choices, those made before among them. A suggestion that is gone can't stay chosen. */
export const choicesFor = (
  rows: readonly SellingPriceRow[],
  held: SellingPriceChoices,
): SellingPriceChoices =>
  Object.fromEntries(
    rows.map((row) => {
      const choice = held[row.businessItemId] ?? defaultChoice(row);
      const isGone = choice.mode === 'suggested' && row.suggested === null;
      return [row.businessItemId, isGone ? { ...choice, mode: 'keep' } : choice];
    }),
  );

export const choiceProblem = (choice: SellingPriceChoice | undefined): string | null =>
  choice?.mode === 'custom' && !(readTyped.decimalComma(choice.text) ?? 0)
    ? (pricePointProblem(choice.text) ?? SELLING_PRICE_PROBLEM)
    : null;

export const anyChoiceProblem = (
  rows: readonly SellingPriceRow[],
  choices: SellingPriceChoices,
): boolean => rows.some(({ businessItemId }) => choiceProblem(choices[businessItemId]) !== null);

function chosenPrice(
  row: SellingPriceRow,
  choice: SellingPriceChoice = defaultChoice(row),
): number | null {
  if (choice.mode === 'custom') return readTyped.decimalComma(choice.text);
  return (choice.mode === 'suggested' ? row.suggested : null) ?? row.currentSellingPrice;
}

/** The selling prices to change, to the cent. */
export const sellingPriceUpdates = (
  rows: readonly SellingPriceRow[],
  choices: SellingPriceChoices,
): SellingPriceUpdate[] =>
  rows.flatMap((row) => {
    const { businessItemId, currentSellingPrice: current } = row;
    const price = chosenPrice(row, choices[businessItemId]);
    if (price === null || price <= 0) return [];
    const cents = toPurchaseCents(price);
    if (current !== null && toPurchaseCents(current) === cents) return [];
    return [{ businessItemId, sellingPrice: cents / 100 }];
  });

/** The selling prices that the service says it has changed. */
export function sellingPricesUpdatedIn(answerData: unknown): SellingPriceUpdate[] {
  const updates = isRecord(answerData) ? answerData.sellingPricesUpdated : null;
  if (!Array.isArray(updates)) return [];
  return updates.flatMap((update: unknown) =>
    isRecord(update) && 'businessItemId' in update && 'sellingPrice' in update
      ? [
          {
            businessItemId: update.businessItemId as number | string,
            sellingPrice: String(update.sellingPrice),
          },
        ]
      : [],
  );
}
