import { sameAsTexts } from '../../state/ids';
import { computeSaleItemTotals, finiteNumber, roundToHundredths } from '../../state/money';
import type { Sale, SaleItem, SalesReturn, SalesReturnItem } from '../../state/records';
import {
  replaceSalesReturnItems,
  setReferenceSale,
} from '../../state/slices/newSalesReturnDataSlice';
import type { store } from '../../state/store';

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
  roundToHundredths(Math.max(price * quantity - discount, 0));

/** One line for each sold one, with all of it coming back. `earlier` are the store's returns so far. */
export const buildReturnItemsFromSale = (
  sale: Sale,
  earlier: readonly SalesReturn[] = [],
): SalesReturnItem[] =>
  (sale.saleItems ?? []).map((sold) => {
    const itemQuantity = Number(sold.itemQuantity);
    const line = {
      ...createNewSalesReturnItem(),
      salesReturnItemId: Number(sold.saleItemId),
      businessItemId: Number(sold.businessItemId),
      businessItemName: sold.businessItemName,
      businessItemMeasurementUnit: sold.businessItemMeasurementUnit ?? '',
      itemQuantity,
      itemPrice: Number(sold.itemPrice),
    };
    return withReturnedQuantity(sale, line, itemQuantity, earlier);
  });

/** Begins a return in place of any that was being built. */
export function startReturnFromSale(
  { dispatch, getState }: Pick<typeof store, 'dispatch' | 'getState'>,
  sale: Sale,
): void {
  const { salesReturns } = getState().salesReturns;
  dispatch(setReferenceSale(sale));
  dispatch(replaceSalesReturnItems(buildReturnItemsFromSale(sale, salesReturns)));
}

const soldLine = (sale: Sale | null, line: SalesReturnItem): SaleItem | undefined =>
  sale?.saleItems?.find(({ saleItemId }) => Number(saleItemId) === line.salesReturnItemId);

/** The most that can come back on a line. */
export const soldQuantityFor = (sale: Sale | null, line: SalesReturnItem): number =>
  Number((soldLine(sale, line) ?? line).itemQuantity);

/** The part of the sold line's discount that belongs to so many of its units. */
function discountForQuantity(sold: SaleItem, quantity: number): number {
  const soldQuantity = Number(sold.itemQuantity);
  if (soldQuantity <= 0) return 0;
  return roundToHundredths((finiteNumber(sold.itemDiscount) * quantity) / soldQuantity);
}

type Worth = Pick<SalesReturnItem, 'itemQuantity' | 'itemDiscount' | 'itemTotal'>;

/** What earlier returns have left of a sold line. A saved return names its items, not the lines they were sold on. */
function leftOf(sale: Sale, sold: SaleItem, earlier: readonly SalesReturn[]): Worth {
  const [price, quantity] = [Number(sold.itemPrice), Number(sold.itemQuantity)];
  const discount = finiteNumber(sold.itemDiscount);
  const cameBack = earlier
    .filter(({ saleId }) => sameAsTexts(saleId, sale.saleId))
    .flatMap(({ salesReturnItems }) => salesReturnItems ?? [])
    .filter(
      ({ businessItemId, itemPrice }) =>
        sameAsTexts(businessItemId, sold.businessItemId) && Number(itemPrice) === price,
    );
  const left = (field: keyof Worth, whole: number): number =>
    roundToHundredths(
      Math.max(
        0,
        cameBack.reduce((rest, line) => rest - Number(line[field]), whole),
      ),
    );
  return {
    itemQuantity: left('itemQuantity', quantity),
    itemDiscount: left('itemDiscount', discount),
    itemTotal: left('itemTotal', computeSaleItemTotals(price, quantity, discount, 0).itemTotal),
  };
}

/**
 * The line with another quantity, held between none and all that was sold. Shares are rounded, so the last
 * part is worth what the earlier ones have left: together they give back what was paid, to the cent.
 */
export function withReturnedQuantity(
  sale: Sale | null,
  line: SalesReturnItem,
  wanted: number,
  earlier: readonly SalesReturn[] = [],
): SalesReturnItem {
  const itemQuantity = Math.min(Math.max(wanted, 0), soldQuantityFor(sale, line));
  const sold = soldLine(sale, line);
  if (!sale || !sold) {
    const itemTotal = lineTotal(line.itemPrice, itemQuantity, line.itemDiscount);
    return { ...line, itemQuantity, itemTotal };
  }
  const itemDiscount = discountForQuantity(sold, itemQuantity);
  const itemTotal = lineTotal(line.itemPrice, itemQuantity, itemDiscount);
  const left = leftOf(sale, sold, earlier);
  // The rest's worth is no price for more than the rest, which the service refuses.
  if (left.itemQuantity > 0 && itemQuantity > left.itemQuantity)
    return { ...line, itemQuantity, itemDiscount, itemTotal };
  if (itemQuantity > 0 && itemQuantity >= left.itemQuantity)
    return { ...line, ...left, itemQuantity };
  return {
    ...line,
    itemQuantity,
    itemDiscount: Math.min(itemDiscount, left.itemDiscount),
    itemTotal: Math.min(itemTotal, left.itemTotal),
  };
}
