/*
 * Shows one end of a day range as a pressable tile with its label and the chosen day. It keeps no
 * state: the day comes in as a prop, and a press goes straight to the caller.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { shortDateTime } from '../../shifts/shiftTexts';
import { Caps, Icon, Strong, useGlass } from '../../ui';

interface DayButtonProps {
  label: string;
  /** YYYY-MM-DD. */
  day: string | null;
  onPress: () => void;
}

/** One end of a range of days. */
export function DayButton({ label, day, onPress }: DayButtonProps) {
  const glass = useGlass();
  // Without a day the tile reads "Any day". If shortDateTime gives an empty text, the raw day is
  // shown, so a chosen day isn't mistaken for none.
  const text = day ? shortDateTime(day) || day : 'Any day';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}: ${text}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
      ]}
    >
      <Icon name="calendar-outline" size={20} color={glass.primarySoftFg} />
      <View>
        <Caps>{label}</Caps>
        <Strong>{text}</Strong>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 12,
  },
  pressed: { opacity: 0.85 },
});
