/*
 * Draws a numbered circle beside a text that wraps in the width left over; the caller gives the
 * number, and the colours come from the theme.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../../theme';

/** One step of a how-to, with its number in front. */
export function InstructionRow({ number, text }: { number: number; text: string }) {
  const glass = useGlass();
  return (
    <View style={styles.row}>
      <View style={[styles.badge, { backgroundColor: glass.primarySoftBg }]}>
        <Text style={[styles.number, { color: glass.primarySoftFg }]}>{number}</Text>
      </View>
      <Text style={[styles.text, { color: glass.mutedFg }]}>{text}</Text>
    </View>
  );
}

/**
 * The text's first line is 20 high and starts 3 down, so its middle is at 13, level with that of
 * the 26 high badge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, marginBottom: 12 },
  badge: {
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontFamily: fonts.bold, fontSize: 13 },
  text: { flex: 1, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20, paddingTop: 3 },
});
