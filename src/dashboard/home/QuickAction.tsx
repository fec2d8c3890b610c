import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, type IconName, IconTile, PressableCard, useGlass } from '../../ui';

interface QuickActionProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

export function QuickAction({ icon, label, onPress }: QuickActionProps) {
  const glass = useGlass();
  return (
    <PressableCard onPress={onPress} style={styles.action}>
      <IconTile icon={icon} />
      <Text style={[styles.label, { color: glass.titleColor }]}>{label}</Text>
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  action: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 14,
    paddingHorizontal: 6,
  },
  label: { fontFamily: fonts.semiBold, fontSize: 13, textAlign: 'center' },
});
