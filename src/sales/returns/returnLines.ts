import { type RecordId, sameAsTexts } from '../../state/ids';
import { finiteNumber, roundToHundredths } from '../../state/money';
import type { Sale, SaleItem, SalesReturn, SalesReturnItem } from '../../state/records';
import { endDraft } from '../../state/slices/draftsSlice';
import {
  replaceSalesReturnItems,
  setReferenceSale,
} from '../../state/slices/newSalesReturnDataSlice';
import type { store } from '../../state/store';
import { isUnderWay } from '../../ui/feedback/underWay';
import { hasAllComeBack, leftOf, mostToReturn, soldLine } from './leftOfSale';
import { unsettledReturns } from './unsettledReturns';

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

/** One line for each sold one, with all of it coming back that `earlier` returns have left. */
export const buildReturnItemsFromSale = (
  sale: Sale,
  earlier: readonly SalesReturn[] = [],
): SalesReturnItem[] =>
  (sale.saleItems ?? [])
    .filter((sold) => !hasAllComeBack(sale, sold, earlier))
    .map((sold) => {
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

/** Tells it of a sale that there is nothing left to return from. */
export function nothingLeftText(sale: Sale | null, earlier: readonly SalesReturn[]): string | null {
  const sold = sale?.saleItems ?? [];
  return sale && sold.length > 0 && buildReturnItemsFromSale(sale, earlier).length === 0
    ? 'Everything from this sale has come back already.'
    : null;
}

const isLine =
  ({ salesReturnItemId: id }: SalesReturnItem) =>
  ({ salesReturnItemId }: SalesReturnItem) =>
    salesReturnItemId === id;

type AppStore = Pick<typeof store, 'dispatch' | 'getState'>;

/** Names the reason that is chosen for the return being built. */
export const SALES_RETURN_DRAFT = 'salesReturn';

/** Names a return from a sale while it is on its way. */
export const salesReturnThing = (saleId?: RecordId): string => `return:${saleId}`;

/**
 * Begins a return in place of any that was being built; gives the text to show when nothing is left to return. What
 * was counted for the same sale stays, until it has been sent: its removed lines are there again, with none coming back.
 */
export function startReturnFromSale({ dispatch, getState }: AppStore, sale: Sale): string | null {
  const { salesReturns } = getState().salesReturns;
  const nothingLeft = nothingLeftText(sale, salesReturns);
  if (nothingLeft) return nothingLeft;
  const { referenceSale, salesReturnItems: counted } = getState().newSalesReturnDataSlice;
  const isBegun =
    counted.length > 0 &&
    sameAsTexts(referenceSale?.saleId, sale.saleId) &&
    !isUnderWay([salesReturnThing(sale.saleId)]) &&
    !unsettledReturns.has(sale);
  const lines = buildReturnItemsFromSale(sale, salesReturns);
  const asCounted = (line: SalesReturnItem) => {
    const { itemQuantity = 0 } = counted.find(isLine(line)) ?? {};
    return withReturnedQuantity(sale, line, itemQuantity, salesReturns);
  };
  dispatch(setReferenceSale(sale));
  dispatch(replaceSalesReturnItems(isBegun ? lines.map(asCounted) : lines));
  if (!isBegun) dispatch(endDraft(SALES_RETURN_DRAFT));
  return null;
}

/** Earlier returns from the same sale may turn out to be more than was known when this one was begun. */
export function fitReturnToSale({ dispatch, getState }: AppStore): void {
  const { referenceSale: sale, salesReturnItems: counted } = getState().newSalesReturnDataSlice;
  const { salesReturns } = getState().salesReturns;
  if (!sale) return;
  const fitting = counted
    .filter((line) => mostToReturn(sale, line, salesReturns) > 0)
    .map((line) => withReturnedQuantity(sale, line, line.itemQuantity, salesReturns));
  const isSame =
    fitting.length === counted.length &&
    fitting.every((line) => {
      const { itemQuantity, itemTotal } = counted.find(isLine(line)) ?? line;
      return itemQuantity === line.itemQuantity && itemTotal === line.itemTotal;
    });
  if (!isSame) dispatch(replaceSalesReturnItems(fitting));
}

/** The part of the sold line's discount that belongs to so many of its units. */
function discountForQuantity(sold: SaleItem, quantity: number): number {
  const soldQuantity = Number(sold.itemQuantity);
  if (soldQuantity <= 0) return 0;
  return roundToHundredths((finiteNumber(sold.itemDiscount) * quantity) / soldQuantity);
}

/**
 * The line with another quantity, held between none and what is left to return. Shares are rounded, so the last
 * part is worth what the earlier ones have left: together they give back what was paid, to the cent.
 */
export function withReturnedQuantity(
  sale: Sale | null,
  line: SalesReturnItem,
  wanted: number,
  earlier: readonly SalesReturn[] = [],
): SalesReturnItem {
  const itemQuantity = Math.min(Math.max(wanted, 0), mostToReturn(sale, line, earlier));
  const sold = soldLine(sale, line);
  if (!sale || !sold) {
    const itemTotal = lineTotal(line.itemPrice, itemQuantity, line.itemDiscount);
    return { ...line, itemQuantity, itemTotal };
  }
  const left = leftOf(sale, sold, earlier);
  if (itemQuantity > 0 && itemQuantity === left.itemQuantity) return { ...line, ...left };
  const itemDiscount = discountForQuantity(sold, itemQuantity);
  const itemTotal = lineTotal(line.itemPrice, itemQuantity, itemDiscount);
  return {
    ...line,
    itemQuantity,
    itemDiscount: Math.min(itemDiscount, left.itemDiscount),
    itemTotal: Math.min(itemTotal, left.itemTotal),
  };
}
