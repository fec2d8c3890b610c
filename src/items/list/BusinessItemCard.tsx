/*
 * Draws one item as a pressable list row with its reorder quantity, stock and selling price.
 */
import { memo } from 'react';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { paddedId, RecordCard } from '../../ui';
import { sellingPriceText } from '../businessItem';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

interface BusinessItemCardProps {
  businessItem: BusinessItem;
  /**
   * Gets the whole item, so one handler can serve the whole list. It should stay the same function
   * between renders, because memo compares props by identity and a new function would redraw each
   * row.
   */
  onBusinessItemClicked: (item: BusinessItem) => void;
}

/** An item as a row of a list. Amounts are shown as they are stored. */
export const BusinessItemCard = memo(function BusinessItemCard({
  businessItem: item,
  onBusinessItemClicked,
}: BusinessItemCardProps) {
  const { singularTitle } = useBusinessItemLabels();
  const currency = useCurrency();
  return (
    <RecordCard
      icon="inbox-multiple"
      code={`${singularTitle} • ${paddedId(item.businessItemId)}`}
      title={item.businessItemName}
      titleLines={3}
      lines={[`Reorder: ${item.businessItemStockLevelWarningQty ?? ''}`]}
      note={`${item.stockLevel ?? ''} ${item.businessItemMeasurementUnit ?? ''}`}
      amount={sellingPriceText(currency, item)}
      onPress={() => onBusinessItemClicked(item)}
    />
  );
});
