import { sameAsTexts } from '../../state/ids';
import { roundPurchaseAmount, roundToHundredths } from '../../state/money';
import { newLineId } from '../../state/newLineId';
import { readNumber } from '../../state/readNumber';
import type { Amount, BusinessItem, PurchaseItem } from '../../state/records';
import { addPurchaseItem, updateItemQty } from '../../state/slices/newPurchaseDataSlice';
import { store } from '../../state/store';
import { isUnderWay } from '../../ui';
import { createNewPurchaseItem } from '../purchaseRecords';

export const NOTHING_TO_BUY = 'Please add some products to finish making the purchase!';

/** What stands for a line while its purchase is on its way. */
export const purchaseLineThing = ({ purchaseItemId }: PurchaseItem): string =>
  `purchase-line:${purchaseItemId}`;

/** What a unit is taken to cost until a total is typed; 0 for an item without a cost price. */
const startingPrice = (costPrice: Amount | null | undefined): number =>
  Math.max(0, roundPurchaseAmount(readNumber(costPrice) ?? 0));

/** Puts one more unit of an item into the purchase. */
export function addToPurchase(item: BusinessItem): void {
  const { purchaseItems } = store.getState().newPurchaseDataSlice;
  // A line that is being bought will leave the cart, and would take the new unit with it.
  const line = purchaseItems.find(
    (present) =>
      sameAsTexts(present.businessItemId, item.businessItemId) &&
      !isUnderWay([purchaseLineThing(present)]),
  );
  if (line) {
    const quantity = roundToHundredths(line.itemQuantity + 1);
    store.dispatch(updateItemQty({ id: line.purchaseItemId, quantity }));
    return;
  }
  store.dispatch(
    addPurchaseItem({
      ...createNewPurchaseItem(),
      purchaseItemId: newLineId(purchaseItems.map(({ purchaseItemId }) => purchaseItemId)),
      businessItemId: item.businessItemId,
      businessItemName: item.businessItemName,
      itemQuantity: 1,
      itemStartingPrice: startingPrice(item.businessItemCostPrice),
    }),
  );
}
