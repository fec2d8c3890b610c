import { nearestDecimal } from '../../state/money';
import type { Amount } from '../../state/records';
import { readTyped, withoutThousands } from '../../ui/text/typedNumbers';
import { getTaxRate } from '../taxTypes';

export interface PriceBreakdown {
  price: number;
  rate: number;
  tax: number;
  withoutTax: number;
  cost: number | null;
  profit: number | null;
}

/** What a price, which includes its tax, is made up of; null while there is nothing to break down. */
export function priceBreakdown(
  sellingPrice: Amount | null | undefined,
  taxCode: string | null | undefined,
  costPrice?: Amount | null,
): PriceBreakdown | null {
  const price = readTyped.start(withoutThousands(String(sellingPrice ?? '')));
  if (price === null || !taxCode) return null;
  const rate = getTaxRate(taxCode);
  const tax = (price * rate) / (1 + rate);
  const withoutTax = price - tax;
  const cost = readTyped.start(withoutThousands(String(costPrice ?? '')));
  return { price, rate, tax, withoutTax, cost, profit: cost === null ? null : withoutTax - cost };
}

/** In whole cents. Plain rounding leaves a hair below zero as "-0.00", which reads as a loss. */
export const asShown = (value: number): number => nearestDecimal(value, 2) + 0;

/** "1.5%". */
export const rateText = (rate: number): string => `${Number((rate * 100).toFixed(2))}%`;
