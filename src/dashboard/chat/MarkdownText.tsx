import type { MarkedToken, Token } from 'marked';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { openAddress } from '../../platform/links';
import { fonts, type Glass, useGlass } from '../../ui';
import { inOrder } from './inOrder';
import { isSafeLink } from './messages';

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

function word(token: MarkedToken, glass: Glass): ReactNode {
  switch (token.type) {
    case 'image':
      return null;
    case 'br':
      return '\n';
    case 'strong':
      return <Text style={styles.strong}>{words(token.tokens, glass)}</Text>;
    case 'em':
      return <Text style={styles.slanted}>{words(token.tokens, glass)}</Text>;
    case 'del':
      return <Text style={styles.struck}>{words(token.tokens, glass)}</Text>;
    case 'codespan':
      return <Text style={[styles.code, { backgroundColor: glass.iconTileBg }]}>{token.text}</Text>;
    case 'link':
      return (
        <Text
          accessibilityRole="link"
          onPress={() => isSafeLink(token.href) && void openAddress(token.href.trim())}
          style={[styles.link, { color: glass.primarySoftFg }]}
        >
          {words(token.tokens, glass)}
        </Text>
      );
    case 'text':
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
