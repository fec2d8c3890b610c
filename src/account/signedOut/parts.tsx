/*
 * Provides a submit button and text links that share the signed-out styles. The button shows a
 * spinner and another label while busy; FooterLink builds on TextLink and adds the sentence before
 * it.
 */
import { Pressable, View } from 'react-native';
import { ActivityIndicator, Button, Text } from 'react-native-paper';
import type { IconName } from '../../ui';
import { authStyles } from './authScreenStyles';

type SubmitProps = {
  label: string;
  busyLabel: string;
  busy: boolean;
  disabled?: boolean;
  icon?: IconName;
  /** After the label instead of before it. */
  iconLast?: boolean;
  onPress: () => void;
};

/**
 * Used in place of an icon: it takes the colour it is handed but keeps its own size of 18.
 */
const SmallSpinner = ({ color }: { color: string }) => (
  <ActivityIndicator size={18} color={color} />
);

export function SubmitButton({
  label,
  busyLabel,
  busy,
  disabled = false,
  icon,
  iconLast = false,
  onPress,
}: SubmitProps) {
  // Busy wins over `disabled`: busy true with disabled false still blocks presses. Reversing the
  // row is what puts the icon last, and the spinner then appears on that same side.
  return (
    <Button
      mode="contained"
      icon={busy ? SmallSpinner : icon}
      disabled={busy || disabled}
      onPress={onPress}
      style={authStyles.submit}
      contentStyle={[authStyles.submitContent, iconLast && { flexDirection: 'row-reverse' }]}
      labelStyle={authStyles.submitLabel}
    >
      {busy ? busyLabel : label}
    </Button>
  );
}

type LinkProps = { text: string; link: string; onPress: () => void };

/** A line under the card that leads to another screen. */
export function FooterLink({ text, link, onPress }: LinkProps) {
  return (
    <View style={authStyles.footer}>
      <Text style={authStyles.footerText}>{text}</Text>
      <TextLink label={link} onPress={onPress} />
    </View>
  );
}

export function TextLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="link" hitSlop={10} onPress={onPress}>
      <Text style={authStyles.link}>{label}</Text>
    </Pressable>
  );
}
