import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName, IconTile, Muted, PressableCard, Strong, useGlass } from '../ui';

interface MovedStockRowProps {
  icon: IconName;
  iconColor?: string;
  title: string;
  /** Beside the title; on the next line where there is too little room. */
  tag?: ReactNode;
  /** Where it went. */
  route: string;
  /** What it was, who did it and when; empty ones are left out. */
  facts: readonly (string | null | undefined | false)[];
  onPress: () => void;
}

/** A move or a transfer in a list. */
export function MovedStockRow(props: MovedStockRowProps) {
  const { icon, iconColor, title, tag, route, facts, onPress } = props;
  const glass = useGlass();
  return (
    <PressableCard onPress={onPress} style={styles.row}>
      <IconTile icon={icon} color={iconColor} size={42} iconSize={22} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <Strong numberOfLines={2} style={styles.title}>
            {title}
          </Strong>
          {tag}
        </View>
        <Strong numberOfLines={1} style={styles.route}>
          {route}
        </Strong>
        {facts.map((fact) =>
          fact ? (
            <Muted key={fact} numberOfLines={2} style={styles.fact}>
              {fact}
            </Muted>
          ) : null,
        )}
      </View>
      <Icon name="chevron-right" size={22} color={glass.mutedFg} />
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    padding: 12,
    marginBottom: 10,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1 },
  route: { fontSize: 14 },
  fact: { fontSize: 13, lineHeight: 18 },
});
