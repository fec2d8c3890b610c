import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../theme';

type Props = { children?: ReactNode; style?: StyleProp<TextStyle> };

export function FieldLabel({ children, style }: Props) {
  const glass = useGlass();
  return <Text style={[styles.label, { color: glass.mutedFg }, style]}>{children}</Text>;
}

const styles = StyleSheet.create({
  label: {
    fontFamily: fonts.semiBold,
    fontSize: 11,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
    marginBottom: 6,
  },
});
