/*
 * Shows a caption with its value below as selectable text, passing the value through `detailText`
 * first so that a row is never left blank.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { Caps } from '../text/Texts';
import { fonts, useGlass } from '../theme';

/** What a detail screen shows for a value; a dash stands for nothing. */
function detailText(value: string | number | null | undefined): string {
  // Only null and undefined turn into an empty text here, so a value of 0 is shown as "0" and not
  // as a dash.
  const text = String(value ?? '');
  return text.trim() === '' ? '—' : text;
}

type Props = {
  label: string;
  value?: string | number | null;
  divider?: boolean;
  valueColor?: string;
  style?: StyleProp<ViewStyle>;
};

export function DetailRow({ label, value, divider = true, valueColor, style }: Props) {
  const glass = useGlass();
  // `style` comes last, so a caller can override the padding and the divider.
  return (
    <View
      style={[styles.row, divider && { borderTopWidth: 1, borderTopColor: glass.divider }, style]}
    >
      <Caps>{label}</Caps>
      <Text selectable style={[styles.value, { color: valueColor ?? glass.titleColor }]}>
        {detailText(value)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 10, gap: 3 },
  value: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
});
