import { StyleSheet } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { Icon } from '../surfaces/Icon';

interface RadioRowProps {
  label: string;
  chosen: boolean;
  onChoose: () => void;
}

/** One of several choices. The kit's own row doesn't tell a browser's screen reader which one is chosen. */
export function RadioRow({ label, chosen, onChoose }: RadioRowProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      role="radio"
      aria-checked={chosen}
      accessibilityLabel={label}
      onPress={onChoose}
      style={styles.row}
    >
      <Icon
        name={chosen ? 'radiobox-marked' : 'radiobox-blank'}
        size={24}
        color={chosen ? colors.primary : colors.onSurfaceVariant}
      />
      <Text variant="bodyLarge">{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
});
