/*
 * Draws a small bold heading in the theme's title colour, marked as a header for screen readers.
 * The caller's style comes last, so it can replace the margins, the font and even the colour.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../theme';

export function SectionTitle({
  children,
  style,
}: {
  children?: ReactNode;
  style?: StyleProp<TextStyle>;
}) {
  const glass = useGlass();
  return (
    <Text accessibilityRole="header" style={[styles.title, { color: glass.titleColor }, style]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: {
    fontFamily: fonts.bold,
    fontSize: 13,
    letterSpacing: -0.2,
    marginLeft: 4,
    marginBottom: 10,
  },
});
