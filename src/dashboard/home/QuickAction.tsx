import { Pressable, StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, type IconName, IconTile, useGlass } from '../../ui';

interface QuickActionProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

export function QuickAction({ icon, label, onPress }: QuickActionProps) {
  const glass = useGlass();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.action,
        { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
      ]}
    >
      <IconTile icon={icon} />
      <Text style={[styles.label, { color: glass.titleColor }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  action: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    borderWidth: 1,
    borderRadius: 18,
    paddingVertical: 14,
    paddingHorizontal: 6,
  },
  pressed: { opacity: 0.8 },
  label: { fontFamily: fonts.semiBold, fontSize: 13, textAlign: 'center' },
});
