/*
 * Lists the inventory rows held in the app's state, with the stock figures above them and a search
 * by item name. RecordListScreen gets the loader that fills the list and the right that allows
 * showing it, while the rows come from the selector, so a refresh shows up here by changing the
 * state. Stock is also refreshed through the focus hook.
 */
import { useCallback } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItemInventory } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { pictures, RecordListScreen, showMessage, useStoreMenu } from '../../ui';
import { BusinessItemInventoryCard } from '../stock/BusinessItemInventoryCard';
import { StockFigures } from '../stock/StockFigures';
import { useStockRefreshOnFocus } from '../stockRefresh';

/**
 * Kept outside the component so the list gets the same function on every render.
 */
const renderRow = ({ item }: { item: BusinessItemInventory }) => (
  <BusinessItemInventoryCard row={item} />
);

/** The stock of all the store's items. */
export function StockLevelsScreen() {
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const { loadBusinessItemsInventory, refreshStock } = useAppDataLoader();
  const storeId = useOpenStoreId();
  const rows = useAppSelector((state) => state.businessItemsInventory.businessItemsInventory);
  useStockRefreshOnFocus();

  // Shows the message first and doesn't wait for the refresh; its result isn't looked at here.
  const refresh = useCallback(() => {
    showMessage('Getting Inventory...');
    void refreshStock(storeId);
  }, [refreshStock, storeId]);

  return (
    <RecordListScreen
      title="Stock Levels"
      onMenuPress={openMenu}
      mayList={canUserDo('inventory.view')}
      filledBy={loadBusinessItemsInventory}
      onRefresh={refresh}
      records={rows}
      empty={{ picture: pictures.item, title: "You don't have any Inventory" }}
      list={{
        searchableField: 'businessItemName',
        createdAtField: 'businessItemCreatedAt',
        filteringEnabled: false,
        figures: <StockFigures />,
        renderItem: renderRow,
      }}
    />
  );
}
