import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  pictures,
  RecordListScreen,
  useNetworkStatus,
  useRefresh,
  useStoreMenu,
  useViewMode,
  ViewModeToggle,
} from '../../ui';
import { forgetItemPictures } from '../itemPictures';
import { BusinessItemCard } from '../list/BusinessItemCard';
import { BusinessItemGridCard } from '../list/BusinessItemGridCard';
import { NoItemsFound } from '../list/NoItemsFound';
import { useItemExport } from '../list/useItemExport';
import { useStockRefreshOnFocus } from '../stockRefresh';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

export const ITEMS_PAGE_VIEW_MODE_KEY = 'pembra.businessItems.viewMode';

const TABLET_WIDTH = 600;

const itemKey = (item: BusinessItem) => String(item.businessItemId);

/** The open store's catalogue. */
export function BusinessItemsScreen() {
  const { openMenu } = useStoreMenu();
  const { loadBusinessItems } = useAppDataLoader();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const { isOffline } = useNetworkStatus();
  const { plural, pluralTitle } = useBusinessItemLabels();
  const items = useAppSelector((state) => state.businessItems.businessItems);
  const store = useOpenStore();
  const storeId = store?.storeId;
  const currency = store?.storeCurrency ?? '';
  const [mode, setMode] = useViewMode(ITEMS_PAGE_VIEW_MODE_KEY, 'list');
  const columns = useWindowDimensions().width >= TABLET_WIDTH ? 3 : 2;
  const { downloadReport, dialog } = useItemExport(storeId);

  const [pictureRound, setPictureRound] = useState(0);
  const lookPicturesUpAgain = useCallback(() => {
    forgetItemPictures();
    setPictureRound((round) => round + 1);
  }, []);
  useFocusEffect(lookPicturesUpAgain);
  useStockRefreshOnFocus();

  const { refreshing, refresh } = useRefresh(async () => {
    if (storeId === undefined) return;
    lookPicturesUpAgain();
    await loadBusinessItems(storeId);
  });

  const renderRow = useCallback(
    ({ item }: { item: BusinessItem }) => <BusinessItemCard businessItem={item} />,
    [],
  );
  const pictureStoreId = isOffline ? null : (storeId ?? null);
  const renderCard = useCallback(
    ({ item }: { item: BusinessItem }) => (
      <View style={[styles.cell, { width: `${100 / columns}%` }]}>
        <BusinessItemGridCard
          businessItem={item}
          currency={currency}
          storeId={pictureStoreId}
          showCost={isOwner}
          pictureRound={pictureRound}
        />
      </View>
    ),
    [columns, currency, pictureStoreId, isOwner, pictureRound],
  );
  const look =
    mode === 'cards'
      ? {
          listKey: `cards-${columns}`,
          numColumns: columns,
          columnWrapperStyle: styles.cells,
          renderItem: renderCard,
        }
      : { listKey: 'list', renderItem: renderRow };

  return (
    <>
      <RecordListScreen
        title={`Manage ${pluralTitle}`}
        onMenuPress={openMenu}
        mayList={canUserDo('businessItem.list')}
        onRefresh={refresh}
        refreshing={refreshing}
        records={items}
        empty={{ picture: pictures.item, title: `No ${plural} found` }}
        toolbar={
          <View style={styles.toolbar}>
            <ViewModeToggle value={mode} onChange={setMode} />
          </View>
        }
        list={{
          searchableField: 'businessItemName',
          createdAtField: 'businessItemCreatedAt',
          defaultFilter: 'all',
          keyExtractor: itemKey,
          ListEmptyComponent: NoItemsFound,
          ...look,
        }}
        buttons={
          isOwner && !isOffline
            ? [{ icon: 'export', label: 'Export', onPress: downloadReport }]
            : []
        }
      />
      {dialog}
    </>
  );
}

const styles = StyleSheet.create({
  toolbar: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    marginHorizontal: 16,
    marginBottom: 10,
  },
  cells: { paddingHorizontal: 11 },
  cell: { paddingHorizontal: 5, paddingBottom: 10 },
});
