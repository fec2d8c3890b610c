import { useMemo, useRef, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter } from '../../state/records';
import {
  column,
  EmptyState,
  FloatingButtons,
  InfoBanner,
  NoAccess,
  RetryBanner,
  Screen,
  SearchBox,
  Segments,
  Spinner,
  useAppNavigation,
  useNetworkStatus,
  useRefresh,
  useRoomUnderList,
  useStoreMenu,
  useViewMode,
  type ViewMode,
  ViewModeToggle,
} from '../../ui';
import { filterCenters, sortCenterRows } from '../centerRecords';
import { useStorageCenterRights } from '../centerRights';
import { CENTERS_OFFLINE } from '../centerTexts';
import { type CenterSort, SortChips } from '../list/SortChips';
import { StorageCenterCard } from '../list/StorageCenterCard';
import { StorageCenterRow } from '../list/StorageCenterRow';
import { useCenterChanges } from '../list/useCenterChanges';
import { useCenterList } from '../list/useCenterList';
import { useStartMove } from '../useStartMove';

const VIEW_MODE_KEY = 'pembra.storageCenters.viewMode';

const STATUSES = [
  { value: 'active', label: 'Active' },
  { value: 'archived', label: 'Archived' },
] as const;

const centerKey = ({ storageCenterId }: StorageCenter) => String(storageCenterId);

function emptyText(search: string, status: string): string {
  if (search.trim()) return `No ${status} storage center matches your search.`;
  return status === 'archived' ? 'No archived storage centers.' : 'No storage centers yet.';
}

/** The places where the open store keeps its stock. */
export function StorageCentersScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const startMove = useStartMove();
  const storeId = useOpenStoreId();
  const { isOffline } = useNetworkStatus();
  const rights = useStorageCenterRights();
  const [status, setStatus] = useState<'active' | 'archived'>('active');
  const [search, setSearch] = useState('');
  const [sort, setSort] = useState<CenterSort>(null);
  const [mode, setMode] = useViewMode(VIEW_MODE_KEY);
  const mayAsk = rights.mayListCenters && !isOffline;
  const reading = useCenterList(storeId, status, mayAsk);
  const { centers, error, loading, load } = reading;
  const { refreshing, refresh } = useRefresh(load);
  const changes = useCenterChanges(storeId, reading);
  const buttons =
    rights.create && !isOffline && status === 'active'
      ? [{ icon: 'plus' as const, label: 'New storage center', onPress: changes.add }]
      : [];
  const paddingBottom = useRoomUnderList(buttons.length);

  const list = useRef<FlatList<StorageCenter>>(null);
  const showAs = (next: ViewMode) => {
    setMode(next);
    list.current?.scrollToOffset({ offset: 0, animated: false });
  };

  const shown = useMemo(() => {
    const found = filterCenters(centers ?? [], search);
    return mode === 'list' && sort ? sortCenterRows(found, sort.column, sort.direction) : found;
  }, [centers, search, mode, sort]);

  if (!rights.mayListCenters) {
    return (
      <Screen title="Storage Centers" onMenuPress={openMenu}>
        <NoAccess />
      </Screen>
    );
  }

  const shared = {
    rights,
    offline: isOffline,
    onOpen: ({ storageCenterId, storageCenterName }: StorageCenter) =>
      navigation.navigate('StorageCenterScreen', { storageCenterId, storageCenterName }),
    ...changes.menu,
  };
  return (
    <Screen
      aboveKeyboard
      title="Storage Centers"
      onMenuPress={openMenu}
      actions={[{ icon: 'refresh', onPress: refresh }]}
    >
      <FlatList
        ref={list}
        data={shown}
        keyExtractor={centerKey}
        renderItem={({ item }) =>
          mode === 'list' ? (
            <StorageCenterRow center={item} {...shared} />
          ) : (
            <StorageCenterCard
              center={item}
              onMove={(center) => startMove(center.storageCenterId)}
              {...shared}
            />
          )
        }
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[column, { paddingBottom }]}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
        ListHeaderComponent={
          <>
            {isOffline ? <InfoBanner icon="wifi-off">{CENTERS_OFFLINE}</InfoBanner> : null}
            <View style={styles.row}>
              <SearchBox
                placeholder="Search storage centers…"
                autoFocus={false}
                onSearch={setSearch}
              />
            </View>
            <View style={[styles.row, styles.ends]}>
              <Segments segments={STATUSES} value={status} onChange={setStatus} />
              <ViewModeToggle value={mode} onChange={showAs} />
            </View>
            <RetryBanner error={error} onRetry={() => void load()} />
            {mode === 'list' && shown.length > 0 ? (
              <SortChips sort={sort} onChange={setSort} showValue={rights.seesValue} />
            ) : null}
          </>
        }
        ListEmptyComponent={
          centers && !loading && !error ? (
            <EmptyState icon="warehouse" text={emptyText(search, status)} />
          ) : null
        }
        ListFooterComponent={loading && !refreshing ? <Spinner style={styles.loading} /> : null}
      />
      <FloatingButtons buttons={buttons} extended />
      {changes.dialogs}
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: 12 },
  ends: { flexWrap: 'wrap', justifyContent: 'space-between', gap: 8 },
  loading: { padding: 24 },
});
