import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';

import { fonts, useGlass } from '../theme';

export interface ValueRow {
  label: string;
  value: string;
  /** The row that matters most. */
  strong?: boolean;
}

interface ValueRowsProps {
  rows: readonly ValueRow[];
  /** Close together and without dividers, as under the boxes of a cart line. */
  dense?: boolean;
}

/** Labels on the left, values on the right: a sale's sums, a record's details. Labels are unique in a list. */
export function ValueRows({ rows, dense = false }: ValueRowsProps) {
  const glass = useGlass();
  return rows.map(({ label, value, strong }, index) => (
    <View
      key={label}
      style={[
        styles.row,
        dense && styles.dense,
        index > 0 && !dense && { borderTopWidth: 1, borderTopColor: glass.divider },
      ]}
    >
      <Text style={[styles.label, { color: strong ? glass.titleColor : glass.mutedFg }]}>
        {label}
      </Text>
      <Text
        style={[
          styles.value,
          { color: strong ? glass.primarySoftFg : glass.titleColor },
          strong && (dense ? styles.denseStrong : styles.strong),
        ]}
      >
        {value}
      </Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingVertical: 8,
  },
  label: { flexShrink: 1, fontSize: 14 },
  value: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14, textAlign: 'right' },
  strong: { fontSize: 18 },
  dense: { paddingVertical: 0 },
  denseStrong: { fontSize: 16 },
});
