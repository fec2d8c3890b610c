import { type BlurTint, BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from 'react-native-paper';
import { useGlass, withOpacity } from '../theme';

type GlassCardLook = { radius: number; borderColor: string; bg: string };

const makeGlassCardStyles = ({ radius, borderColor, bg }: GlassCardLook) =>
  StyleSheet.create({
    container: {
      borderRadius: radius,
      borderWidth: 1,
      borderColor,
      backgroundColor: bg,
      overflow: 'hidden',
    },
    blur: StyleSheet.absoluteFill as ViewStyle,
  });

type Props = Partial<GlassCardLook> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  intensity?: number;
  tint?: BlurTint;
  /** For cards that float over other content, which must not show through their text. */
  floating?: boolean;
};

/**
 * The blur lies behind the content instead of around it, so that padding and rows in `style` work
 * as on any view. Android gets a plain tint from `BlurView`: a real blur is too slow there.
 */
export function GlassCard({
  children,
  style,
  intensity = 40,
  radius = 20,
  tint,
  borderColor,
  bg,
  floating = false,
}: Props) {
  const glass = useGlass();
  const { colors } = useTheme();
  const fill = bg ?? glass.glassBg;
  const styles = makeGlassCardStyles({
    radius,
    borderColor: borderColor ?? glass.glassBorder,
    bg: floating ? withOpacity(colors.background, 0.88) : fill,
  });
  return (
    <View style={[styles.container, style]}>
      <BlurView
        intensity={intensity}
        tint={tint ?? (glass.dark ? 'dark' : 'light')}
        style={styles.blur}
      />
      {floating ? <View style={[styles.blur, { backgroundColor: fill }]} /> : null}
      {children}
    </View>
  );
}
