import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCurrency } from '../../state/openStore';
import type { StorageCenterItem } from '../../state/records';
import {
  EmptyState,
  InfoBanner,
  PagedList,
  Screen,
  SearchBox,
  SwitchRow,
  useAppNavigation,
  useHardwareBack,
  useIsCramped,
  useNetworkStatus,
  useRouteParams,
  useSettled,
  useViewMode,
  ViewModeToggle,
} from '../../ui';
import { useStorageCenterRights } from '../centerRights';
import { CENTERS_OFFLINE } from '../centerTexts';
import { CenterCard } from '../contents/CenterCard';
import { CenterItemCard, CenterItemColumns } from '../contents/CenterItemCard';
import { useCenterActions } from '../contents/useCenterActions';
import { centerItemId, useCenterItems } from '../contents/useCenterItems';
import { useItemActions } from '../contents/useItemActions';
import { useStartMove } from '../useStartMove';

const ITEMS_VIEW_MODE_KEY = 'pembra.storageCenterItems.viewMode';

function emptyText(search: string, inStock: boolean): string {
  if (search.trim()) return `No item ${inStock ? 'with stock ' : ''}matches your search.`;
  return inStock ? 'Nothing in stock here.' : 'No items that track stock.';
}

/** What one storage center holds. */
export function StorageCenterScreen() {
  const { storageCenterId, storageCenterName } = useRouteParams('StorageCenterScreen');
  const navigation = useAppNavigation();
  const startMove = useStartMove();
  const currency = useCurrency();
  const { isOffline } = useNetworkStatus();
  const isCramped = useIsCramped();
  const { seesValue } = useStorageCenterRights();
  const [typed, setTyped] = useState('');
  const search = useSettled(typed);
  const [inStock, setInStock] = useState(false);
  const [mode, setMode] = useViewMode(ITEMS_VIEW_MODE_KEY);
  const list = useCenterItems({ centerId: storageCenterId, search, inStock });
  const center = list.about;
  const title = center?.storageCenterName || storageCenterName || 'Storage center';
  const actions = useCenterActions(center);
  const { changeStock, choose, dialogs } = useItemActions({
    center,
    title,
    actions,
    rows: list.rows,
    onStockChanged: () => void list.load('replace'),
  });
  useHardwareBack(navigation.goBack);

  const renderRow = useCallback(
    (item: StorageCenterItem) => (
      <CenterItemCard
        item={item}
        currency={currency}
        layout={mode}
        showCost={seesValue}
        onPress={actions.any ? choose : undefined}
      />
    ),
    [currency, mode, seesValue, actions.any, choose],
  );

  return (
    <Screen
      aboveKeyboard
      title={title}
      onBackPress={navigation.goBack}
      actions={[{ icon: 'refresh', onPress: () => void list.load('refresh') }]}
    >
      <PagedList
        list={list}
        idOf={centerItemId}
        renderRow={renderRow}
        empty={<EmptyState icon="package-variant" text={emptyText(search, inStock)} />}
        columns={mode === 'list' ? <CenterItemColumns showCost={seesValue} /> : null}
        header={
          <>
            {isOffline ? <InfoBanner icon="wifi-off">{CENTERS_OFFLINE}</InfoBanner> : null}
            {center && !isCramped ? (
              <CenterCard
                center={center}
                showValue={seesValue}
                actions={actions}
                onChangeStock={changeStock}
                onMove={() => startMove(center.storageCenterId)}
              />
            ) : null}
            <View style={styles.search}>
              <SearchBox
                placeholder="Search by name, SKU or barcode"
                autoFocus={false}
                onSearch={setTyped}
              />
            </View>
            <View style={styles.filters}>
              <View style={styles.switch}>
                <SwitchRow
                  title="Only items with stock"
                  value={inStock}
                  onValueChange={setInStock}
                />
              </View>
              <ViewModeToggle value={mode} onChange={setMode} />
            </View>
          </>
        }
      />
      {dialogs}
    </Screen>
  );
}

const styles = StyleSheet.create({
  search: { flexDirection: 'row' },
  filters: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 12,
    marginBottom: 8,
  },
  switch: { flexGrow: 1, flexBasis: 220 },
});
