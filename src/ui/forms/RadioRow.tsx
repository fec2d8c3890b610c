import { Pressable, StyleSheet, View } from 'react-native';
import { RadioButton, Text } from 'react-native-paper';

interface RadioRowProps {
  label: string;
  chosen: boolean;
  onChoose: () => void;
}

/** One of several choices. The kit's own row doesn't tell a browser's screen reader which one is chosen. */
export function RadioRow({ label, chosen, onChoose }: RadioRowProps) {
  return (
    <Pressable
      role="radio"
      aria-checked={chosen}
      accessibilityLabel={label}
      onPress={onChoose}
      style={styles.row}
    >
      <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.button}>
        <RadioButton.Android value={label} status={chosen ? 'checked' : 'unchecked'} />
      </View>
      <Text variant="bodyLarge">{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  button: { pointerEvents: 'none' },
});
