/*
 * Draws a banner of fixed height: three soft circles with a glass card over them that holds the
 * title, an optional subtitle and something at the right. ScreenHeader reads the Paper theme and
 * hands it with the accent to makeScreenHeaderStyles, which turns both into one style sheet. The
 * circles come first in the tree, so they lie under the card.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { fonts, getGlassTokens, HEADER_ACCENTS, type HeaderAccent, type ThemeMode } from '../theme';
import { GlassCard } from './GlassCard';
import { Icon, type IconName } from './Icon';

type Props = {
  title: string;
  subtitle?: string;
  icon?: IconName;
  accent?: HeaderAccent;
  style?: StyleProp<ViewStyle>;
  /** Takes the place of the icon. */
  right?: ReactNode;
};

const getScreenHeaderColors = (theme: ThemeMode) => ({
  iconColor: getGlassTokens(theme).titleColor,
});

/**
 * Only null or undefined in right falls back to the icon; false counts as given and leaves that
 * place empty.
 */
export function ScreenHeader({ title, subtitle, icon, accent = 'primary', style, right }: Props) {
  const theme = useTheme();
  // Colours in this sheet depend on theme and accent, so it is made during the render and not once
  // for the module.
  const styles = makeScreenHeaderStyles(theme, accent);
  return (
    <View style={[styles.container, style]}>
      <View style={[styles.circle, styles.upperLeft]} />
      <View style={[styles.circle, styles.lowerRight]} />
      <View style={[styles.circle, styles.shine]} />
      <GlassCard intensity={50} radius={32} style={styles.glass}>
        <View style={styles.texts}>
          <Text
            variant="headlineSmall"
            accessibilityRole="header"
            numberOfLines={2}
            style={styles.title}
          >
            {title}
          </Text>
          {subtitle ? (
            <Text variant="bodyMedium" numberOfLines={3} style={styles.subtitle}>
              {subtitle}
            </Text>
          ) : null}
        </View>
        {right ??
          (icon ? (
            <View style={styles.tile}>
              <Icon name={icon} size={24} color={getScreenHeaderColors(theme).iconColor} />
            </View>
          ) : null)}
      </GlassCard>
    </View>
  );
}

/**
 * Half the diameter as radius makes the square round: 180 gives 90. The place on the banner is
 * added by the caller.
 */
const circle = (diameter: number, backgroundColor: string): ViewStyle => ({
  width: diameter,
  height: diameter,
  borderRadius: diameter / 2,
  backgroundColor,
});

/**
 * The container clips what sticks out: the upper left circle of 180, moved by -70 and -50, shows
 * at most 110 down and 130 across. Its radius of 32 must match the one given to GlassCard, or the
 * corners would differ. The height of 132 does not grow with the texts, which is why their lines
 * are limited.
 */
function makeScreenHeaderStyles(theme: ThemeMode, accent: HeaderAccent) {
  const glass = getGlassTokens(theme);
  const colors = HEADER_ACCENTS[accent];
  return StyleSheet.create({
    container: {
      height: 132,
      marginHorizontal: 16,
      marginTop: 12,
      marginBottom: 8,
      borderRadius: 32,
      overflow: 'hidden',
    },
    circle: { position: 'absolute', pointerEvents: 'none' },
    upperLeft: { ...circle(180, colors.a), top: -70, left: -50 },
    lowerRight: { ...circle(200, colors.b), bottom: -90, right: -50 },
    shine: {
      ...circle(90, theme.dark ? 'rgba(255,255,255,0.06)' : 'rgba(255,255,255,0.4)'),
      top: -20,
      right: 70,
    },
    glass: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 22,
      gap: 14,
    },
    texts: { flex: 1, gap: 4 },
    title: { fontFamily: fonts.headingBold, letterSpacing: -0.5, color: glass.titleColor },
    subtitle: { color: glass.mutedFg, lineHeight: 18 },
    tile: {
      width: 48,
      height: 48,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: glass.iconTileBorder,
      backgroundColor: theme.dark ? 'rgba(255,255,255,0.08)' : 'rgba(255,255,255,0.55)',
      alignItems: 'center',
      justifyContent: 'center',
    },
  });
}
