import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Muted, Strong } from '../../ui';

interface DashboardCardHeaderProps {
  title: string;
  subtitle?: string;
  /** A choice or a link. */
  right?: ReactNode;
  /** Puts it under the title, over the whole width. */
  stacked?: boolean;
}

export function DashboardCardHeader({
  title,
  subtitle,
  right,
  stacked = false,
}: DashboardCardHeaderProps) {
  return (
    <View style={[styles.header, !stacked && styles.row]}>
      <View style={styles.texts}>
        <Strong accessibilityRole="header">{title}</Strong>
        {subtitle ? <Muted style={styles.subtitle}>{subtitle}</Muted> : null}
      </View>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { marginBottom: 14, gap: 10 },
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  texts: { flexShrink: 1, gap: 2 },
  subtitle: { fontSize: 12.5, lineHeight: 17 },
});
