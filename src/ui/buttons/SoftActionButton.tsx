import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { useShut } from '../feedback/Shut';
import { Icon, type IconName } from '../surfaces/Icon';
import { type ButtonVariant, buttonTone, fonts, useGlass } from '../theme';
import { BUSY } from './doubleTap';
import { Pressable } from './Pressable';

const sizes = {
  sm: { icon: 16, label: 13, radius: 12, padding: 11 },
  md: { icon: 18, label: 14, radius: 14, padding: 14 },
  lg: { icon: 20, label: 15, radius: 16, padding: 16 },
};

type Props = {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** What it starts is under way: it shows that, and takes no further press. */
  busy?: boolean;
  /** Changes the icon alone. */
  loading?: boolean;
  disabled?: boolean;
  variant?: ButtonVariant;
  size?: keyof typeof sizes;
  style?: StyleProp<ViewStyle>;
};

export function SoftActionButton({
  icon,
  label,
  onPress,
  busy = false,
  loading = busy,
  disabled: isOff = false,
  variant,
  size = 'md',
  style,
}: Props) {
  const tone = buttonTone(useGlass(), variant);
  const measures = sizes[size];
  const disabled = useShut(busy || isOff);
  return (
    <Pressable
      {...(busy && BUSY)}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ busy: loading, disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        {
          backgroundColor: tone.bg,
          borderColor: tone.border,
          borderRadius: measures.radius,
          paddingVertical: measures.padding,
        },
        pressed && styles.pressed,
        disabled && styles.disabled,
        busy && styles.busy,
        style,
      ]}
    >
      <Icon name={loading ? 'progress-clock' : icon} size={measures.icon} color={tone.fg} />
      <Text style={[styles.label, { color: tone.fg, fontSize: measures.label }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    paddingHorizontal: 16,
  },
  label: { fontFamily: fonts.bold, flexShrink: 1, textAlign: 'center' },
  pressed: { opacity: 0.85 },
  disabled: { opacity: 0.6 },
  // In browsers, only the texts of a disabled button feel taps.
  busy: { pointerEvents: 'auto' },
});
