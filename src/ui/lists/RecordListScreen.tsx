import { type ComponentProps, type ReactNode, useCallback, useMemo, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import type { ListLoad } from '../../server/loader/keeper';
import { EmptyState } from '../feedback/EmptyState';
import { NoAccess } from '../feedback/NoAccess';
import type { HeaderAction } from '../surfaces/GlassHeader';
import { Screen } from '../surfaces/Screen';
import { useIsCramped } from '../surfaces/useIsCramped';
import { WhileInSight } from '../surfaces/WhileInSight';
import {
  FilterablePaginatedList,
  type FilterablePaginatedListProps,
} from './FilterablePaginatedList';
import { type FloatingButton, FloatingButtons, useRoomUnderList } from './FloatingButtons';
import { PeriodCards, type PeriodCardsProps } from './PeriodCards';
import { type PeriodRequest, periodFilterRequest } from './periods';
import type { PeriodListKind } from './periodTotals';
import { UnreadNotice } from './UnreadNotice';

interface RecordListScreenProps<T extends object, Kind extends PeriodListKind> {
  title: string;
  onMenuPress?: () => void;
  onBackPress?: () => void;
  /** Without this right the screen shows its header alone, above a notice. */
  mayList: boolean;
  /** Header buttons before the refresh button. */
  actions?: HeaderAction[];
  /** Run by the header's refresh button and by a pull on the list. */
  onRefresh?: () => void;
  refreshing?: boolean;
  /** The loader of the records. The screen tells while it can't show yet whether something was done. */
  filledBy?: ListLoad;
  /** Stands under the header, with records or without. */
  banner?: ReactNode;
  /** Give them only to those who may see the totals. They show while they have records to count. */
  periodCards?: Omit<PeriodCardsProps<Kind>, 'onPick'> | false;
  records: readonly T[];
  empty: ComponentProps<typeof EmptyState>;
  /** Chips and the like above the list; they show while there are records. */
  toolbar?: ReactNode;
  /** The list's own settings. Its `items` narrow `records`, where the toolbar does so. */
  list: Omit<
    FilterablePaginatedListProps<T>,
    'items' | 'onRefresh' | 'refreshing' | 'dateRequest' | 'onScroll'
  > & {
    items?: readonly T[];
  };
  buttons?: FloatingButton[];
}

const REFRESH_LABEL = 'Refresh';

/** A screen over one kind of record: header, period cards, the searchable list or its empty view, floating buttons. */
export function RecordListScreen<T extends object, Kind extends PeriodListKind = PeriodListKind>(
  props: RecordListScreenProps<T, Kind>,
) {
  const {
    title,
    onMenuPress,
    onBackPress,
    mayList,
    actions = [],
    onRefresh,
    refreshing = false,
  } = props;
  const { filledBy, banner, periodCards, records, empty, toolbar, list, buttons = [] } = props;
  const [dateRequest, setDateRequest] = useState<PeriodRequest | null>(null);
  const [atTop, setAtTop] = useState(true);
  const followScroll = useCallback(
    ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      setAtTop(nativeEvent.contentOffset.y < 8),
    [],
  );
  const isCramped = useIsCramped();
  const paddingBottom = useRoomUnderList(buttons.length);
  const contentStyle = useMemo(() => ({ paddingBottom }), [paddingBottom]);

  if (!mayList) {
    return (
      <Screen title={title} onMenuPress={onMenuPress} onBackPress={onBackPress}>
        <NoAccess />
      </Screen>
    );
  }

  const refresh: HeaderAction[] = onRefresh
    ? [{ icon: 'refresh', label: REFRESH_LABEL, onPress: onRefresh }]
    : [];
  return (
    <WhileInSight>
      <Screen
        aboveKeyboard
        title={title}
        onMenuPress={onMenuPress}
        onBackPress={onBackPress}
        actions={[...actions, ...refresh]}
      >
        <UnreadNotice load={filledBy} />
        {/* Out of sight and not gone: a dialog of the banner may be what has the keyboard up. */}
        <View style={isCramped && styles.away}>
          {banner}
          {periodCards && periodCards.records.length > 0 ? (
            <PeriodCards
              {...periodCards}
              onPick={(key) => setDateRequest(periodFilterRequest(key))}
            />
          ) : null}
        </View>
        {records.length === 0 ? (
          <ScrollView contentContainerStyle={[styles.empty, contentStyle]}>
            <EmptyState filledBy={filledBy} icon="inbox-outline" {...empty} />
          </ScrollView>
        ) : (
          <>
            <View style={isCramped && styles.away}>{toolbar}</View>
            <FilterablePaginatedList
              contentContainerStyle={contentStyle}
              {...list}
              figures={list.figures && <View style={isCramped && styles.away}>{list.figures}</View>}
              items={list.items ?? records}
              isFiltered={list.items !== undefined && list.items.length < records.length}
              dateRequest={dateRequest}
              onRefresh={onRefresh}
              refreshing={refreshing}
              onScroll={followScroll}
              scrollEventThrottle={64}
            />
          </>
        )}
        <FloatingButtons buttons={buttons} extended={atTop || records.length === 0} />
      </Screen>
    </WhileInSight>
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 1, justifyContent: 'center' },
  away: { display: 'none' },
});
