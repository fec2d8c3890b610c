import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../theme';

export interface ValueRow {
  label: string;
  value: ReactNode;
  /** The row that matters most. */
  strong?: boolean;
}

interface ValueRowsProps {
  rows: readonly ValueRow[];
  /** Close together and without dividers, as under the boxes of a cart line. */
  dense?: boolean;
  /** To be read at arm's length, across a counter. */
  large?: boolean;
}

/** Amounts with their labels on the left: a sale's sums. Labels are unique in a list. */
export function ValueRows({ rows, dense = false, large = false }: ValueRowsProps) {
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
      <Text
        style={[
          styles.label,
          large && styles.largeLabel,
          { color: strong ? glass.titleColor : glass.mutedFg },
        ]}
      >
        {label}
      </Text>
      <Text
        style={[
          styles.value,
          large && styles.largeValue,
          { color: strong ? glass.primarySoftFg : glass.titleColor },
          strong && (large ? styles.largeStrong : dense ? styles.denseStrong : styles.strong),
        ]}
      >
        {value}
      </Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  // An amount is never broken: it goes under a label that leaves it no room.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
    paddingVertical: 8,
  },
  label: { flexShrink: 1, fontSize: 14 },
  value: {
    flexShrink: 1,
    marginLeft: 'auto',
    fontFamily: fonts.bold,
    fontSize: 14,
    textAlign: 'right',
  },
  strong: { fontSize: 18 },
  dense: { paddingVertical: 0 },
  denseStrong: { fontSize: 16 },
  largeLabel: { fontSize: 15 },
  largeValue: { fontSize: 18 },
  largeStrong: { fontSize: 28 },
});
