/*
 * Works out what is left to return of a sold line, in quantity, discount and money. A return line
 * is first matched to its sold line, then `leftOf` subtracts what earlier returns of that sale
 * brought back. These functions read nothing but their arguments, so the result is only as
 * complete as the `earlier` list passed in.
 */
import { sameAsTexts } from '../../state/ids';
import {
  computeSaleItemTotals,
  finiteNumber,
  nearestDecimal,
  roundToHundredths,
} from '../../state/money';
import type { Sale, SaleItem, SalesReturn, SalesReturnItem } from '../../state/records';

/**
 * The return line's id is the sold line's id as a number, so a `saleItemId` of '12' matches 12.
 */
export const soldLine = (sale: Sale | null, line: SalesReturnItem): SaleItem | undefined =>
  sale?.saleItems?.find(({ saleItemId }) => Number(saleItemId) === line.salesReturnItemId);

export const soldQuantityFor = (sale: Sale | null, line: SalesReturnItem): number =>
  Number((soldLine(sale, line) ?? line).itemQuantity);

/** The most that can come back on a line. */
export function mostToReturn(
  sale: Sale | null,
  line: SalesReturnItem,
  earlier: readonly SalesReturn[],
): number {
  const sold = soldLine(sale, line);
  // With no sold line to subtract from, the line's own quantity is the limit.
  return sale && sold ? leftOf(sale, sold, earlier).itemQuantity : line.itemQuantity;
}

type Worth = Pick<SalesReturnItem, 'itemQuantity' | 'itemDiscount' | 'itemTotal'>;

function worthOf(sold: SaleItem): Worth {
  const [price, itemQuantity] = [Number(sold.itemPrice), Number(sold.itemQuantity)];
  const itemDiscount = finiteNumber(sold.itemDiscount);
  const { itemTotal } = computeSaleItemTotals(price, itemQuantity, itemDiscount, 0);
  return { itemQuantity, itemDiscount, itemTotal };
}

/**
 * What earlier returns have left of a sold line. A saved return names its items, not the lines they were sold on:
 * what came back of an item that is on several lines is taken from the first of them.
 */
export function leftOf(sale: Sale, sold: SaleItem, earlier: readonly SalesReturn[]): Worth {
  const isAlike = (line: Pick<SaleItem, 'businessItemId' | 'itemPrice'>) =>
    sameAsTexts(line.businessItemId, sold.businessItemId) &&
    Number(line.itemPrice) === Number(sold.itemPrice);
  const cameBack = earlier
    .filter(({ saleId, returnDeletedAt }) => sameAsTexts(saleId, sale.saleId) && !returnDeletedAt)
    .flatMap(({ salesReturnItems }) => salesReturnItems ?? [])
    .filter(isAlike);
  const alike = (sale.saleItems ?? []).filter(isAlike);
  // `indexOf` goes by identity, so `sold` must be an object out of `sale.saleItems`. A copy would
  // give -1, and the slice would then take the wrong lines.
  const linesBefore = alike.slice(0, alike.indexOf(sold)).map(worthOf);
  const whole = worthOf(sold);
  // Take alike lines of 3 and 2 with 4 come back. For the second, `rest` is 4 - 3 = 1, which
  // leaves 2 - 1 = 1; for the first, `rest` is 4 and the floor at 0 leaves nothing.
  const left = (field: keyof Worth): number => {
    const back = cameBack.reduce((sum, line) => sum + Number(line[field]), 0);
    const rest = linesBefore.reduce((sum, line) => Math.max(0, sum - line[field]), back);
    return Math.max(0, whole[field] - rest);
  };
  // Rounding removes binary residue, as in 0.3 - 0.1 = 0.19999999999999998; `hasAllComeBack`
  // compares the quantity with exactly 0.
  return {
    itemQuantity: nearestDecimal(left('itemQuantity'), 3),
    itemDiscount: roundToHundredths(left('itemDiscount')),
    itemTotal: roundToHundredths(left('itemTotal')),
  };
}

/**
 * A line sold with quantity 0 doesn't count as come back, though nothing is left of it.
 */
export const hasAllComeBack = (
  sale: Sale,
  sold: SaleItem,
  earlier: readonly SalesReturn[],
): boolean => Number(sold.itemQuantity) > 0 && leftOf(sale, sold, earlier).itemQuantity === 0;
