import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../theme';

type Props = { children?: ReactNode; style?: StyleProp<TextStyle> };

export function FieldError({ children, style }: Props) {
  const glass = useGlass();
  return (
    <Text accessibilityRole="alert" style={[styles.error, { color: glass.dangerSoftFg }, style]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  error: { fontFamily: fonts.medium, fontSize: 12, marginTop: 4 },
});
