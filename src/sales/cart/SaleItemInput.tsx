import { memo, useCallback, useState } from 'react';
import { useCurrency } from '../../state/openStore';
import type { SaleItem } from '../../state/records';
import { updateItemDiscount, updateItemQty } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import {
  BoxRow,
  DISCOUNT_RULES,
  FieldError,
  groupedMoney,
  ignoringDoubleTaps,
  LineCard,
  NumberBox,
  ReadOnlyBox,
  ValueRows,
} from '../../ui';
import { readStockAnew } from './readStockAnew';
import { removeFromCart } from './saleDraft';
import { checkSaleQuantity, itemWithId } from './saleQuantity';

/** The next line moves up under the finger, and would go unnoticed. */
const remove = ignoringDoubleTaps(removeFromCart);

/** One line of the cart. Memoised, so that a key typed into one line draws that line alone. */
export const SaleItemInput = memo(function SaleItemInput({
  saleItem,
  itemNumber,
  asksQuantity = false,
}: {
  saleItem: SaleItem;
  itemNumber: number;
  /** The line opens with the keyboard on its quantity. */
  asksQuantity?: boolean;
}) {
  const currency = useCurrency();
  const [message, setMessage] = useState('');
  const { saleItemId: id, businessItemId, itemTaxCode } = saleItem;

  const setQuantity = useCallback(
    (wanted: number) => {
      const check = checkTypedQuantity(id, businessItemId, wanted);
      setMessage(check.ok ? '' : check.message);
      if (!check.ok) readStockAnew(businessItemId);
      store.dispatch(updateItemQty({ id, quantity: check.ok ? wanted : check.maxQuantity }));
    },
    [id, businessItemId],
  );

  const money = (amount: number) => groupedMoney(amount, currency);
  const figures = [{ label: 'Subtotal', value: money(saleItem.itemTotal), strong: true }];
  if (saleItem.itemTaxRate > 0) {
    const label = itemTaxCode ? `Incl. tax (${itemTaxCode})` : 'Incl. tax';
    figures.unshift({ label, value: money(saleItem.itemTaxAmount), strong: false });
  }
  return (
    <LineCard
      number={itemNumber}
      name={saleItem.businessItemName}
      onRemove={() => remove(saleItem)}
    >
      <BoxRow>
        <ReadOnlyBox label="Price" prefix={currency} value={String(saleItem.itemPrice)} />
        <NumberBox
          label="Qty"
          autoFocus={asksQuantity}
          value={saleItem.itemQuantity}
          onChange={setQuantity}
        />
        <NumberBox
          label="Discount"
          rules={DISCOUNT_RULES}
          startText="0"
          value={saleItem.itemDiscount}
          onChange={(discount) => store.dispatch(updateItemDiscount({ id, discount }))}
        />
      </BoxRow>
      {message ? <FieldError>{message}</FieldError> : null}
      <ValueRows dense rows={figures} />
    </LineCard>
  );
});

/** An item that has left the store's list since limits nothing. */
function checkTypedQuantity(
  saleItemId: number,
  businessItemId: SaleItem['businessItemId'],
  wanted: number,
) {
  const { businessItems, newSaleDataSlice, deriziZudire } = store.getState();
  const item = itemWithId(businessItems.businessItems, businessItemId);
  if (!item) return { ok: true, maxQuantity: null } as const;
  return checkSaleQuantity(
    item,
    newSaleDataSlice.saleItems,
    deriziZudire.activeStore?.storeAllowNegativeStock,
    wanted,
    saleItemId,
  );
}
