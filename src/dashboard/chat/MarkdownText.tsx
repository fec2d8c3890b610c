/*
 * Draws running text, either given plainly or as the inline tokens of a parsed paragraph. For
 * tokens, words and word call each other down to the innermost text, so bold inside a link keeps
 * both looks. The theme is passed along as an argument because word is a plain function that may
 * not call hooks.
 */
import type { MarkedToken, Token } from 'marked';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, Text as Words } from 'react-native';
import { Text } from 'react-native-paper';
import { openAddress } from '../../platform/links';
import { fonts, type Glass, useGlass } from '../../ui';
import { inOrder } from './inOrder';
import { isSafeLink } from './messages';

/**
 * If both are given, text wins, even when it is empty.
 */
interface MarkdownTextProps {
  tokens?: readonly Token[];
  /** In place of tokens. */
  text?: string;
  style?: StyleProp<TextStyle>;
}

/** A paragraph with its bold, slanted and linked words. */
export function MarkdownText({ tokens = [], text, style }: MarkdownTextProps) {
  const glass = useGlass();
  return (
    <Text selectable style={[styles.text, { color: glass.titleColor }, style]}>
      {text ?? words(tokens, glass)}
    </Text>
  );
}

const words = (tokens: readonly Token[], glass: Glass): ReactNode =>
  inOrder(tokens, (token) => word(token as MarkedToken, glass));

/** Plain texts inside the paragraph's, which take over its colour and font. */
function word(token: MarkedToken, glass: Glass): ReactNode {
  // Pictures vanish along with their alternative text. Kinds not listed show their raw source,
  // which is why HTML tags can be read as written.
  switch (token.type) {
    case 'image':
      return null;
    case 'br':
      return '\n';
    case 'strong':
      return <Words style={styles.strong}>{words(token.tokens, glass)}</Words>;
    case 'em':
      return <Words style={styles.slanted}>{words(token.tokens, glass)}</Words>;
    case 'del':
      return <Words style={styles.struck}>{words(token.tokens, glass)}</Words>;
    case 'codespan':
      return (
        <Words style={[styles.code, { backgroundColor: glass.iconTileBg }]}>{token.text}</Words>
      );
    case 'link':
      // The address is checked when pressed, so a link with a scheme that is not accepted looks
      // like the others but does nothing.
      return (
        <Words
          accessibilityRole="link"
          onPress={() => isSafeLink(token.href) && void openAddress(token.href.trim())}
          style={[styles.link, { color: glass.primarySoftFg }]}
        >
          {words(token.tokens, glass)}
        </Words>
      );
    case 'text':
      // A text token can hold further tokens, as in list items; using only its text would show
      // their Markdown signs.
      return token.tokens ? words(token.tokens, glass) : token.text;
    case 'escape':
      return token.text;
    default:
      return token.raw;
  }
}

const styles = StyleSheet.create({
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21 },
  strong: { fontFamily: fonts.bold },
  slanted: { fontStyle: 'italic' },
  struck: { textDecorationLine: 'line-through' },
  code: { fontFamily: 'monospace' },
  link: { textDecorationLine: 'underline' },
});
