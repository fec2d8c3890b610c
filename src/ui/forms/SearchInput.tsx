import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useShut } from '../feedback/Shut';
import { fonts, useGlass } from '../theme';

interface SearchInputProps extends Omit<TextInputProps, 'style'> {
  placeholder: string;
  value: string;
}

/**
 * The typing part of a search box; its ground and frame are the caller's. The hint is drawn apart, as a
 * field's own can't go on in a second line, which a phone needs for the longer ones.
 */
export function SearchInput({ placeholder, value, ...input }: SearchInputProps) {
  const glass = useGlass();
  return (
    <View style={styles.box}>
      <TextInput
        value={value}
        placeholder={placeholder}
        accessibilityLabel={placeholder}
        placeholderTextColor="transparent"
        style={[styles.input, { color: glass.titleColor }]}
        {...input}
        readOnly={useShut(input.readOnly)}
      />
      {value ? null : (
        <View style={styles.hint} aria-hidden importantForAccessibility="no-hide-descendants">
          <Text numberOfLines={2} style={[styles.hintText, { color: glass.mutedFg }]}>
            {placeholder}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, minWidth: 0, height: '100%' },
  input: {
    height: '100%',
    padding: 0,
    fontFamily: fonts.medium,
    fontSize: 14,
    // Browsers ring the focused field unless the outline has a style of its own.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  hint: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'center',
    paddingRight: 8,
    pointerEvents: 'none',
  },
  hintText: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 17 },
});
