import { finiteNumber, roundToHundredths } from '../../state/money';
import type { Amount } from '../../state/records/values';
import {
  cleanMoneyText,
  moneyFromText,
  nextMoneyText,
  nextPriceText,
  pricePointProblem,
} from '../text/typedNumbers';

type StoredValue = Amount | null | undefined;

/** How a number box keeps typed text in step with a stored value. */
export interface NumberBoxRules {
  /** What the box shows for the text it keeps and the value stored now. */
  shows: (kept: string, stored: StoredValue) => string;
  /** The text to keep after typing. */
  next: (shown: string, typed: string) => string;
  read: (text: string) => number;
  /** Why the text isn't taken. */
  problem?: (text: string) => string | null;
}

/** "2.5"; empty for nothing. */
export const quantityBoxText = (stored: StoredValue): string => {
  const value = finiteNumber(stored);
  return value === 0 ? '' : String(roundToHundredths(value));
};

/** What was typed ("5." included) for as long as it means the stored value, else the stored value. */
export const quantityBoxShows = (kept: string, stored: StoredValue): string =>
  moneyFromText(kept) === roundToHundredths(finiteNumber(stored)) ? kept : quantityBoxText(stored);

/** Quantities are typed like amounts of money. */
export const QUANTITY_RULES: NumberBoxRules = {
  shows: quantityBoxShows,
  next: nextMoneyText,
  read: moneyFromText,
};

/** A discount at the till is typed like a quantity, without the upper limit. */
export const DISCOUNT_RULES: NumberBoxRules = {
  ...QUANTITY_RULES,
  next: (_, typed) => cleanMoneyText(typed),
};

/** A price that is refused counts as none, as nobody has typed another one. */
export const PRICE_RULES: NumberBoxRules = {
  shows: (kept, stored) =>
    pricePointProblem(kept) && finiteNumber(stored) === 0 ? kept : quantityBoxShows(kept, stored),
  next: nextPriceText,
  read: (text) => (pricePointProblem(text) ? 0 : moneyFromText(text)),
  problem: pricePointProblem,
};

export const QUANTITY_MISSING_ON_A_LINE = 'Enter a quantity for every item';

export const everyLineHasQuantity = (lines: readonly { itemQuantity?: StoredValue }[]): boolean =>
  lines.every((line) => Number(line.itemQuantity) > 0);
