import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '../buttons/Pressable';
import { useGlass } from '../theme';

interface PressableCardProps {
  /** What a screen reader says in place of all the texts inside. */
  label?: string;
  hint?: string;
  /** Without it the card only shows something. */
  onPress?: () => void;
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A card that is pressed as a whole. */
export function PressableCard(props: PressableCardProps) {
  const { label, hint, onPress, onLongPress, style, children } = props;
  const glass = useGlass();
  const look = [
    styles.card,
    { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
    style,
  ];
  if (!onPress) return <View style={look}>{children}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      onLongPress={onLongPress}
      style={({ pressed }) => [look, pressed && styles.pressed]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 18 },
  pressed: { opacity: 0.85 },
});
