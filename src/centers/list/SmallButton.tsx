/*
 * Draws a small button with an icon and a label in one colour of the theme, either outlined or
 * softly filled. It keeps no state of its own; the press state comes from Pressable.
 */
import { StyleSheet } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, Icon, type IconName, Pressable, tintedBorder, useGlass } from '../../ui';

interface SmallButtonProps {
  label: string;
  icon: IconName;
  /**
   * An outlined button has the full colour on its border and no background; otherwise the border
   * is a tint of that colour over the soft fill.
   */
  outline?: boolean;
  /**
   * Stops presses, is told to screen readers, and fades the button just as a press does.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** The buttons of a card. */
export function SmallButton({ label, icon, outline, disabled, onPress }: SmallButtonProps) {
  const glass = useGlass();
  const color = glass.primarySoftFg;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        outline
          ? { borderColor: color }
          : { borderColor: tintedBorder(color), backgroundColor: glass.primarySoftBg },
        (pressed || disabled) && styles.faded,
      ]}
    >
      <Icon name={icon} size={16} color={color} />
      <Text style={[styles.label, { color }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    borderWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 14,
  },
  label: { fontFamily: fonts.bold, fontSize: 13 },
  faded: { opacity: 0.5 },
});
