/*
 * Draws a person as a card: picture, name, one line of detail and optional badges, with room for
 * buttons below. The same card serves as a plain display or as something to press, depending on
 * whether onPress is given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Badge, Muted, PersonPicture, Pressable, Strong, SurfaceCard } from '../ui';
import { EXCLUSIVE_TAG, isOn } from './exclusiveAccess';

/** Marks those whose account works only for the stores they assist. */
export const ExclusiveTag = ({ flag }: { flag: unknown }) =>
  isOn(flag) ? <Badge icon="lock-outline" label={EXCLUSIVE_TAG} /> : null;

interface PersonCardProps {
  avatar?: string | null;
  name: string;
  detail: string;
  /** Badges under the texts. */
  tags?: ReactNode;
  /**
   * Without it the row is disabled and gets neither a button role nor a label, so screen readers
   * don't announce a button that does nothing.
   */
  onPress?: () => void;
  /** Buttons under the person. */
  children?: ReactNode;
}

/**
 * The children are placed outside the Pressable, so pressing a button among them doesn't also
 * trigger the card's onPress.
 */
export function PersonCard({ avatar, name, detail, tags, onPress, children }: PersonCardProps) {
  return (
    <SurfaceCard style={styles.card}>
      <Pressable
        accessibilityRole={onPress && 'button'}
        accessibilityLabel={onPress && name}
        disabled={!onPress}
        onPress={onPress}
        style={({ pressed }) => [styles.person, pressed && styles.pressed]}
      >
        <PersonPicture avatar={avatar} size={50} />
        <View style={styles.texts}>
          <Strong numberOfLines={1}>{name}</Strong>
          <Muted numberOfLines={1} style={styles.detail}>
            {detail}
          </Muted>
          {tags ? <View style={styles.tags}>{tags}</View> : null}
        </View>
      </Pressable>
      {children}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  detail: { fontSize: 13 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 4 },
});
