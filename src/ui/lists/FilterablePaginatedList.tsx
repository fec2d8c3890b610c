import {
  memo,
  type ReactElement,
  type ReactNode,
  useCallback,
  useEffect,
  useRef,
  useState,
} from 'react';
import {
  FlatList,
  type FlatListProps,
  Keyboard,
  type ListRenderItem,
  type ListRenderItemInfo,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
} from 'react-native';
import { Text } from 'react-native-paper';
import { IconButton } from '../buttons/Button';
import { RoomForMessage } from '../feedback/RoomForMessage';
import { fonts, useGlass } from '../theme';
import { byPosition } from './byPosition';
import { NothingFound } from './NothingFound';
import { PeriodFilterDialog } from './PeriodFilterDialog';
import type { PeriodFilter, PeriodOption, PeriodRequest } from './periods';
import { SearchBox } from './SearchBox';
import { type RecordRowsSettings, useRecordRows } from './useRecordRows';
import { useRowsInPlace } from './useRowsInPlace';
import { PRESS_MS, useRowsUnderFinger } from './useRowsUnderFinger';
import { useSearchText } from './useSearchText';

export interface FilterablePaginatedListProps<T extends object>
  extends RecordRowsSettings<T>,
    Omit<FlatListProps<T>, 'data' | 'onEndReached' | 'onRefresh' | 'ListHeaderComponent'> {
  /** Stands above the search box, and scrolls away together with it. */
  figures?: ReactElement;
  /** What the filter dialog offers first. The list itself always starts with every record. */
  defaultFilter?: PeriodOption;
  filteringEnabled?: boolean;
  /** `items` are what a filter of the screen has left of the records. */
  isFiltered?: boolean;
  /** What `items` leave out for good, said to whoever finds nothing. */
  leftOut?: string;
  /** The search box has the keyboard from the start, as where something is to be picked. */
  searchFocused?: boolean;
  itemsPerPage?: number;
  /** Sets the period from outside, once for each new `at`. */
  dateRequest?: PeriodRequest | null;
  onRefresh?: () => void;
  /** A new value builds the inner list anew, as a change of columns or another filter of the screen needs. */
  listKey?: string;
}

const ALL: PeriodFilter = { option: 'all' };

/** The record list of the app: a search box, a period filter, pull-to-refresh and growing pages. */
export function FilterablePaginatedList<T extends object>({
  items,
  createdAtField,
  readDate,
  searchableField,
  matches,
  productSearch,
  defaultFilter = 'month',
  filteringEnabled = true,
  isFiltered = false,
  leftOut,
  searchFocused = false,
  itemsPerPage = 10,
  dateRequest,
  listKey,
  figures,
  renderItem,
  ...listProps
}: FilterablePaginatedListProps<T>) {
  const glass = useGlass();
  const [timesEmptied, setTimesEmptied] = useState(0);
  const [page, setPage] = useState(1);
  const { text, search, searchNow, catchUp } = useSearchText((typed) => {
    // The clear icon goes back to the pages that were open.
    if (typed) setPage(1);
  });
  const [applied, setApplied] = useState(ALL);
  const [chosen, setChosen] = useState<PeriodFilter>({ option: defaultFilter });
  const [choosing, setChoosing] = useState(false);
  const [answeredRequest, setAnsweredRequest] = useState<number | null>(null);

  if (dateRequest && dateRequest.at !== answeredRequest) {
    setAnsweredRequest(dateRequest.at);
    setChosen({ ...chosen, option: dateRequest.option });
    setApplied({ ...chosen, option: dateRequest.option });
    setPage(1);
  }

  const settings = { items, createdAtField, readDate, searchableField, matches, productSearch };
  const {
    rows: found,
    hasMore,
    finds,
    note,
    prepareSearch,
    isSearching,
    isPhoneAlone,
  } = useRecordRows(settings, applied, text, page * itemsPerPage);
  const { rows: inPlace, hold, letGo } = useRowsInPlace(found, productSearch?.idOf);
  const scrolled = useRef(false);
  const press = () => {
    hold();
    setTimeout(() => scrolled.current || letGo(), PRESS_MS);
    return catchUp();
  };
  const { rows, held, Cell } = useRowsUnderFinger(inPlace, press, finds);
  const showMore = useCallback(() => {
    if (hasMore) setPage((current) => current + 1);
  }, [hasMore]);

  const { extraData } = listProps;
  const renderRow = useCallback<ListRenderItem<T>>(
    (row) => <Row row={row} render={renderItem} extraData={extraData} />,
    [renderItem, extraData],
  );

  const list = useRef<FlatList<T>>(null);
  const { onScroll } = listProps;
  const followScroll = useCallback(
    (event: NativeSyntheticEvent<NativeScrollEvent>) => {
      scrolled.current = event.nativeEvent.contentOffset.y > 0;
      if (scrolled.current) hold();
      else letGo();
      onScroll?.(event);
    },
    [onScroll, hold, letGo],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another question starts at its first answer
  useEffect(() => {
    if (held) return;
    // To scroll, a browser lays out the whole page: not for a key typed at the top.
    if (scrolled.current) list.current?.scrollToOffset({ offset: 0, animated: false });
    scrolled.current = false;
    letGo();
  }, [listKey, text, applied, held]);

  const apply = () => {
    setApplied(chosen);
    setPage(1);
    searchNow('');
    setTimesEmptied((count) => count + 1);
    setChoosing(false);
  };

  const hasWord = text.trim() !== '';
  const hasPeriod = applied.option !== 'all';
  const nothingFound = isSearching ? null : (
    <NothingFound
      word={hasWord}
      period={hasPeriod}
      filter={isFiltered}
      leftOut={leftOut}
      isPhoneAlone={hasWord && isPhoneAlone}
    />
  );

  const head = (
    <>
      <View style={styles.searchRow}>
        <SearchBox
          key={timesEmptied}
          placeholder={productSearch?.placeholder ?? 'Search...'}
          autoFocus={searchFocused}
          onSearch={search}
          onFocus={prepareSearch}
        />
        {filteringEnabled && (
          <IconButton
            icon="filter-variant"
            accessibilityLabel="Filter"
            iconColor={applied.option === 'all' ? glass.titleColor : glass.primarySoftFg}
            style={[
              styles.filter,
              { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
            ]}
            onPress={() => setChoosing(true)}
          />
        )}
      </View>
      {note && <Text style={[styles.note, { color: glass.mutedFg }]}>{note}</Text>}
      <View style={styles.period}>
        <Text style={[styles.periodText, { color: glass.mutedFg }]}>Filtering by:</Text>
        <View style={[styles.chip, { backgroundColor: glass.primarySoftBg }]}>
          <Text style={[styles.periodText, styles.strong, { color: glass.primarySoftFg }]}>
            {periodLabel(applied)}
          </Text>
        </View>
      </View>
    </>
  );
  return (
    <View style={styles.fill}>
      {figures ? null : head}
      <FlatList
        initialNumToRender={itemsPerPage}
        windowSize={7}
        key={listKey}
        ref={list}
        keyExtractor={byPosition}
        keyboardShouldPersistTaps="handled"
        onScrollBeginDrag={Keyboard.dismiss}
        ListFooterComponent={RoomForMessage}
        {...listProps}
        ListEmptyComponent={hasWord || hasPeriod ? nothingFound : listProps.ListEmptyComponent}
        ListHeaderComponent={
          figures ? (
            <>
              {figures}
              {head}
            </>
          ) : null
        }
        onScroll={followScroll}
        data={rows}
        CellRendererComponent={Cell}
        renderItem={renderRow}
        onEndReached={showMore}
        onEndReachedThreshold={0.5}
      />
      {filteringEnabled ? (
        <PeriodFilterDialog
          visible={choosing}
          chosen={chosen}
          onChoose={setChosen}
          onApply={apply}
          onDismiss={() => setChoosing(false)}
        />
      ) : null}
    </View>
  );
}

interface RowProps<T> {
  row: ListRenderItemInfo<T>;
  render: ListRenderItem<T> | null | undefined;
  extraData: unknown;
}

/** The inner list draws all its rows again whenever it grows or scrolls on; a row that shows the same stays as it is. */
const Row = memo(
  function Row<T>({ row, render }: RowProps<T>) {
    return render?.(row) ?? null;
  },
  (before, after) =>
    before.row.item === after.row.item &&
    before.row.index === after.row.index &&
    before.render === after.render &&
    before.extraData === after.extraData,
) as <T>(props: RowProps<T>) => ReactNode;

const chipDate = (date: Date) =>
  `${date.getDate()} ${date.toLocaleDateString(undefined, { month: 'short' })} ${date.getFullYear()}`;

function periodLabel({ option, startDate, endDate }: PeriodFilter): string {
  const name = option.charAt(0).toUpperCase() + option.slice(1);
  return option === 'custom' && startDate && endDate
    ? `${name} ${chipDate(startDate)} to ${chipDate(endDate)}`
    : name;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  searchRow: { flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 16 },
  filter: { width: 48, height: 48, margin: 0, borderRadius: 14, borderWidth: 1 },
  note: { marginHorizontal: 20, marginTop: 6, fontSize: 12 },
  period: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 20,
    marginVertical: 10,
  },
  periodText: { fontSize: 12 },
  strong: { fontFamily: fonts.bold },
  chip: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 999 },
});
