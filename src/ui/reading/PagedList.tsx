import { type ReactElement, type ReactNode, useCallback } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { RecordId } from '../../state/ids';
import { RoomForMessage } from '../feedback/RoomForMessage';
import { Spinner } from '../feedback/Spinner';
import { column } from '../surfaces/Screen';
import { RetryBanner } from './RetryBanner';
import type { usePagedList } from './usePagedList';

interface PagedListProps<Row> {
  list: ReturnType<typeof usePagedList<Row, unknown>>;
  idOf: (row: Row) => RecordId;
  /** Keep it the same between drawings. */
  renderRow: (row: Row) => ReactElement;
  /** Scrolls with the rows. */
  header?: ReactNode;
  /** Stands between the header and the rows, while there are rows. */
  columns?: ReactNode;
  /** Shows once it is known that there are no rows. */
  empty: ReactElement;
}

/** Shows a list that the service gives page by page. */
export function PagedList<Row>({
  list,
  idOf,
  renderRow,
  header,
  columns,
  empty,
}: PagedListProps<Row>) {
  const { bottom } = useSafeAreaInsets();
  const isKnown = list.page > 0 && list.running === null && list.error === null;
  return (
    <FlatList
      data={list.rows}
      keyExtractor={useCallback((row: Row) => String(idOf(row)), [idOf])}
      renderItem={useCallback(({ item }: { item: Row }) => renderRow(item), [renderRow])}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
      contentContainerStyle={[column, { paddingBottom: bottom + 24 }]}
      ListHeaderComponent={
        <>
          {header}
          <RetryBanner error={list.error} onRetry={list.retry} />
          {list.rows.length > 0 ? columns : null}
        </>
      }
      ListEmptyComponent={isKnown ? empty : null}
      ListFooterComponent={
        <>
          {list.running && list.running !== 'refresh' ? (
            <View style={styles.loading}>
              <Spinner />
            </View>
          ) : null}
          <RoomForMessage />
        </>
      }
      refreshControl={
        <RefreshControl
          refreshing={list.running === 'refresh'}
          onRefresh={() => void list.load('refresh')}
        />
      }
      onEndReached={list.showMore}
      onEndReachedThreshold={0.4}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  loading: { padding: 24 },
});
