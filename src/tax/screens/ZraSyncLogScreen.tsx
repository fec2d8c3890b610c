/*
 * Lists the exchanges with the tax authority for the open store, newest pages first loaded and
 * older ones on request. The hook holds the entries and the state of their reading, while the
 * filter lives in the screen and only picks from what is there. Changing the filter therefore
 * sends nothing, and an empty result may just mean that a match hasn't been loaded yet.
 */
import { useState } from 'react';
import { FlatList, RefreshControl } from 'react-native';
import { useOpenStoreId } from '../../state/openStore';
import type { ZraSyncLogEntry } from '../../state/records';
import {
  column,
  EmptyState,
  FilterChips,
  RetryBanner,
  Screen,
  SoftActionButton,
  SurfaceCard,
  useAppNavigation,
  useRoomUnderList,
} from '../../ui';
import { SyncLogCard } from '../syncLog/SyncLogCard';
import { useSyncLog } from '../syncLog/useSyncLog';

/**
 * The values other than "all" are compared with an entry's status as they stand, so they must
 * match it to the letter. With "as const" they also give the filter state its type.
 */
const FILTERS = [
  { value: 'all', label: 'All' },
  { value: 'success', label: 'Synced' },
  { value: 'failed', label: 'Failed' },
] as const;

/**
 * Defined outside the component so that it stays the same function between renders, and the list
 * has no cause to redraw its rows for it.
 */
const renderItem = ({ item }: { item: ZraSyncLogEntry }) => <SyncLogCard entry={item} />;

/** The filter sees only what has been loaded. */
const emptyText = (loaded: number): string =>
  loaded === 0
    ? 'No ZRA sync log entries.'
    : `None among the newest ${loaded}. There may be older ones: press Load more.`;

/** All that went to the tax authority for this store, with its answers. */
export function ZraSyncLogScreen() {
  const navigation = useAppNavigation();
  const log = useSyncLog(useOpenStoreId());
  const [filter, setFilter] = useState<(typeof FILTERS)[number]['value']>('all');
  const paddingBottom = useRoomUnderList(0);
  // With 20 entries loaded and 3 of them failed, "failed" shows 3. "All" also lets through an
  // entry whose status is neither of the other two.
  const shown = log.entries.filter(({ status }) => filter === 'all' || status === filter);
  // Having no rows isn't enough: during a reading or after a failed one it isn't known yet whether
  // there are entries.
  const isEmpty = shown.length === 0 && !log.loading && !log.retry;

  // The footer goes by the loaded entries, not the shown ones. If 20 are loaded and none matches,
  // the empty text names the 20 and "Load more" still stands below it. A failed reading puts its
  // retry banner in that button's place.
  return (
    <Screen title="ZRA Sync Log" onBackPress={() => navigation.goBack()}>
      <FlatList
        data={shown}
        keyExtractor={({ zraSyncLogId }) => String(zraSyncLogId)}
        renderItem={renderItem}
        contentContainerStyle={[column, { paddingTop: 8, paddingBottom }]}
        refreshControl={<RefreshControl refreshing={log.refreshing} onRefresh={log.refresh} />}
        ListHeaderComponent={
          <FilterChips
            wide
            options={FILTERS}
            value={filter}
            onChange={setFilter}
            style={{ marginBottom: 12 }}
          />
        }
        ListEmptyComponent={
          isEmpty ? (
            <SurfaceCard>
              <EmptyState icon="magnify" text={emptyText(log.entries.length)} />
            </SurfaceCard>
          ) : null
        }
        ListFooterComponent={
          log.retry ? (
            <RetryBanner
              error="Could not load the sync log. Check your connection and try again."
              onRetry={log.retry}
            />
          ) : log.entries.length > 0 ? (
            <SoftActionButton
              icon="chevron-down"
              label={log.loading ? 'Loading...' : 'Load more'}
              variant="ghost"
              busy={log.loading}
              onPress={log.loadMore}
            />
          ) : null
        }
      />
    </Screen>
  );
}
