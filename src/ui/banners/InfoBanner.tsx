/*
 * Draws a notice with an icon beside its text, both coloured by the tone that belongs to the glass
 * theme and the variant.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { type BannerVariant, bannerTone, fonts, useGlass } from '../theme';

type Props = {
  icon: IconName;
  children?: ReactNode;
  variant?: BannerVariant;
  style?: StyleProp<ViewStyle>;
};

/**
 * Only the 'danger' variant has the alert role. The caller's `style` comes last, so it can
 * override the tone's colours as well as the spacing, such as the margin of 12 below.
 */
export function InfoBanner({ icon, children, variant, style }: Props) {
  const tone = bannerTone(useGlass(), variant);
  return (
    <View
      accessibilityRole={variant === 'danger' ? 'alert' : undefined}
      style={[styles.banner, { backgroundColor: tone.bg, borderColor: tone.border }, style]}
    >
      <Icon name={icon} size={18} color={tone.icon} />
      <Text style={[styles.text, { color: tone.fg }]}>{children}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    borderWidth: 1,
    borderRadius: 14,
    padding: 12,
    marginBottom: 12,
  },
  text: { flex: 1, fontFamily: fonts.medium, fontSize: 12, lineHeight: 18 },
});
