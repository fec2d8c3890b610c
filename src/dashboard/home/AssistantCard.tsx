import { StyleSheet, View } from 'react-native';
import { useTheme } from 'react-native-paper';
import { Icon, Muted, Pressable, Strong, useGlass } from '../../ui';

/** The way to the assistant, with a question to begin with. */
export function AssistantCard({ onPress }: { onPress: () => void }) {
  const glass = useGlass();
  const { colors } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: glass.primarySoftBg, borderColor: glass.iconTileBorder },
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.tile, { backgroundColor: colors.primary }]}>
        <Icon name="star-four-points" size={22} color={colors.onPrimary} />
      </View>
      <View style={styles.texts}>
        <Strong>Ask your AI assistant</Strong>
        <Muted numberOfLines={1}>"What sold best this week?"</Muted>
      </View>
      <Icon name="chevron-right" size={24} color={glass.mutedFg} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderWidth: 1,
    borderRadius: 18,
    padding: 14,
  },
  pressed: { opacity: 0.8 },
  tile: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0 },
});
