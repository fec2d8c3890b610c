import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../theme';

/** What a detail screen shows for a value; a dash stands for nothing. */
function detailText(value: string | number | null | undefined): string {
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
  return (
    <View
      style={[styles.row, divider && { borderTopWidth: 1, borderTopColor: glass.divider }, style]}
    >
      <Text style={[styles.label, { color: glass.mutedFg }]}>{label}</Text>
      <Text selectable style={[styles.value, { color: valueColor ?? glass.titleColor }]}>
        {detailText(value)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 10, gap: 3 },
  label: {
    fontFamily: fonts.semiBold,
    fontSize: 11,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
  value: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
});
