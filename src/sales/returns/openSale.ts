import { unitLabel } from '../../items/unitLabel';
import type { RecordId } from '../../state/ids';
import type { Sale, SaleItem } from '../../state/records';
import { plainQuantity, unsignedMoney } from '../../ui/text/amounts';

/** The one sale of the list whose items show, by its id as text. */
type OpenSale = string | null;

export const isOpenSale = (open: OpenSale, saleId: RecordId): boolean => open === String(saleId);

export const toggleOpenSale = (open: OpenSale, saleId: RecordId): OpenSale =>
  isOpenSale(open, saleId) ? null : String(saleId);

function detailOf(line: SaleItem): string {
  const unit = unitLabel(line.businessItemMeasurementUnit);
  const parts = [
    `Qty ${plainQuantity(line.itemQuantity)}${unit ? ` ${unit}` : ''}`,
    `Price ${unsignedMoney(line.itemPrice)}`,
  ];
  if (Number(line.itemDiscount ?? 0) > 0)
    parts.push(`Discount ${unsignedMoney(line.itemDiscount)}`);
  return parts.join(' · ');
}

/** A sale's items as texts. */
export const openSaleView = ({ saleItems }: Pick<Sale, 'saleItems'>, currency: string) => {
  const lines = (saleItems ?? []).map((line, place) => ({
    key: `${place}-${line.saleItemId ?? ''}`,
    name: line.businessItemName?.trim() || '—',
    detail: detailOf(line),
    total: unsignedMoney(line.itemTotal),
  }));
  return {
    lines,
    emptyText: lines.length === 0 ? 'No items' : null,
    canReturn: lines.length > 0,
    totalHeading: currency ? `Total (${currency})` : 'Total',
  };
};
