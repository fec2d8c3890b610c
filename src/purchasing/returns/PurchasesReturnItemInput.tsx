import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { PurchasesReturnItem } from '../../state/records';
import { removePurchasesReturnItem } from '../../state/slices/newPurchasesReturnDataSlice';
import { store } from '../../state/store';
import {
  BoxRow,
  ignoringDoubleTaps,
  LineCard,
  Muted,
  NumberBox,
  QUANTITY_RULES,
  ReadOnlyBox,
} from '../../ui';
import { setQuantity } from './returnDraft';
import { canGoBackText, capQuantityText } from './returnLimits';

/** The next line moves up under the finger, and would go unnoticed. */
const remove = ignoringDoubleTaps((line: PurchasesReturnItem) =>
  store.dispatch(removePurchasesReturnItem(line)),
);

interface PurchasesReturnItemInputProps {
  purchasesReturnItem: PurchasesReturnItem;
  itemNumber: number;
  /** The most units that can go back on this line. */
  maxQuantity: number;
}

/** One line of goods that go back on a purchase. */
export const PurchasesReturnItemInput = memo(function PurchasesReturnItemInput({
  purchasesReturnItem: line,
  itemNumber,
  maxQuantity,
}: PurchasesReturnItemInputProps) {
  const currency = useCurrency();
  const capped = {
    ...QUANTITY_RULES,
    next: (shown: string, typed: string) =>
      capQuantityText(QUANTITY_RULES.next(shown, typed), maxQuantity),
  };
  return (
    <LineCard number={itemNumber} name={line.businessItemName} onRemove={() => remove(line)}>
      <BoxRow>
        <ReadOnlyBox label="Buying Price" prefix={currency} value={String(line.itemPrice)} />
        <NumberBox
          label="Qty"
          rules={capped}
          value={line.itemQuantity}
          onChange={(quantity) => {
            const purchase = store.getState().purchases.activePurchase;
            if (purchase) setQuantity(purchase, line, quantity);
          }}
        />
      </BoxRow>
      <Muted>{canGoBackText(maxQuantity)}</Muted>
    </LineCard>
  );
});
