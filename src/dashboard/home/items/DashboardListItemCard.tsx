/*
 * Lays out one row of the home's lists: something at the start, a title with an optional subtitle,
 * and something at the end. The card knows nothing of items or stores; callers pass ready texts
 * and nodes, and often a ListTile as the leading one.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, Muted, PressableCard, Strong } from '../../../ui';
import { useAccent } from '../accents';

interface DashboardListItemCardProps {
  title: string;
  /**
   * Left out when undefined or empty, so a caller may pass '' and get no blank second line.
   */
  subtitle?: string;
  leading?: ReactNode;
  trailing?: ReactNode;
  /**
   * Must be given even when there is nowhere to go, so that a caller says undefined on purpose.
   */
  onPress: (() => void) | undefined;
}

export function DashboardListItemCard(props: DashboardListItemCardProps) {
  const { title, subtitle, leading, trailing, onPress } = props;
  return (
    <PressableCard onPress={onPress} style={styles.card}>
      {leading}
      <View style={styles.body}>
        <Strong>{title}</Strong>
        {subtitle ? (
          <Muted numberOfLines={2} style={styles.subtitle}>
            {subtitle}
          </Muted>
        ) : null}
      </View>
      {trailing}
    </PressableCard>
  );
}

/** The coloured square at the start of a row, with initials or a rank in it. */
export function ListTile({ text, place }: { text: string; place: number }) {
  // The place counts from 0 and picks the colours, which repeat after four rows: place 4 looks
  // like place 0.
  const { bg, fg } = useAccent(place);
  return (
    <View style={[styles.tile, { backgroundColor: bg }]}>
      <Text style={[styles.tileText, { color: fg }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    padding: 10,
    marginBottom: 10,
  },
  body: { flex: 1, minWidth: 0, gap: 2 },
  subtitle: { fontSize: 13, lineHeight: 18 },
  tile: { width: 44, height: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  tileText: { fontFamily: fonts.bold, fontSize: 15 },
});
