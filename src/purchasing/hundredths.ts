import { toHundredths } from '../state/money';
import { readNumber } from '../state/readNumber';
import { moneyFromText } from '../ui/text/typedNumbers';

/*
 * Quantities are compared and added in whole hundredths: 0.1 + 0.2 is more than 0.3 to the computer, and
 * nobody could receive the last 0.3 of a purchase.
 */

/** A quantity in whole hundredths, or null when it is missing or unreadable. Texts may have a decimal comma. */
export function quantityHundredths(value: unknown): number | null {
  const number = readNumber(typeof value === 'string' ? value.replaceAll(',', '.') : value);
  return number === null ? null : toHundredths(number);
}

/** The same, where nothing readable counts as none of it. */
export const hundredthsOf = (value: unknown): number => quantityHundredths(value) ?? 0;

/** The same of what a quantity box holds, where "1,200" is more than a thousand. */
export const typedHundredths = (typed: string): number => toHundredths(moneyFromText(typed));
