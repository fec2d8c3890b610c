/*
 * Draws a row of chips that acts as a radio group, one chip for each option. It keeps no state of
 * its own: a press hands the option's value to onChange, and the highlight moves only once the
 * parent passes that value back. Screen readers get the same choice through the radio roles and
 * the checked state.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { Icon, type IconName } from '../surfaces/Icon';
import { fonts, tintedBorder, useGlass } from '../theme';

interface Option<Value> {
  value: Value;
  label: string;
  icon?: IconName;
  /** For screen readers, where the label alone doesn't tell enough. */
  spoken?: string;
}

interface FilterChipsProps<Value> {
  /** What the choice is about, for screen readers. */
  label?: string;
  /**
   * Values also serve as React keys through String(), so null and "null", or 1 and "1", can't
   * stand in one list.
   */
  options: readonly Option<Value>[];
  /**
   * Compared with ===, so it has to be the very value of an option: with "1" for an option of 1,
   * no chip is marked.
   */
  value: Value;
  /**
   * Called on every press, also on the chip that is already chosen.
   */
  onChange: (value: Value) => void;
  /** Over the whole width, in equal parts. */
  wide?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One choice among a few short ones, such as what a list is narrowed to; one chip is always chosen. */
export function FilterChips<Value extends string | number | boolean | null>({
  label,
  options,
  value,
  onChange,
  wide = false,
  style,
}: FilterChipsProps<Value>) {
  const glass = useGlass();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={[styles.chips, style]}>
      {options.map((option) => {
        const chosen = option.value === value;
        // One colour for icon and text; on a chosen chip the border is derived from it as well.
        const color = chosen ? glass.primarySoftFg : glass.titleColor;
        return (
          <Pressable
            key={String(option.value)}
            role="radio"
            aria-checked={chosen}
            accessibilityLabel={option.spoken ?? option.label}
            onPress={() => onChange(option.value)}
            style={({ pressed }) => [
              styles.chip,
              wide && styles.equal,
              {
                backgroundColor: chosen ? glass.primarySoftBg : glass.surface,
                borderColor: chosen ? tintedBorder(color) : glass.surfaceBorder,
              },
              pressed && styles.pressed,
            ]}
          >
            {option.icon ? <Icon name={option.icon} size={16} color={color} /> : null}
            <Text style={[styles.label, { color }]}>{option.label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 999,
  },
  equal: { flex: 1, justifyContent: 'center' },
  label: { fontFamily: fonts.semiBold, fontSize: 13 },
  pressed: { opacity: 0.85 },
});
