import { memo, useSyncExternalStore } from 'react';
import { useCurrency } from '../../state/openStore';
import type { PurchaseItem } from '../../state/records';
import {
  updateItemDiscount,
  updateItemQty,
  updateItemTotal,
} from '../../state/slices/newPurchaseDataSlice';
import { store } from '../../state/store';
import {
  BoxRow,
  groupedMoney,
  ignoringDoubleTaps,
  isUnderWay,
  LineCard,
  NumberBox,
  onUnderWayChange,
  PRICE_RULES,
  ReadOnlyBox,
  Shut,
  ValueRows,
} from '../../ui';
import { costText } from '../priceTexts';
import { purchaseLineThing } from './addToPurchase';
import { removeFromPurchase } from './purchaseDraft';

/** The next line moves up under the finger, and would go unnoticed. */
const remove = ignoringDoubleTaps(removeFromPurchase);

/** One line of the purchase. Memoised, so that a key typed into one line draws that line alone. */
export const PurchaseItemInput = memo(function PurchaseItemInput({
  purchaseItem,
  itemNumber,
  asksQuantity = false,
}: {
  purchaseItem: PurchaseItem;
  itemNumber: number;
  /** The line opens with the keyboard on its quantity. */
  asksQuantity?: boolean;
}) {
  const currency = useCurrency();
  const { purchaseItemId: id, itemPrice, itemDiscount, itemTotal } = purchaseItem;
  // It leaves the cart once it is bought, and what was changed meanwhile would go with it.
  const isBeingBought = useSyncExternalStore(onUnderWayChange, () =>
    isUnderWay([purchaseLineThing(purchaseItem)]),
  );
  return (
    <Shut when={isBeingBought}>
      <LineCard
        number={itemNumber}
        name={purchaseItem.businessItemName}
        onRemove={() => remove(purchaseItem)}
      >
        <BoxRow>
          <ReadOnlyBox
            label="Buying Price"
            prefix={itemPrice > 0 ? currency : undefined}
            value={costText(itemPrice)}
          />
          <NumberBox
            label="Qty"
            autoFocus={asksQuantity}
            value={purchaseItem.itemQuantity}
            onChange={(quantity) => store.dispatch(updateItemQty({ id, quantity }))}
          />
        </BoxRow>
        <BoxRow>
          <NumberBox
            label="Discount"
            suffix="each"
            startText="0"
            value={itemDiscount}
            onChange={(discount) => store.dispatch(updateItemDiscount({ id, discount }))}
          />
          <NumberBox
            label="Total"
            rules={PRICE_RULES}
            prefix={currency}
            value={purchaseItem.itemTypedTotal}
            onChange={(total) => store.dispatch(updateItemTotal({ id, total }))}
          />
        </BoxRow>
        {itemDiscount > 0 ? (
          <ValueRows
            dense
            rows={[{ label: 'Line total', value: groupedMoney(itemTotal, currency), strong: true }]}
          />
        ) : null}
      </LineCard>
    </Shut>
  );
});
