/*
 * A pressable card with an icon tile above a centred label, filling its share of the parent
 * through flex. It keeps no state: the icon, the text and the action all come from the caller.
 */
import { StyleSheet } from 'react-native';
import { fonts, type IconName, IconTile, PressableCard, Strong } from '../../ui';

interface QuickActionProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

export const QuickAction = ({ icon, label, onPress }: QuickActionProps) => (
  <PressableCard onPress={onPress} style={styles.action}>
    <IconTile icon={icon} />
    <Strong style={styles.label}>{label}</Strong>
  </PressableCard>
);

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
