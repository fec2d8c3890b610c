import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { skippedOutOfSight } from '../../platform/quickLayout';
import { Pressable } from '../buttons/Pressable';
import { Icon } from '../surfaces/Icon';
import { SurfaceCard } from '../surfaces/SurfaceCard';
import { Caps, Strong } from '../text/Texts';
import { fonts, useGlass } from '../theme';

interface LineCardProps {
  /** The line's place in the cart, from 1. */
  number: number;
  name: string;
  onRemove: () => void;
  /** The line's boxes and figures. */
  children: ReactNode;
}

/** One line of a cart. */
export function LineCard({ number, name, onRemove, children }: LineCardProps) {
  const glass = useGlass();
  return (
    <SurfaceCard style={[styles.card, skippedOutOfSight]}>
      <View style={styles.head}>
        <Caps>Item • {number}</Caps>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`Remove ${name}`}
          onPress={onRemove}
          style={({ pressed }) => [styles.remove, pressed && styles.pressed]}
        >
          <Icon name="trash-can-outline" size={16} color={glass.dangerSoftFg} />
          <Text style={[styles.removeText, { color: glass.dangerSoftFg }]}>Remove</Text>
        </Pressable>
      </View>
      <Strong numberOfLines={3}>{name}</Strong>
      {children}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 10, marginBottom: 10 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  // Reaches out to the card's corner, so that a thumb finds it.
  remove: { flexDirection: 'row', alignItems: 'center', gap: 4, padding: 14, margin: -14 },
  removeText: { fontFamily: fonts.semiBold, fontSize: 12 },
  pressed: { opacity: 0.6 },
});
