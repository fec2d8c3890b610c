/*
 * Makes the app's ready text components. Each is built once, when the module loads, from a fixed
 * look and the name of a theme token; the token is looked up at render, so the colour still
 * follows the theme.
 */
import { StyleSheet, type TextProps, type TextStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, type GlassTokens, useGlass } from '../theme';

type Props = TextProps & { color?: string };

/**
 * The caller's props are spread after the role and can replace it. A color prop goes before the
 * token, and style goes before both.
 */
function textOf(look: TextStyle, tone: keyof GlassTokens, role?: TextProps['accessibilityRole']) {
  const styles = StyleSheet.create({ look });
  return function StyledText({ style, color, children, ...text }: Props) {
    const glass = useGlass();
    return (
      <Text
        accessibilityRole={role}
        {...text}
        style={[styles.look, { color: color ?? glass[tone] }, style]}
      >
        {children}
      </Text>
    );
  };
}

const capitals = { fontFamily: fonts.semiBold, fontSize: 11, textTransform: 'uppercase' } as const;

/** The small capitals that name what stands under or beside them. */
export const Caps = textOf({ ...capitals, letterSpacing: 0.4 }, 'mutedFg');

/** What explains: notes, facts, hints. */
export const Muted = textOf({ fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 }, 'mutedFg');

/** Names and amounts. */
export const Strong = textOf({ fontFamily: fonts.bold, fontSize: 15 }, 'titleColor');

/**
 * Has the same look as the component in SectionTitle.tsx, so a change here must be made there too
 * if they are to stay alike.
 */
export const SectionTitle = textOf(
  { fontFamily: fonts.bold, fontSize: 13, letterSpacing: -0.2, marginLeft: 4, marginBottom: 10 },
  'titleColor',
  'header',
);

export const FieldLabel = textOf({ ...capitals, letterSpacing: 0.5, marginBottom: 6 }, 'mutedFg');

export const FieldError = textOf(
  { fontFamily: fonts.medium, fontSize: 12, marginTop: 4 },
  'dangerSoftFg',
  'alert',
);
