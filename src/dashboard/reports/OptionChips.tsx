import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Field, fonts, Icon, tintedBorder, useGlass } from '../../ui';

interface OptionChipsProps<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

/** One choice of a report, all of it in sight. */
export const OptionChips = <Value extends string | number | boolean | null>({
  label,
  options,
  value,
  onChange,
}: OptionChipsProps<Value>) => (
  <Field label={label}>
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.chips}>
      {options.map((option) => (
        <OptionChip
          key={String(option.value)}
          label={option.label}
          chosen={option.value === value}
          onPress={() => onChange(option.value)}
        />
      ))}
    </View>
  </Field>
);

interface OptionChipProps {
  label: string;
  chosen: boolean;
  onPress: () => void;
}

function OptionChip({ label, chosen, onPress }: OptionChipProps) {
  const glass = useGlass();
  const color = chosen ? glass.primarySoftFg : glass.mutedFg;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ checked: chosen }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        chosen
          ? { backgroundColor: glass.primarySoftBg, borderColor: tintedBorder(color) }
          : { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
      ]}
    >
      {chosen ? <Icon name="check" size={16} color={color} /> : null}
      <Text style={[styles.label, { color }, chosen && styles.chosen]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    borderWidth: 1,
    borderRadius: 999,
    paddingHorizontal: 14,
  },
  pressed: { opacity: 0.8 },
  label: { fontFamily: fonts.medium, fontSize: 14 },
  chosen: { fontFamily: fonts.bold },
});
