/*
 * Draws a bordered block in the theme's surface colours, with padding inside and a gap below. The
 * caller's style comes last, so it can replace these, the colours included.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useGlass } from '../theme';

export function SurfaceCard({
  children,
  style,
}: {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  const glass = useGlass();
  return (
    <View
      style={[
        styles.card,
        { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        style,
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 18, padding: 16, marginBottom: 12 },
});
