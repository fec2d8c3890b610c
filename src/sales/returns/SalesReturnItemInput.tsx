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
  ReadOnlyBox,
  ValueRows,
} from '../../ui';
import { soldQuantityFor, withReturnedQuantity } from './returnLines';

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
  const most = soldQuantityFor(sale, line);
  const money = (amount: number) => groupedMoney(amount, currency);
  const discount = line.itemDiscount > 0 ? ` • discount ${money(line.itemDiscount)}` : '';
  return (
    <LineCard number={itemNumber} name={line.businessItemName} onRemove={() => remove(line)}>
      <Muted>{`Sold ${most}${discount}`}</Muted>
      <BoxRow>
        <ReadOnlyBox label="Price" prefix={currency} value={String(line.itemPrice)} />
        <NumberBox
          label={`Qty (max ${most})`}
          value={line.itemQuantity}
          onChange={(wanted) => {
            const { salesReturns } = store.getState().salesReturns;
            const changed = withReturnedQuantity(sale, line, wanted, salesReturns);
            store.dispatch(updateSalesReturnItem(changed));
          }}
        />
      </BoxRow>
      <ValueRows dense rows={[{ label: 'Subtotal', value: money(line.itemTotal), strong: true }]} />
    </LineCard>
  );
});
