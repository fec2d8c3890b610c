import { StyleSheet, type TextProps } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../theme';

type Props = TextProps & { color?: string };

/** The small capitals that name what stands under or beside them. */
export function Caps({ style, color, children, ...text }: Props) {
  const glass = useGlass();
  return (
    <Text {...text} style={[styles.caps, { color: color ?? glass.mutedFg }, style]}>
      {children}
    </Text>
  );
}

/** What explains: notes, facts, hints. */
export function Muted({ style, color, children, ...text }: Props) {
  const glass = useGlass();
  return (
    <Text {...text} style={[styles.muted, { color: color ?? glass.mutedFg }, style]}>
      {children}
    </Text>
  );
}

/** Names and amounts. */
export function Strong({ style, color, children, ...text }: Props) {
  const glass = useGlass();
  return (
    <Text {...text} style={[styles.strong, { color: color ?? glass.titleColor }, style]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  caps: {
    fontFamily: fonts.semiBold,
    fontSize: 11,
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
  muted: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  strong: { fontFamily: fonts.bold, fontSize: 15 },
});
