/*
 * Shows a numbered step as a card, with an optional title above the description. The number is
 * drawn as given, so a caller that counts from 0 must add 1.
 */
import { StyleSheet, View } from 'react-native';
import { IconTile, Muted, Strong, SurfaceCard, useGlass } from '../../ui';

interface NumberedStepCardProps {
  index: number;
  title?: string;
  description: string;
}

/**
 * Without a title, or with an empty one, the description takes the title's colour.
 */
export function NumberedStepCard({ index, title, description }: NumberedStepCardProps) {
  const glass = useGlass();
  return (
    <SurfaceCard style={styles.card}>
      <IconTile size={34} radius={10}>
        <Strong color={glass.primarySoftFg}>{index}</Strong>
      </IconTile>
      <View style={styles.texts}>
        {title ? <Strong>{title}</Strong> : null}
        <Muted color={title ? undefined : glass.titleColor}>{description}</Muted>
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 4, justifyContent: 'center' },
});
