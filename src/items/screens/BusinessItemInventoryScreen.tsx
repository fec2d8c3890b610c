import { StyleSheet, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import { DetailScreen } from '../../ui';
import { stockTrackingOn } from '../businessItem';
import { BusinessItemInventoryCard } from '../stock/BusinessItemInventoryCard';
import { InventoryHistorySection } from '../stock/InventoryHistorySection';
import { StockActions } from '../stock/StockActions';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** One item's stock: how much there is, how it came about, and the ways to change it. */
export function BusinessItemInventoryScreen() {
  const { singularTitle } = useBusinessItemLabels();
  const { loadBusinessItemsInventory } = useAppDataLoader();
  const active = useAppSelector(
    (state) => state.businessItemsInventory.activeBusinessItemInventory,
  );
  return (
    <DetailScreen
      title={`${singularTitle} Inventory`}
      kind="businessItemInventory"
      record={active}
      filledBy={loadBusinessItemsInventory}
    >
      {(row) => (
        <>
          <View style={styles.card}>
            <BusinessItemInventoryCard row={row} />
          </View>
          <StockActions
            item={row}
            tracksStock={stockTrackingOn(row.businessItemStockTrackingEnabled)}
          />
          <InventoryHistorySection
            entries={row.inventoryLogs ?? []}
            unit={row.businessItemMeasurementUnit ?? ''}
          />
        </>
      )}
    </DetailScreen>
  );
}

// The card brings the margins that it has in a list.
const styles = StyleSheet.create({ card: { marginHorizontal: -16 } });
