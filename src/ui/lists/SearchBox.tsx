import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '../buttons/Pressable';
import { SearchInput } from '../forms/SearchInput';
import { Icon } from '../surfaces/Icon';
import { westernDigits } from '../text/typedNumbers';
import { useGlass } from '../theme';

interface SearchBoxProps {
  placeholder: string;
  autoFocus: boolean;
  onSearch: (text: string) => void;
  /** Time to get ready for the first key. */
  onFocus?: () => void;
}

/** Lighter than the kit's search bar, so that a cheap phone shows each key as soon as it is typed. */
export function SearchBox({ placeholder, autoFocus, onSearch, onFocus }: SearchBoxProps) {
  const glass = useGlass();
  const [text, setText] = useState('');
  const type = (typed: string) => {
    setText(typed);
    // A name goes as it was typed: `nameSearch` reads all digits, but the service may not.
    onSearch(/\p{L}/u.test(typed) ? typed : westernDigits(typed));
  };
  return (
    <View
      style={[styles.box, { backgroundColor: glass.surface, borderColor: glass.surfaceBorder }]}
    >
      <Icon name="magnify" size={24} color={glass.mutedFg} />
      <SearchInput
        value={text}
        autoFocus={autoFocus}
        onFocus={onFocus}
        onChangeText={type}
        placeholder={placeholder}
        returnKeyType="search"
        role="searchbox"
      />
      {text ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="clear"
          onPress={() => type('')}
          style={styles.clear}
        >
          <Icon name="close" size={22} color={glass.mutedFg} />
        </Pressable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: 48,
    borderWidth: 1,
    borderRadius: 14,
    paddingLeft: 14,
  },
  clear: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center' },
});
