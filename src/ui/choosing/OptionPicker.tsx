import { useCallback, useMemo, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { ListLoad } from '../../server/loader/keeper';
import { Pressable } from '../buttons/Pressable';
import { FullScreenSheet } from '../dialogs/FullScreenSheet';
import { EmptyState } from '../feedback/EmptyState';
import { byPosition } from '../lists/byPosition';
import { NothingFound } from '../lists/NothingFound';
import { SearchBox } from '../lists/SearchBox';
import { useRowsUnderFinger } from '../lists/useRowsUnderFinger';
import { useSearchText } from '../lists/useSearchText';
import { Icon } from '../surfaces/Icon';
import { column } from '../surfaces/Screen';
import { Muted, Strong } from '../text/Texts';
import { tintedBorder, useGlass } from '../theme';
import { optionSearch, type PickerOption } from './options';

interface OptionPickerProps {
  title: string;
  options: readonly PickerOption[];
  /** Says why there are no options at all. */
  emptyText: string;
  /** What fills them, if that is a list of the store. */
  filledBy?: ListLoad;
  searchPlaceholder?: string;
  onPick: (key: string) => void;
  onClose: () => void;
}

const PAGE = 40;

/** A searchable list over the whole screen. Mount it to open it; whoever did takes it away again. */
export function OptionPicker({
  title,
  options,
  emptyText,
  filledBy,
  searchPlaceholder = 'Search by name or SKU',
  onPick,
  onClose,
}: OptionPickerProps) {
  const { prepare, find } = useMemo(() => optionSearch(options), [options]);
  const [count, setCount] = useState(PAGE);
  const { text, search, catchUp, list } = useSearchText(() => setCount(PAGE));
  const found = useMemo(() => find(text), [find, text]);
  const { rows: matches, hasMore } = useMemo(() => found(count), [found, count]);
  const { rows, Cell } = useRowsUnderFinger(matches, catchUp, (option) =>
    found(Number.POSITIVE_INFINITY).rows.includes(option),
  );
  // The rows are drawn once, whatever the form behind the sheet does meanwhile.
  const pick = useRef(onPick);
  pick.current = onPick;
  const renderItem = useCallback(
    ({ item }: { item: PickerOption }) => (
      <OptionRow option={item} onPress={() => pick.current(item.key)} />
    ),
    [],
  );
  return (
    <FullScreenSheet title={title} onClose={onClose}>
      <View style={[column, styles.search]}>
        <SearchBox
          placeholder={searchPlaceholder}
          autoFocus={false}
          onSearch={search}
          onFocus={prepare}
        />
      </View>
      <View style={styles.fill}>
        <FlatList
          ref={list}
          data={rows}
          CellRendererComponent={Cell}
          keyExtractor={byPosition}
          renderItem={renderItem}
          keyboardShouldPersistTaps="handled"
          onEndReached={() => hasMore && setCount(count + PAGE)}
          onEndReachedThreshold={2}
          initialNumToRender={12}
          windowSize={3}
          contentContainerStyle={[column, styles.list]}
          ListEmptyComponent={
            text.trim() ? (
              <NothingFound word />
            ) : (
              <EmptyState filledBy={filledBy} icon="magnify" text={emptyText} />
            )
          }
        />
      </View>
    </FullScreenSheet>
  );
}

function OptionRow({ option, onPress }: { option: PickerOption; onPress: () => void }) {
  const glass = useGlass();
  const { title, subtitle, right, icon, disabled, disabledReason, selected } = option;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected, disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        selected
          ? {
              backgroundColor: glass.primarySoftBg,
              borderColor: tintedBorder(glass.primarySoftFg),
            }
          : { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      {icon ? <Icon name={icon} size={22} color={glass.primarySoftFg} /> : null}
      <View style={styles.texts}>
        <Strong>{title}</Strong>
        {subtitle ? <Muted numberOfLines={1}>{subtitle}</Muted> : null}
        {disabled && disabledReason ? (
          <Muted color={glass.dangerSoftFg}>{disabledReason}</Muted>
        ) : null}
      </View>
      {right ? <Muted>{right}</Muted> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  search: { flexDirection: 'row', marginBottom: 12 },
  list: { paddingBottom: 24, gap: 8 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 14,
    paddingVertical: 10,
  },
  texts: { flex: 1, minWidth: 0 },
  pressed: { opacity: 0.85 },
  disabled: { opacity: 0.5 },
});
