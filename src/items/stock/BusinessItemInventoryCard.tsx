/*
 * Draws one inventory row as a card with a badge for its stock, and opens its history when tapped.
 * The badge is chosen in order: an uncounted item is NOT TRACKED whatever its figures, then comes
 * the reorder check, and the rest is IN STOCK. A level equal to the warning already asks for a
 * reorder: 5 left with a warning at 5 does, 6 left does not.
 */
import { memo } from 'react';
import type { BusinessItemInventory } from '../../state/records';
import { isUncounted } from '../../state/rules';
import { setActiveBusinessItemInventory } from '../../state/slices/businessItemsInventorySlice';
import { store } from '../../state/store';
import { Badge, paddedId, RecordCard, useAppNavigation } from '../../ui';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** Unlike the store's count of low items, this asks to reorder what has run out with no level to warn at. */
const isReorderPending = ({
  stockLevel,
  businessItemStockLevelWarningQty: warning,
}: BusinessItemInventory): boolean =>
  warning !== undefined && stockLevel !== undefined && Number(warning) >= Number(stockLevel);

/** An item's stock. A tap leads to its history. */
export const BusinessItemInventoryCard = memo(function BusinessItemInventoryCard({
  row,
}: {
  /**
   * The card is memoized on this object, so a new stock level has to arrive as a new row; one
   * changed in place would not be redrawn.
   */
  row: BusinessItemInventory;
}) {
  const navigation = useAppNavigation();
  const { singularTitle } = useBusinessItemLabels();
  return (
    <RecordCard
      icon="tray-arrow-up"
      code={`${singularTitle} • ${paddedId(row.businessItemId)}`}
      title={row.businessItemName}
      titleLines={3}
      tags={
        isUncounted(row) ? (
          <Badge label="NOT TRACKED" />
        ) : isReorderPending(row) ? (
          <Badge label="REORDER PENDING" variant="destructive" />
        ) : (
          <Badge label="IN STOCK" variant="success" />
        )
      }
      note={`Reorder: ${row.businessItemStockLevelWarningQty ?? ''}`}
      amount={`${row.stockLevel ?? ''} ${row.businessItemMeasurementUnit ?? ''}`}
      onPress={() => {
        // The row has to be set before the navigation, since the route carries no id.
        store.dispatch(setActiveBusinessItemInventory(row));
        navigation.navigate('BusinessItemInventoryScreen');
      }}
    />
  );
});
