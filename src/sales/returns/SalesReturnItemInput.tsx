/*
 * Edits one line of the return being built: its quantity can be changed, or the line removed. The
 * sale and the earlier returns come from the store, and the limit shown is worked out from them.
 * No state is kept here: an edit is dispatched, and the new values come back through `line`.
 */
import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { SalesReturnItem } from '../../state/records';
import {
  removeSalesReturnItem,
  updateSalesReturnItem,
} from '../../state/slices/newSalesReturnDataSlice';
import { store, useAppSelector } from '../../state/store';
import {
  BoxRow,
  groupedMoney,
  ignoringDoubleTaps,
  LineCard,
  Muted,
  NumberBox,
  plainQuantity,
  ReadOnlyBox,
  ValueRows,
} from '../../ui';
import { mostToReturn, soldQuantityFor } from './leftOfSale';
import { withReturnedQuantity } from './returnLines';

/** The next line moves up under the finger, and would go unnoticed. */
const remove = ignoringDoubleTaps((line: SalesReturnItem) =>
  store.dispatch(removeSalesReturnItem(line)),
);

/** One line of the return being built. */
export const SalesReturnItemInput = memo(function SalesReturnItemInput({
  line,
  itemNumber,
}: {
  line: SalesReturnItem;
  itemNumber: number;
}) {
  const currency = useCurrency();
  const sale = useAppSelector((state) => state.newSalesReturnDataSlice.referenceSale);
  const earlier = useAppSelector((state) => state.salesReturns.salesReturns);
  // With 5 sold and 2 returned earlier, `sold` is 5 and `most` is 3, so the text reports 2 as come
  // back. Without a matching sold line both fall back to the line's own quantity, and that part is
  // left out.
  const [sold, most] = [soldQuantityFor(sale, line), mostToReturn(sale, line, earlier)];
  const money = (amount: number) => groupedMoney(amount, currency);
  const cameBack = most < sold ? ` • ${plainQuantity(sold - most)} came back` : '';
  const discount = line.itemDiscount > 0 ? ` • discount ${money(line.itemDiscount)}` : '';
  return (
    <LineCard number={itemNumber} name={line.businessItemName} onRemove={() => remove(line)}>
      <Muted>{`Sold ${sold}${cameBack}${discount}`}</Muted>
      <BoxRow>
        <ReadOnlyBox label="Price" prefix={currency} value={String(line.itemPrice)} />
        <NumberBox
          label={`Qty (max ${most})`}
          value={line.itemQuantity}
          onChange={(wanted) => {
            // The typed quantity isn't stored as it is: the new line is made from it, the sale and
            // the earlier returns.
            const changed = withReturnedQuantity(sale, line, wanted, earlier);
            store.dispatch(updateSalesReturnItem(changed));
          }}
        />
      </BoxRow>
      <ValueRows dense rows={[{ label: 'Subtotal', value: money(line.itemTotal), strong: true }]} />
    </LineCard>
  );
});
