/*
 * Provides the small text links of the signed-out screens, alone or after a plain sentence in a
 * centred footer that wraps when it is too narrow.
 */
import { View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../../ui';
import { authStyles } from './authScreenStyles';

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

/**
 * The text is only 13 high, so hitSlop adds 10 on each side for the finger.
 */
export function TextLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="link" hitSlop={10} onPress={onPress}>
      <Text style={authStyles.link}>{label}</Text>
    </Pressable>
  );
}
