import type { Dispatch } from '@reduxjs/toolkit';
import { finiteNumber, roundToCents } from '../../state/money';
import type { Sale, SaleItem, SalesReturn, SalesReturnItem } from '../../state/records';
import {
  replaceSalesReturnItems,
  setReferenceSale,
} from '../../state/slices/newSalesReturnDataSlice';

export const createNewSalesReturn = (): SalesReturn => ({
  salesReturnId: 0,
  storeId: 0,
  saleId: 0,
  customerId: null,
  returnMadeBy: 0,
  returnMadeByPerson: '',
  returnReason: '',
  salesReturnItems: [],
  returnCreatedAt: new Date().toISOString(),
  returnUpdatedAt: new Date().toISOString(),
  returnDeletedAt: null,
});

export const createNewSalesReturnItem = (): SalesReturnItem => ({
  salesReturnItemId: 0,
  salesReturnId: 0,
  businessItemId: 0,
  businessItemName: '',
  businessItemMeasurementUnit: '',
  itemQuantity: 0,
  itemPrice: 0,
  itemDiscount: 0,
  itemTotal: 0,
  itemCreatedAt: '',
  itemUpdatedAt: '',
  itemDeletedAt: '',
});

/** What a returned line is worth. A discount larger than the price leaves nothing, as it did on the sale. */
export const lineTotal = (price: number, quantity: number, discount: number): number =>
  roundToCents(Math.max(price * quantity - discount, 0));

/** One line for each sold one, with all of it coming back. */
export const buildReturnItemsFromSale = (sale: Sale): SalesReturnItem[] =>
  (sale.saleItems ?? []).map((sold) => {
    const itemQuantity = Number(sold.itemQuantity);
    const itemPrice = Number(sold.itemPrice);
    const itemDiscount = Number(sold.itemDiscount ?? 0);
    return {
      ...createNewSalesReturnItem(),
      salesReturnItemId: Number(sold.saleItemId),
      businessItemId: Number(sold.businessItemId),
      businessItemName: sold.businessItemName,
      businessItemMeasurementUnit: sold.businessItemMeasurementUnit ?? '',
      itemQuantity,
      itemPrice,
      itemDiscount,
      itemTotal: lineTotal(itemPrice, itemQuantity, itemDiscount),
    };
  });

/** Begins a return in place of any that was being built. */
export function startReturnFromSale({ dispatch }: { dispatch: Dispatch }, sale: Sale): void {
  dispatch(setReferenceSale(sale));
  dispatch(replaceSalesReturnItems(buildReturnItemsFromSale(sale)));
}

const soldLine = (sale: Sale | null, line: SalesReturnItem): SaleItem | undefined =>
  sale?.saleItems?.find(({ saleItemId }) => Number(saleItemId) === line.salesReturnItemId);

/** The most that can come back on a line. */
export const soldQuantityFor = (sale: Sale | null, line: SalesReturnItem): number =>
  Number((soldLine(sale, line) ?? line).itemQuantity);

/** The part of the sold line's discount that belongs to so many of its units. */
export function discountForQuantity(
  sale: Sale | null,
  line: SalesReturnItem,
  quantity: number,
): number {
  const sold = soldLine(sale, line);
  if (!sold) return line.itemDiscount;
  const soldQuantity = Number(sold.itemQuantity);
  if (soldQuantity <= 0) return 0;
  return roundToCents((finiteNumber(sold.itemDiscount) * quantity) / soldQuantity);
}

/** The line with another quantity, held between none and all that was sold. */
export function withReturnedQuantity(
  sale: Sale | null,
  line: SalesReturnItem,
  wanted: number,
): SalesReturnItem {
  const itemQuantity = Math.min(Math.max(wanted, 0), soldQuantityFor(sale, line));
  const itemDiscount = discountForQuantity(sale, line, itemQuantity);
  const itemTotal = lineTotal(line.itemPrice, itemQuantity, itemDiscount);
  return { ...line, itemQuantity, itemDiscount, itemTotal };
}
