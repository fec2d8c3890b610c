import type { Amount } from '../../state/records/values';

/** How the quantity and money boxes of a line turn typed text into numbers and back. */

export const MAX_LINE_QUANTITY = 99999999.99;

export const QUANTITY_MISSING_ON_A_LINE = 'Enter a quantity for every item';

type StoredValue = Amount | null | undefined;

const toCents = (value: number) => Math.round(value * 100) / 100;

/** A comma is a decimal point here, never a thousands separator. */
export const cleanQuantityText = (typed: string | null | undefined): string => {
  const text = (typed ?? '').replace(/,/g, '.').replace(/[^\d.]/g, '');
  const point = text.indexOf('.');
  if (point < 0) return text;
  return `${text.slice(0, point)}.${text
    .slice(point + 1)
    .replace(/\./g, '')
    .slice(0, 2)}`;
};

export const quantityFromText = (text: string | null | undefined): number => {
  const value = Number(cleanQuantityText(text));
  return Number.isFinite(value) ? value : 0;
};

/** The text a box keeps after typing: a number that is too large leaves it as it was. */
export const nextQuantityText = (shown: string, typed: string): string => {
  const text = cleanQuantityText(typed);
  return quantityFromText(text) > MAX_LINE_QUANTITY ? shown : text;
};

export const quantityBoxText = (stored: StoredValue): string => {
  const value = Number(stored || 0);
  return Number.isFinite(value) && value !== 0 ? String(toCents(value)) : '';
};

/** What was typed ("5." included) for as long as it means the stored value, else the stored value. */
export const quantityBoxShows = (kept: string, stored: StoredValue): string =>
  quantityFromText(kept) === toCents(Number(stored || 0)) ? kept : quantityBoxText(stored);

export const everyLineHasQuantity = (lines: readonly { itemQuantity?: StoredValue }[]): boolean =>
  lines.every((line) => Number(line.itemQuantity) > 0);

// A line's discount is typed by the same rules as its quantity, without the upper limit.
export const cleanLineMoneyText = cleanQuantityText;
export const lineMoneyFromText = quantityFromText;
export const lineMoneyBoxText = quantityBoxText;
export const lineMoneyBoxShows = quantityBoxShows;
