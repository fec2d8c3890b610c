import { roundToHundredths } from '../../state/money';
import { groupedQuantity } from '../../ui/text/amounts';
import { LARGEST_AMOUNT, readTyped } from '../../ui/text/typedNumbers';

export const SET_STOCK_TIMING_NOTE =
  'Sales made after you counted are not taken off. Set the stock right after counting.';

const decimalsOf = (text: string) => (text.split('.')[1] ?? '').replace(/0+$/, '').length;

/** What is wrong with a counted stock level, or null. */
export function setStockProblem(typed: string): string | null {
  const text = typed.trim();
  if (text === '') return 'Enter the new stock level.';
  const level = readTyped.withoutPlus(text);
  if (level === null) return 'The new stock level must be a number.';
  if (level < 0) return "The new stock level can't be less than 0.";
  if (decimalsOf(text) > 2) return 'The new stock level can have at most 2 decimal places.';
  if (level > LARGEST_AMOUNT) return "The new stock level can't be more than 99,999,999.99.";
  return null;
}

/** "5 KG", or "5" for an item without a unit. */
const withUnit = (value: number, unit: string) =>
  [groupedQuantity(value), unit].filter(Boolean).join(' ');

/** What setting the stock will do, once both levels are known. */
export function stockChange(
  current: number | null,
  typed: string,
  unit: string,
): { headline: string; detail: string } | null {
  if (current === null || !Number.isFinite(current) || setStockProblem(typed)) return null;
  const counted = Number(typed);
  const difference = roundToHundredths(counted - current);
  if (difference === 0) {
    return { headline: 'No change', detail: `The stock is already ${withUnit(counted, unit)}.` };
  }
  const direction = difference < 0 ? 'taken off' : 'added';
  return {
    headline: `${groupedQuantity(current)} → ${groupedQuantity(counted)}`,
    detail: `${withUnit(Math.abs(difference), unit)} will be ${direction}, saved as a stock count.`,
  };
}

/** Warns of sales that are still on this phone: the service will take them off the counted level. */
export const waitingSalesNote = (quantity: number, unit: string): string | null =>
  Number.isFinite(quantity) && quantity > 0
    ? `${withUnit(quantity, unit)} of this item sold on this device are not sent yet. They will be taken off again after you set the stock, so send them first.`
    : null;
