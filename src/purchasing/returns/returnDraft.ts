import { type RecordId, sameAsTexts } from '../../state/ids';
import { roundToHundredths } from '../../state/money';
import { newLineId } from '../../state/newLineId';
import type { BusinessItem, Purchase, PurchasesReturnItem } from '../../state/records';
import { changeDraft, endDraft } from '../../state/slices/draftsSlice';
import {
  addPurchasesReturnItem,
  removePurchasesReturnItem,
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
  returnTotal,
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

/** What is chosen for a return beside its lines. */
export const PURCHASES_RETURN_DRAFT = 'purchasesReturn';
export const NOTHING_CHOSEN: {
  purchaseId: RecordId | null;
  returnReason: string;
  /** The lines that it began with. */
  start: readonly PurchasesReturnItem[];
} = { purchaseId: null, returnReason: '', start: [] };

/** It has been made, or is given up. */
export function endReturn(): void {
  store.dispatch(resetNewPurchasesReturnData());
  store.dispatch(endDraft(PURCHASES_RETURN_DRAFT));
}

/** Starts a return with everything of the purchase that can go back. */
export function startReturn({ purchaseId, purchaseItems, deliveryStatus }: Purchase): void {
  endReturn();
  for (const line of purchaseItems ?? []) {
    const start = returnLineStart(line, deliveryStatus);
    if (start) addLine(line, { ...start, itemPrice: Number(line.itemPrice) });
  }
  const changes = { purchaseId, start: draft() };
  store.dispatch(changeDraft({ name: PURCHASES_RETURN_DRAFT, changes }));
}

/** Whether anything was counted or chosen for it. If not, more may have arrived of its purchase since. */
export const isTouched = ({ returnReason, start }: typeof NOTHING_CHOSEN): boolean =>
  returnReason !== '' || draft() !== start;

/** Whether leaving the store loses more than what a new return starts with. */
export const isReturnBegun = (): boolean =>
  draft().length > 0 &&
  isTouched({ ...NOTHING_CHOSEN, ...store.getState().drafts.touched[PURCHASES_RETURN_DRAFT] });

export function setQuantity(purchase: Purchase, line: PurchasesReturnItem, quantity: number): void {
  const total = returnTotal(purchase, line, quantity);
  store.dispatch(updateItemQty({ id: line.purchasesReturnItemId, quantity, total }));
}

/** The purchase may have been read anew since its return was begun, and less of it be left. */
export function fitReturn(purchase: Purchase): void {
  const limits = returnLimits(purchase);
  for (const line of draft()) {
    const max = returnLineMax(draft(), line.purchasesReturnItemId, limits);
    if (max === 0) store.dispatch(removePurchasesReturnItem(line));
    else if (line.itemQuantity > max) setQuantity(purchase, line, max);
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
    const max = returnLineMax(draft(), line.purchasesReturnItemId, limits);
    if (line.itemQuantity >= max) return returnLimitText(item.businessItemName, limit);
    setQuantity(purchase, line, Math.min(roundToHundredths(line.itemQuantity + 1), max));
    return null;
  }
  if (limit <= 0) return returnLimitText(item.businessItemName, 0);
  const itemQuantity = Math.min(1, limit);
  const itemPrice = Number(purchase.purchaseItems.find(ofItem)?.itemPrice ?? 0);
  const itemTotal = returnTotal(purchase, { ...item, itemPrice }, itemQuantity);
  addLine(item, { itemQuantity, itemPrice, itemTotal });
  return null;
}
