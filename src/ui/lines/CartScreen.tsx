import { type ComponentRef, type ReactNode, useRef } from 'react';
import { StyleSheet } from 'react-native';
import type { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { EmptyState } from '../feedback/EmptyState';
import { FormScrollView } from '../forms/FormScrollView';
import { ABOVE_BOTTOM_BAR } from '../surfaces/BottomBar';
import { Screen } from '../surfaces/Screen';
import { linesTotal } from '../text/amounts';
import { type CartAction, CartActionBar } from './CartActionBar';

interface CartScreenProps<Line> {
  title: string;
  onBackPress: () => void;
  /** Stands under the header. */
  banner?: ReactNode;
  lines: readonly Line[];
  /** Draws one line, numbered from 1. Memoise what it draws, and give it a key. */
  renderLine: (line: Line, number: number) => ReactNode;
  /** What an empty cart says. */
  emptyTitle?: string;
  emptyText: string;
  currency: string;
  actions: CartAction[];
  /** Pickers and dialogs. */
  children?: ReactNode;
}

/** The frame of every cart: its lines, or a picture while there are none, over the bar with the total. */
export function CartScreen<Line extends { itemTotal: number }>(props: CartScreenProps<Line>) {
  const { title, onBackPress, banner, lines, renderLine, emptyText, currency, actions, children } =
    props;
  const scroller = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null);
  const drawnLines = useRef(lines.length);
  const showAddedLine = () => {
    if (lines.length > drawnLines.current) scroller.current?.scrollToEnd();
    drawnLines.current = lines.length;
  };
  return (
    <Screen title={title} onBackPress={onBackPress}>
      {banner}
      <FormScrollView
        ref={scroller}
        onContentSizeChange={showAddedLine}
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.lines}
      >
        {lines.length === 0 ? (
          <EmptyState
            icon="cart-outline"
            title={props.emptyTitle ?? 'No items yet'}
            text={emptyText}
            style={styles.fill}
          />
        ) : (
          lines.map((line, index) => renderLine(line, index + 1))
        )}
      </FormScrollView>
      <CartActionBar
        itemCount={lines.length}
        currency={currency}
        total={linesTotal(lines).toFixed(2)}
        actions={actions}
      />
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  lines: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingTop: 4,
    paddingBottom: 16,
  },
});
