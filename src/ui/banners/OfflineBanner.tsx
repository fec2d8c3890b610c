/*
 * Draws the floating status card at the bottom of a screen and fades it in and out as `visible`
 * changes. The card stays mounted while hidden, at opacity 0, and is then kept from screen readers
 * as well. One animated value drives both the opacity and a slide of 16 points.
 */
import { useEffect, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GlassCard } from '../surfaces/GlassCard';
import { Icon, type IconName } from '../surfaces/Icon';
import { fonts, useGlass, withOpacity } from '../theme';

const FADE_MS = 220;

/**
 * `satisfies` checks the entries but keeps their names, from which the type of `tone` is taken: a
 * new entry here is a tone that callers can use.
 */
const tones = {
  amber: {
    color: 'rgb(245,158,11)',
    darkText: 'rgb(252,211,77)',
    lightText: 'rgb(180,83,9)',
    icon: 'wifi-off',
  },
  red: {
    color: 'rgb(239,68,68)',
    darkText: 'rgb(252,165,165)',
    lightText: 'rgb(185,28,28)',
    icon: 'alert-circle-outline',
  },
  neutral: {
    color: 'rgb(96,165,250)',
    darkText: 'rgb(191,219,254)',
    lightText: 'rgb(29,78,216)',
    icon: 'cloud-upload-outline',
  },
} satisfies Record<string, { color: string; darkText: string; lightText: string; icon: IconName }>;

type OfflineBannerTone = keyof typeof tones;

type Props = {
  visible: boolean;
  title?: string;
  /** Null leaves the line out. */
  subtitle?: string | null;
  tone?: OfflineBannerTone;
  /**
   * Added to the safe area below, which counts as at least 12: an inset of 0 gives 12 + 76 = 88,
   * one of 34 gives 110.
   */
  bottomOffset?: number;
};

/** Floats over the screen and lets every touch through to what lies below. */
export function OfflineBanner({
  visible,
  title = "You're offline",
  subtitle = 'Showing your last loaded data',
  tone = 'amber',
  bottomOffset = 76,
}: Props) {
  const { dark } = useGlass();
  const { bottom } = useSafeAreaInsets();
  // Starts where `visible` already is, so a banner shown from the first drawing doesn't fade in.
  // The ref keeps the same value across drawings.
  const shown = useRef(new Animated.Value(visible ? 1 : 0)).current;

  useEffect(() => {
    // The native driver can move opacity and transform but no layout such as `bottom`, which is
    // why the slide is a `translateY`.
    const fade = Animated.timing(shown, {
      toValue: visible ? 1 : 0,
      duration: FADE_MS,
      useNativeDriver: true,
    });
    fade.start();
    // A change during a fade stops it, and the next one goes on from the value reached, without a
    // jump.
    return () => fade.stop();
  }, [visible, shown]);

  const { color, darkText, lightText, icon } = tones[tone];
  const textColor = dark ? darkText : lightText;
  return (
    <Animated.View
      aria-hidden={!visible}
      accessibilityLiveRegion="polite"
      importantForAccessibility={visible ? 'auto' : 'no-hide-descendants'}
      style={[
        styles.place,
        {
          bottom: Math.max(bottom, 12) + bottomOffset,
          opacity: shown,
          transform: [
            { translateY: shown.interpolate({ inputRange: [0, 1], outputRange: [16, 0] }) },
          ],
        },
      ]}
    >
      <GlassCard
        floating
        intensity={50}
        radius={18}
        bg={withOpacity(color, dark ? 0.16 : 0.12)}
        borderColor={withOpacity(color, dark ? 0.35 : 0.3)}
        style={styles.card}
      >
        <Icon name={icon} size={20} color={textColor} />
        <View style={styles.texts}>
          <Text style={[styles.title, { color: textColor }]}>{title}</Text>
          {subtitle ? (
            <Text style={[styles.subtitle, { color: textColor }]}>{subtitle}</Text>
          ) : null}
        </View>
      </GlassCard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, pointerEvents: 'none' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
  },
  texts: { flex: 1 },
  title: { fontFamily: fonts.bold, fontSize: 13 },
  subtitle: { fontFamily: fonts.medium, fontSize: 11, opacity: 0.85 },
});
