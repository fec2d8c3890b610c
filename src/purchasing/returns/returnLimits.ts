import { type RecordId, sameAsTexts } from '../../state/ids';
import { hundredthsProduct, supplierReturnLineTotal } from '../../state/money';
import type { Purchase, PurchaseItem, PurchasesReturnItem } from '../../state/records';
import { plainQuantity, recordTotal } from '../../ui/text/amounts';
import { returnableHundredths } from '../deliveries/receivedQuantities';
import { hundredthsOf, typedHundredths } from '../hundredths';

/** How many units of each item can go back on a purchase, by the item's id. Lines of one item share them. */
type ReturnLimits = ReadonlyMap<string, number>;

const itemKey = (id: RecordId | null | undefined): string => String(id ?? '');

export const canBeReturned = ({ purchaseItems, deliveryStatus }: Purchase): boolean =>
  (purchaseItems ?? []).some((line) => returnableHundredths(line, deliveryStatus) > 0);

export function returnLimits({ purchaseItems, deliveryStatus }: Purchase): ReturnLimits {
  const hundredths = new Map<string, number>();
  for (const line of purchaseItems ?? []) {
    const key = itemKey(line.businessItemId);
    hundredths.set(key, (hundredths.get(key) ?? 0) + returnableHundredths(line, deliveryStatus));
  }
  return new Map([...hundredths].map(([key, sum]) => [key, sum / 100]));
}

export const limitOf = (limits: ReturnLimits, id: RecordId | null | undefined): number =>
  limits.get(itemKey(id)) ?? 0;

/**
 * All that can go back of a purchase line. A whole line takes its own total along, discount included. The price of one
 * unit is rounded, and many of them may come to more than all of them cost.
 */
export function returnLineStart(
  line: PurchaseItem,
  status: string | undefined,
): { itemQuantity: number; itemTotal: number } | null {
  const returnable = returnableHundredths(line, status);
  if (returnable <= 0) return null;
  const isWhole = returnable === Math.max(0, hundredthsOf(line.itemQuantity));
  const [whole, price] = [hundredthsOf(line.itemTotal), hundredthsOf(line.itemPrice)];
  const wentBack = Math.max(0, hundredthsOf(line.itemReceivedQuantity) - returnable);
  const left = Math.max(0, whole - hundredthsProduct(wentBack, price));
  const cents = isWhole ? whole : Math.min(left, hundredthsProduct(returnable, price));
  return { itemQuantity: returnable / 100, itemTotal: cents / 100 };
}

/** What so many units are worth that go back on one line: all of a purchase line what it cost, and never more. */
export function returnTotal(
  { purchaseItems, deliveryStatus }: Purchase,
  { businessItemId, itemPrice }: Pick<PurchasesReturnItem, 'businessItemId' | 'itemPrice'>,
  quantity: number,
): number {
  const starts = purchaseItems
    .filter((line) => sameAsTexts(line.businessItemId, businessItemId))
    .flatMap((line) => {
      const start = returnLineStart(line, deliveryStatus);
      return start ? [{ ...start, price: Number(line.itemPrice) }] : [];
    });
  const wholeLine = starts.find(
    (start) => start.itemQuantity === quantity && start.price === itemPrice,
  );
  return (
    wholeLine?.itemTotal ??
    Math.min(supplierReturnLineTotal(itemPrice, quantity), recordTotal(starts))
  );
}

/**
 * The purchase once these goods have gone back, for as long as the service hasn't given it anew. By the time that a
 * late answer comes it may have been read since it was `whenSent`, with them gone or not.
 */
export function withSentBack(
  purchase: Purchase,
  sent: readonly PurchasesReturnItem[],
  whenSent: Purchase = purchase,
): Purchase {
  const going = new Map<string, number>();
  for (const { businessItemId, itemQuantity } of sent) {
    const key = itemKey(businessItemId);
    going.set(key, (going.get(key) ?? 0) + hundredthsOf(itemQuantity));
  }
  const leftOf = new Map<number, number>();
  for (const line of whenSent.purchaseItems) {
    const key = itemKey(line.businessItemId);
    const returnable = returnableHundredths(line, whenSent.deliveryStatus);
    const taken = Math.min(returnable, going.get(key) ?? 0);
    going.set(key, (going.get(key) ?? 0) - taken);
    leftOf.set(line.purchaseItemId, returnable - taken);
  }
  const purchaseItems = purchase.purchaseItems.map((line) => {
    const left = leftOf.get(line.purchaseItemId) ?? Number.POSITIVE_INFINITY;
    return left < returnableHundredths(line, purchase.deliveryStatus)
      ? { ...line, itemReturnableQuantity: left / 100 }
      : line;
  });
  return { ...purchase, purchaseItems };
}

/** The most units that a line can hold beside the others of its item. */
export function returnLineMax(
  lines: readonly PurchasesReturnItem[],
  lineId: RecordId,
  limits: ReturnLimits,
): number {
  const line = lines.find((other) => sameAsTexts(other.purchasesReturnItemId, lineId));
  if (!line) return 0;
  const taken = lines
    .filter(
      (other) => other !== line && itemKey(other.businessItemId) === itemKey(line.businessItemId),
    )
    .reduce((sum, other) => sum + hundredthsOf(other.itemQuantity), 0);
  return Math.max(0, hundredthsOf(limitOf(limits, line.businessItemId)) - taken) / 100;
}

/** A typed quantity, or the most that there can be in its place. */
export const capQuantityText = (typed: string, max: number): string =>
  typedHundredths(typed) > hundredthsOf(max) ? plainQuantity(max) : typed;

export const canGoBackText = (max: number): string => `At most ${plainQuantity(max)} can go back`;

export const returnLimitText = (name: string, limit: number): string =>
  hundredthsOf(limit) > 0
    ? `Only ${plainQuantity(limit)} of ${name} can go back: that is what arrived and has not been returned.`
    : `None of ${name} can go back on this purchase.`;
