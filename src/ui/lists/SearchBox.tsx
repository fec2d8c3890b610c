import { startTransition, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Searchbar } from 'react-native-paper';

import { useGlass } from '../theme';

interface SearchBoxProps {
  placeholder: string;
  autoFocus: boolean;
  /** Called as soon as the thread is free: the box itself answers every key at once. */
  onSearch: (text: string) => void;
}

export function SearchBox({ placeholder, autoFocus, onSearch }: SearchBoxProps) {
  const glass = useGlass();
  const [text, setText] = useState('');
  return (
    <Searchbar
      value={text}
      autoFocus={autoFocus}
      onChangeText={(typed) => {
        setText(typed);
        startTransition(() => onSearch(typed));
      }}
      placeholder={placeholder}
      accessibilityLabel={placeholder}
      placeholderTextColor={glass.mutedFg}
      iconColor={glass.mutedFg}
      elevation={0}
      style={[styles.box, { backgroundColor: glass.surface, borderColor: glass.surfaceBorder }]}
      inputStyle={[styles.input, { color: glass.titleColor }]}
    />
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, height: 48, borderRadius: 14, borderWidth: 1 },
  input: { minHeight: 46, paddingLeft: 0, fontSize: 14 },
});
