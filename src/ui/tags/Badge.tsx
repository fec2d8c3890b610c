/*
 * Draws a small rounded label with an optional icon. Badge gets the tone for its variant from
 * getBadgePalette, and makeBadgeStyles turns that tone into border, ground and text colours; the
 * icon takes the text's colour.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { type BadgeVariant, fonts, getBadgePalette, type Tone } from '../theme';

type Props = {
  label: string;
  icon?: IconName;
  variant?: BadgeVariant;
  style?: StyleProp<ViewStyle>;
};

export function Badge({ label, icon, variant, style }: Props) {
  const palette = getBadgePalette(useTheme(), variant);
  const styles = makeBadgeStyles(palette);
  return (
    <View style={[styles.container, style]}>
      {icon ? <Icon name={icon} size={12} color={palette.fg} /> : null}
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

/**
 * In a column, alignSelf keeps the badge as wide as its content instead of stretching it. The
 * label may shrink, so a long one wraps inside the border.
 */
const makeBadgeStyles = (palette: Tone) =>
  StyleSheet.create({
    container: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: 4,
      borderWidth: 1,
      borderRadius: 999,
      borderColor: palette.border,
      backgroundColor: palette.bg,
      paddingHorizontal: 8,
      paddingVertical: 2,
    },
    label: {
      fontFamily: fonts.semiBold,
      fontSize: 11,
      letterSpacing: 0.2,
      color: palette.fg,
      flexShrink: 1,
    },
  });
