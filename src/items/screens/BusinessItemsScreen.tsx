import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl, useIsStoreOwner, useItemRights } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { setActiveBusinessItem } from '../../state/slices/businessItemsSlice';
import { store as appStore, useAppSelector } from '../../state/store';
import {
  type FloatingButton,
  pictures,
  RecordListScreen,
  useAppNavigation,
  useNetworkStatus,
  useRefresh,
  useStoreMenu,
  useViewMode,
  ViewModeToggle,
} from '../../ui';
import { forgetItemPictures } from '../itemPictures';
import { BusinessItemCard } from '../list/BusinessItemCard';
import { BusinessItemGridCard } from '../list/BusinessItemGridCard';
import { useItemExport } from '../list/useItemExport';
import { useStockRefreshOnFocus } from '../stockRefresh';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

export const ITEMS_PAGE_VIEW_MODE_KEY = 'pembra.businessItems.viewMode';

const TABLET_WIDTH = 600;

const itemKey = (item: BusinessItem) => String(item.businessItemId);

/** The open store's catalogue. */
export function BusinessItemsScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canCreate } = useItemRights();
  const { loadBusinessItems } = useAppDataLoader();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const { isOffline } = useNetworkStatus();
  const { plural, pluralTitle, singularTitle } = useBusinessItemLabels();
  const items = useAppSelector((state) => state.businessItems.businessItems);
  const store = useOpenStore();
  const storeId = store?.storeId;
  const currency = store?.storeCurrency ?? '';
  const [mode, setMode] = useViewMode(ITEMS_PAGE_VIEW_MODE_KEY, 'list');
  const columns = useWindowDimensions().width >= TABLET_WIDTH ? 3 : 2;
  const { startExport, dialogs } = useItemExport(storeId);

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

  const openItem = useCallback(
    (item: BusinessItem) => {
      appStore.dispatch(setActiveBusinessItem(item));
      navigation.navigate('BusinessItemScreen');
    },
    [navigation],
  );
  const renderRow = useCallback(
    ({ item }: { item: BusinessItem }) => (
      <BusinessItemCard businessItem={item} onBusinessItemClicked={openItem} />
    ),
    [openItem],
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
          onBusinessItemClicked={openItem}
        />
      </View>
    ),
    [columns, currency, pictureStoreId, isOwner, pictureRound, openItem],
  );
  const add: FloatingButton | null =
    canCreate && !isOffline
      ? {
          icon: 'plus',
          label: `Add ${singularTitle}`,
          onPress: () => navigation.navigate('NewBusinessItemScreen'),
        }
      : null;
  const buttons: (FloatingButton | null | false)[] = [
    add,
    isOwner && !isOffline && { icon: 'export', label: 'Export', onPress: startExport },
    add && {
      icon: 'import',
      label: `Import ${pluralTitle}`,
      onPress: () => navigation.navigate('ImportBusinessItemsScreen'),
    },
  ];
  const look =
    mode === 'cards'
      ? {
          listKey: `cards-${columns}`,
          keyExtractor: itemKey,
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
        filledBy={loadBusinessItems}
        onRefresh={refresh}
        refreshing={refreshing}
        records={items}
        actions={add ? [add] : []}
        empty={{ picture: pictures.item, title: `No ${plural} found`, button: add ?? undefined }}
        toolbar={
          <View style={styles.toolbar}>
            <ViewModeToggle value={mode} onChange={setMode} />
          </View>
        }
        list={{
          searchableField: 'businessItemName',
          createdAtField: 'businessItemCreatedAt',
          defaultFilter: 'all',
          ...look,
        }}
        buttons={buttons.filter((button) => button !== null && button !== false)}
      />
      {dialogs}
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
