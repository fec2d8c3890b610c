import { Pressable, StyleSheet, View } from 'react-native';
import { Caps, fonts, Icon, Strong, useGlass } from '../../ui';
import { shortDateTime } from '../shiftTexts';

interface DateButtonProps {
  label: string;
  /** YYYY-MM-DD */
  day?: string | null;
  onPress: () => void;
}

/** Shows a day of the filter, and lets the user pick another one. */
export function DateButton({ label, day, onPress }: DateButtonProps) {
  const glass = useGlass();
  const text = day ? shortDateTime(day) || day : 'Any day';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}: ${text}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { borderColor: glass.surfaceBorder, backgroundColor: glass.surface },
        pressed && styles.pressed,
      ]}
    >
      <Icon name="calendar-outline" size={20} color={glass.primarySoftFg} />
      <View>
        <Caps>{label}</Caps>
        <Strong style={styles.day}>{text}</Strong>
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
  pressed: { opacity: 0.7 },
  day: { fontFamily: fonts.semiBold, fontSize: 14 },
});
