import { useCurrency } from '../../state/openStore';
import type { SaleItem, SalesReturnItem } from '../../state/records';
import { plainQuantity, RecordLine, shortRecordTotal } from '../../ui';

/** A sold or returned item as its record holds it. */
export function TradedItem({ code, line }: { code: string; line: SaleItem | SalesReturnItem }) {
  const currency = useCurrency();
  const quantity = `${plainQuantity(line.itemQuantity)} ${line.businessItemMeasurementUnit ?? ''}`;
  return (
    <RecordLine
      code={code}
      name={line.businessItemName}
      facts={[`Price • ${currency} ${line.itemPrice}`, `Qty • ${quantity.trim()}`]}
      lastFact={`Discount • ${currency} ${line.itemDiscount ?? 0}`}
      total={shortRecordTotal([line], currency)}
    />
  );
}
