import { readNumber } from './readNumber';
import type { Amount } from './records/values';

/*
 * Amounts are rounded in four ways that differ by a cent on some fractional quantities. Each kind of
 * record keeps its own, because its lines have to add up to what the service and the receipts already
 * say: 1.15 × 1.5 is 1.72 on a sale and 1.73 on the return of all of it.
 */

/** Sales, and the most that stock allows: the decimal nearest to the number as the computer holds it. */
export function nearestDecimal(value: number, decimals: number): number {
  return Number(value.toFixed(decimals));
}

/** Quantities, money texts, what customers owe, and returns: whole hundredths, halves up. */
export function toHundredths(value: number): number {
  return Math.round(value * 100) + 0;
}

/** The same as an amount. */
export function roundToHundredths(value: number): number {
  return toHundredths(value) / 100;
}

/** The cash drawer: halves up, where an amount a hair below the half still counts as the half. */
export function roundShiftCash(value: number): number {
  return roundToHundredths(value + Number.EPSILON);
}

/** Purchases: whole cents, halves up, on the product as it reads in 15 digits, so that 1.005 gives 101. */
export function toPurchaseCents(value: number): number {
  return Math.round(Number((value * 100).toPrecision(15))) + 0;
}

/** The same as an amount. */
export function roundPurchaseAmount(value: number): number {
  return toPurchaseCents(value) / 100;
}

/** A quantity times a price, all three in whole hundredths, halves up. Exact where plain numbers run out of digits. */
export function hundredthsProduct(quantity: number, price: number): number {
  return Number((BigInt(quantity) * BigInt(price) + 50n) / 100n);
}

/** A sale line. Prices include tax, so the tax is the part of the total that it makes up. */
export function computeSaleItemTotals(
  price: number,
  quantity: number,
  discount: number,
  taxRate: number,
): { itemTotal: number; itemTaxAmount: number } {
  const itemTotal = nearestDecimal(Math.max(price * quantity - discount, 0), 2);
  return {
    itemTotal,
    itemTaxAmount: nearestDecimal((itemTotal * taxRate) / (1 + taxRate), 2),
  };
}

type StoredAmount = Amount | null | undefined;

/** What a quantity costs on a purchase. */
export function totalAtPrice(price: StoredAmount, quantity: StoredAmount): number {
  return roundPurchaseAmount(finiteNumber(price) * finiteNumber(quantity));
}

/** A purchase line after its discount, which is per unit. */
export function purchaseLineAmounts(
  typedTotal: StoredAmount,
  discountPerUnit: StoredAmount,
  quantity: StoredAmount,
): { itemTotal: number; itemPrice: number } {
  const units = finiteNumber(quantity);
  const discounted = finiteNumber(typedTotal) - finiteNumber(discountPerUnit) * units;
  const itemTotal = Math.max(0, roundPurchaseAmount(discounted));
  return { itemTotal, itemPrice: units > 0 ? roundPurchaseAmount(itemTotal / units) : 0 };
}

/** A line of goods going back to a supplier; its discount plays no part. */
export function supplierReturnLineTotal(price: number, quantity: number): number {
  return quantity === 0 ? 0 : roundToHundredths(quantity * price);
}

/** An amount read as a number; 0 when it is missing or unreadable. */
export function finiteNumber(value: StoredAmount): number {
  return readNumber(value) ?? 0;
}

export type TotalledLines = readonly { itemTotal: number }[] | null | undefined;

/** What the lines of a cart or record come to, not rounded. */
export const linesTotal = (lines: TotalledLines): number =>
  (lines ?? []).reduce((sum, line) => sum + Number(line.itemTotal), 0);
