import { type RecordId, sameAsTexts } from '../../state/ids';
import { roundToHundredths, supplierReturnLineTotal } from '../../state/money';
import { newLineId } from '../../state/newLineId';
import type { BusinessItem, Purchase, PurchasesReturnItem } from '../../state/records';
import {
  addPurchasesReturnItem,
  resetNewPurchasesReturnData,
  updateItemQty,
} from '../../state/slices/newPurchasesReturnDataSlice';
import { store } from '../../state/store';
import {
  limitOf,
  returnLimits,
  returnLimitText,
  returnLineMax,
  returnLineStart,
} from './returnLimits';
import { createNewPurchasesReturnItem } from './returnRecords';

export const NOTHING_TO_RETURN = 'Please add some products to finish making the purchases return!';

const draft = () => store.getState().newPurchasesReturnDataSlice.purchasesReturnItems;

function addLine(
  item: { businessItemId: RecordId; businessItemName: string },
  amounts: Pick<PurchasesReturnItem, 'itemQuantity' | 'itemPrice' | 'itemTotal'>,
): void {
  store.dispatch(
    addPurchasesReturnItem({
      ...createNewPurchasesReturnItem(),
      ...amounts,
      purchasesReturnItemId: newLineId(draft().map((line) => line.purchasesReturnItemId)),
      businessItemId: item.businessItemId,
      businessItemName: item.businessItemName,
    }),
  );
}

/** Starts a return with everything of the purchase that can go back. */
export function startReturn({ purchaseItems, deliveryStatus }: Purchase): void {
  store.dispatch(resetNewPurchasesReturnData());
  for (const line of purchaseItems ?? []) {
    const start = returnLineStart(line, deliveryStatus);
    if (start) addLine(line, { ...start, itemPrice: Number(line.itemPrice) });
  }
}

/** One more unit of an item; gives the text to show when no more of it can go back. */
export function addToReturn(purchase: Purchase, item: BusinessItem): string | null {
  const limits = returnLimits(purchase);
  const limit = limitOf(limits, item.businessItemId);
  const ofItem = (line: { businessItemId: RecordId }) =>
    sameAsTexts(line.businessItemId, item.businessItemId);
  const line = draft().find(ofItem);
  if (line) {
    const id = line.purchasesReturnItemId;
    const max = returnLineMax(draft(), id, limits);
    if (line.itemQuantity >= max) return returnLimitText(item.businessItemName, limit);
    const quantity = Math.min(roundToHundredths(line.itemQuantity + 1), max);
    store.dispatch(updateItemQty({ id, quantity }));
    return null;
  }
  if (limit <= 0) return returnLimitText(item.businessItemName, 0);
  const itemQuantity = Math.min(1, limit);
  const itemPrice = Number(purchase.purchaseItems.find(ofItem)?.itemPrice ?? 0);
  const itemTotal = supplierReturnLineTotal(itemPrice, itemQuantity);
  addLine(item, { itemQuantity, itemPrice, itemTotal });
  return null;
}
