/*
 * Turns Markdown into native views. The text is parsed into tokens once, and Blocks and Block then
 * call each other for whatever is nested, such as a list inside a quote. Running text is handed to
 * MarkdownText, which deals with the words inside a paragraph. A text that cannot be parsed, or is
 * nested too deeply to draw, appears as it was written.
 */
import type { MarkedToken, Token, Tokens } from 'marked';
import { useMemo } from 'react';
import { ScrollView, StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, useGlass } from '../../ui';
import { inOrder } from './inOrder';
import { MarkdownText } from './MarkdownText';
import { readMarkdown } from './readMarkdown';

/** What the assistant writes. Pictures are left out, and HTML shows as the text it is. */
export function Markdown({ text }: { text: string }) {
  // Parsing is repeated only when the text changes, not each time the conversation is redrawn.
  const tokens = useMemo(() => readMarkdown(text), [text]);
  return tokens ? <Blocks tokens={tokens} /> : <MarkdownText text={text} />;
}

const block = (token: Token) => <Block token={token as MarkedToken} />;

const Blocks = ({ tokens }: { tokens: readonly Token[] }) => (
  <View style={styles.blocks}>{inOrder(tokens, block)}</View>
);

/**
 * Depths 1 to 3 give sizes 18, 16 and 15. Anything deeper falls outside the array and gets 14,
 * which the header cells of tables use too.
 */
const headingStyle = (depth: number): TextStyle => ({
  fontFamily: fonts.bold,
  fontSize: [18, 16, 15][depth - 1] ?? 14,
  lineHeight: 24,
});

function Block({ token }: { token: MarkedToken }) {
  const glass = useGlass();
  // The first three kinds draw nothing: space between blocks comes from the gap in the styles, and
  // the box of a task is drawn by List as the item's mark.
  switch (token.type) {
    case 'space':
    case 'def':
    case 'checkbox':
      return null;
    case 'hr':
      return <View style={[styles.rule, { backgroundColor: glass.surfaceBorder }]} />;
    case 'heading':
      return <MarkdownText tokens={token.tokens} style={headingStyle(token.depth)} />;
    case 'code':
      return (
        <ScrollView horizontal style={[styles.code, { backgroundColor: glass.iconTileBg }]}>
          <Text style={[styles.codeText, { color: glass.titleColor }]}>{token.text}</Text>
        </ScrollView>
      );
    case 'blockquote':
      return (
        <View style={[styles.quote, { borderLeftColor: glass.primarySoftFg }]}>
          <Blocks tokens={token.tokens} />
        </View>
      );
    case 'list':
      return <List list={token} />;
    case 'table':
      return <Table table={token} />;
    case 'paragraph':
      return <MarkdownText tokens={token.tokens} />;
    default:
      // Other kinds, HTML among them, are wrapped as a paragraph of one token, so their text is
      // still shown.
      return <MarkdownText tokens={[token]} />;
  }
}

function List({ list }: { list: Tokens.List }) {
  // A list that starts at 3 marks its second item 3 + 1 = 4. Where no start is given, counting
  // begins at 1.
  const first = Number(list.start || 1);
  // A task box takes precedence over the number or bullet. The content goes back through Blocks,
  // which is how lists within lists are drawn.
  const item = ({ tokens, task, checked }: Tokens.ListItem, place: number) => (
    <View style={styles.item}>
      <MarkdownText
        text={task ? (checked ? '☑' : '☐') : list.ordered ? `${first + place}.` : '•'}
      />
      <View style={styles.itemText}>
        <Blocks tokens={tokens} />
      </View>
    </View>
  );
  return <View style={styles.list}>{inOrder(list.items, item)}</View>;
}

/** Columns stay in line because every cell is as wide as the others. */
function Table({ table }: { table: Tokens.Table }) {
  const cell = ({ tokens, header }: Tokens.TableCell) => (
    <View style={styles.cell}>
      <MarkdownText tokens={tokens} style={header ? headingStyle(4) : undefined} />
    </View>
  );
  // The header is drawn as just another row; its cells are told apart by their own header flag.
  const row = (cells: Tokens.TableCell[]) => <View style={styles.row}>{inOrder(cells, cell)}</View>;
  return (
    <ScrollView horizontal>
      <View>{inOrder([table.header, ...table.rows], row)}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: 8 },
  rule: { height: 1 },
  code: { borderRadius: 8 },
  codeText: { fontFamily: 'monospace', fontSize: 13, padding: 10 },
  quote: { borderLeftWidth: 3, paddingLeft: 10 },
  list: { gap: 4 },
  item: { flexDirection: 'row', gap: 8 },
  itemText: { flex: 1 },
  row: { flexDirection: 'row', gap: 10 },
  cell: { width: 120, paddingVertical: 4 },
});
