import { type ReactElement, useMemo, useRef, useState } from 'react';
import { FlatList, Modal, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useKeyboardState } from '../../platform/keyboard';
import { Pressable } from '../buttons/Pressable';
import { useBackToClose } from '../dialogs/useBackToClose';
import { listSearch } from '../lists/listSearch';
import { NothingFound } from '../lists/NothingFound';
import { useWindowInsets } from '../surfaces/windowInsets';
import { fonts, useGlass } from '../theme';
import type { dropdownLightModeStyle } from './dropdownStyles';
import { SearchInput } from './SearchInput';

export type Anchor = { x: number; y: number; width: number; height: number };

const ROW_HEIGHT = 48;
const SEARCH_HEIGHT = 56;
const GAP = 4;

/** Where the open list goes: under its field, or as far up as the free part asks, which may end above the field. */
export function listPlace(
  anchor: Anchor,
  wantedHeight: number,
  free: { top: number; bottom: number },
): { top: number; height: number } {
  const height = Math.min(wantedHeight, free.bottom - free.top);
  const below = anchor.y + anchor.height + GAP;
  if (below + height <= free.bottom) return { top: Math.max(below, free.top), height };
  const lowest = free.bottom - height;
  const above = anchor.y - GAP - height;
  return { top: above >= free.top ? Math.min(above, lowest) : lowest, height };
}

export type DropdownOptions<Option> = {
  data: readonly Option[];
  labelField: keyof Option;
  valueField: keyof Option;
  value?: unknown;
  onChange: (option: Option) => void;
  search?: boolean;
  searchPlaceholder?: string;
  /** Given: whoever holds the options searches them, and the list shows them all. */
  onSearch?: (text: string) => void;
  /** Stands in the list while there are no options. */
  empty?: ReactElement | null;
  /** Stands under the options. */
  footer?: ReactElement | null;
  maxHeight?: number;
};

type Props<Option> = DropdownOptions<Option> & {
  /** Null until the field has been measured; the list stays out of sight so long. */
  anchor: Anchor | null;
  onClose: () => void;
  activeColor: string;
  look: typeof dropdownLightModeStyle;
};

export function DropdownList<Option extends object>({
  anchor,
  data,
  labelField,
  valueField,
  value,
  search = false,
  searchPlaceholder = 'Search...',
  onSearch,
  empty = null,
  footer = null,
  maxHeight = 340,
  activeColor,
  look,
  onChange,
  onClose,
}: Props<Option>) {
  const glass = useGlass();
  const window = useWindowDimensions();
  const insets = useWindowInsets();
  const keyboard = useKeyboardState((state) => state.height);
  const [query, setQuery] = useState('');
  useBackToClose(true, onClose);

  const { find } = useMemo(
    () => listSearch(data, (option) => String(option[labelField])),
    [data, labelField],
  );
  const wanted = onSearch ? '' : query;
  const options = useMemo(() => find(wanted)(Number.POSITIVE_INFINITY).rows, [find, wanted]);
  // Sized by all options, so that the list does not jump while one types.
  const field = anchor ?? { x: 0, y: 0, width: 0, height: 0 };
  const allOptions = Math.max(1, data.length) * ROW_HEIGHT + (search ? SEARCH_HEIGHT : 0) + 2;
  const place = listPlace(field, onSearch ? maxHeight : Math.min(maxHeight, allOptions), {
    top: insets.top + 8,
    bottom: window.height - Math.max(insets.bottom, keyboard) - 8,
  });

  const list = useRef<FlatList<Option>>(null);
  const isChosenShown = useRef(false);
  // `initialScrollIndex` would leave the rows above it blank wherever the options all fit in.
  const showChosen = () => {
    if (isChosenShown.current) return;
    isChosenShown.current = true;
    const row = initialRow(data.findIndex((option) => option[valueField] === value));
    if (row > 0) list.current?.scrollToOffset({ offset: ROW_HEIGHT * row, animated: false });
  };

  return (
    <Modal
      transparent
      visible
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <Pressable
        accessibilityLabel="Close the list"
        style={StyleSheet.absoluteFill}
        onPress={onClose}
      />
      <View
        style={[
          styles.list,
          !anchor && styles.unplaced,
          look.itemContainerStyle,
          {
            ...place,
            left: field.x,
            width: field.width,
            borderColor: glass.surfaceBorder,
          },
        ]}
      >
        {search ? (
          <View
            style={[styles.search, look.inputSearchStyle, { borderColor: glass.surfaceBorder }]}
          >
            <SearchInput
              autoFocus
              placeholder={searchPlaceholder}
              value={query}
              onChangeText={(text) => {
                setQuery(text);
                // The best hits may come before the chosen option, to which the list has scrolled.
                list.current?.scrollToOffset({ offset: 0, animated: false });
                onSearch?.(text);
              }}
            />
          </View>
        ) : null}
        <FlatList
          data={options}
          ListEmptyComponent={wanted.trim() ? <NothingFound word isSmall /> : empty}
          ListFooterComponent={footer}
          keyboardShouldPersistTaps="handled"
          keyExtractor={(option) => String(option[valueField])}
          getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
          ref={list}
          onContentSizeChange={showChosen}
          renderItem={({ item }) => {
            const selected = item[valueField] === value;
            return (
              <Pressable
                role="option"
                aria-selected={selected}
                accessibilityLabel={String(item[labelField])}
                onPress={() => onChange(item)}
                style={({ pressed }) => [
                  styles.option,
                  (selected || pressed) && { backgroundColor: activeColor },
                ]}
              >
                <Text numberOfLines={1} style={[styles.optionText, look.itemTextStyle]}>
                  {String(item[labelField])}
                </Text>
              </Pressable>
            );
          }}
        />
      </View>
    </Modal>
  );
}

/** A little above the chosen option, to show that there is more before it. */
const initialRow = (chosen: number): number => Math.max(0, chosen - 2);

const styles = StyleSheet.create({
  list: {
    position: 'absolute',
    borderRadius: 10,
    borderWidth: 1,
    overflow: 'hidden',
    boxShadow: '0px 8px 24px rgba(0, 0, 0, 0.22)',
  },
  unplaced: { opacity: 0 },
  search: {
    margin: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 8,
    flexShrink: 0,
  },
  option: { height: ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 14 },
  optionText: { fontFamily: fonts.medium, fontSize: 16 },
});
