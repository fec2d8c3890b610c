import { useState } from 'react';
import {
  FlatList,
  Modal,
  Pressable,
  StyleSheet,
  TextInput,
  useWindowDimensions,
  View,
} from 'react-native';
import { Text } from 'react-native-paper';
import { useKeyboardState } from '../../platform/keyboard';
import { useWindowInsets } from '../surfaces/windowInsets';
import { fonts, useGlass } from '../theme';
import type { dropdownLightModeStyle } from './dropdownStyles';
import type { DropdownProps } from './ThemedDropdown';

export type Anchor = { x: number; y: number; width: number; height: number };

const ROW_HEIGHT = 48;
const SEARCH_HEIGHT = 56;
const GAP = 4;

/** Where the open list goes: under its field, or as far up as the free part of the window asks. */
export function listPlace(
  anchor: Anchor,
  wantedHeight: number,
  free: { top: number; bottom: number },
): { top: number; height: number } {
  const height = Math.min(wantedHeight, free.bottom - free.top);
  const below = anchor.y + anchor.height + GAP;
  if (below + height <= free.bottom) return { top: Math.max(below, free.top), height };
  const above = anchor.y - GAP - height;
  return { top: above >= free.top ? above : free.bottom - height, height };
}

type Props<Option> = DropdownProps<Option> & {
  /** Null until the field has been measured; the list stays out of sight so long. */
  anchor: Anchor | null;
  maxHeight: number;
  activeColor: string;
  look: typeof dropdownLightModeStyle;
  onClose: () => void;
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
  maxHeight,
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

  const wanted = query.trim().toLowerCase();
  const options =
    wanted && !onSearch
      ? data.filter((option) => String(option[labelField]).toLowerCase().includes(wanted))
      : data;
  // Sized by all options, so that the list does not jump while one types.
  const field = anchor ?? { x: 0, y: 0, width: 0, height: 0 };
  const allOptions = Math.max(1, data.length) * ROW_HEIGHT + (search ? SEARCH_HEIGHT : 0) + 2;
  const place = listPlace(field, onSearch ? maxHeight : Math.min(maxHeight, allOptions), {
    top: insets.top + 8,
    bottom: window.height - Math.max(insets.bottom, keyboard) - 8,
  });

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
          look.itemContainerStyle,
          !anchor && styles.unplaced,
          { ...place, left: field.x, width: field.width, borderColor: glass.surfaceBorder },
        ]}
      >
        {search ? (
          <TextInput
            autoFocus
            accessibilityLabel={searchPlaceholder}
            placeholder={searchPlaceholder}
            placeholderTextColor={glass.mutedFg}
            value={query}
            onChangeText={(text) => {
              setQuery(text);
              onSearch?.(text);
            }}
            style={[styles.search, { borderColor: glass.surfaceBorder }, look.inputSearchStyle]}
          />
        ) : null}
        <FlatList
          data={options}
          ListEmptyComponent={empty}
          ListFooterComponent={footer}
          keyboardShouldPersistTaps="handled"
          keyExtractor={(option) => String(option[valueField])}
          getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
          initialScrollIndex={initialRow(data.findIndex((option) => option[valueField] === value))}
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
                  look.itemContainerStyle,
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
    fontFamily: fonts.medium,
    fontSize: 16,
    flexShrink: 0,
    // Browsers ring the focused field unless the outline has a style of its own.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  option: { height: ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 14 },
  optionText: { fontFamily: fonts.medium },
});
