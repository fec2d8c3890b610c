import { type ComponentProps, type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { KeyboardAwareScrollView } from '../../platform/keyboard';
import { plainBlock } from '../../platform/quickLayout';
import { endDraft } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { EmptyState } from '../feedback/EmptyState';
import { FormScrollView } from '../forms/FormScrollView';
import { ABOVE_BOTTOM_BAR } from '../surfaces/BottomBar';
import { column, Screen } from '../surfaces/Screen';
import { groupedMoney } from '../text/amounts';
import { type CartAction, CartActionBar } from './CartActionBar';

interface CartScreenProps<Line> {
  title: string;
  onBackPress: () => void;
  backDisabled?: boolean;
  sending?: ComponentProps<typeof Screen>['sending'];
  /** Stands under the header. */
  banner?: ReactNode;
  /** What else is asked for; scrolls away above the lines. */
  form?: ReactNode;
  lines: readonly Line[];
  /** Names what else is chosen for these lines (`useDraft`). It is given up with the last of them, once the cart is left. */
  draft?: string;
  /** Draws one line, numbered from 1. Memoise what it draws, and give it a key. */
  renderLine: (line: Line, number: number) => ReactNode;
  /** What an empty cart says. */
  emptyTitle?: string;
  emptyText: string;
  /** What the lines come to. */
  total: number;
  currency: string;
  /** Stands over the bar, in sight wherever the lines are scrolled to. */
  notice?: ReactNode;
  actions: CartAction[];
  /** Pickers and dialogs. */
  children?: ReactNode;
}

/** The frame of every cart: its lines, or a picture while there are none, over the bar with the total. */
export function CartScreen<Line>(props: CartScreenProps<Line>) {
  const { lines, renderLine, form, draft } = props;
  useEndOfDraft(draft, lines.length === 0);
  const scroller = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null);
  const drawnLines = useRef(lines.length);
  const showAddedLine = () => {
    if (lines.length > drawnLines.current) scroller.current?.scrollToEnd();
    drawnLines.current = lines.length;
  };
  return (
    <Screen
      title={props.title}
      onBackPress={props.onBackPress}
      backDisabled={props.backDisabled}
      sending={props.sending}
    >
      {props.banner}
      <FormScrollView
        ref={scroller}
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.lines}
      >
        {form}
        {lines.length === 0 ? (
          <EmptyState
            icon="cart-outline"
            title={props.emptyTitle ?? 'No items yet'}
            text={props.emptyText}
            style={styles.fill}
          />
        ) : (
          <View style={plainBlock}>{lines.map((line, index) => renderLine(line, index + 1))}</View>
        )}
        {/* Laid out anew with each line: the first may be just as high as the picture that it replaces. */}
        <View key={lines.length} onLayout={showAddedLine} />
      </FormScrollView>
      {props.notice ? <View style={column}>{props.notice}</View> : null}
      <CartActionBar
        itemCount={lines.length}
        total={groupedMoney(props.total, props.currency)}
        actions={props.actions}
      />
      {props.children}
    </Screen>
  );
}

/** An emptied cart may only be having its wrong item swapped; who leaves it that way has given it up. */
function useEndOfDraft(draft: string | undefined, isEmpty: boolean) {
  const wasEmpty = useRef(isEmpty);
  wasEmpty.current = isEmpty;
  useEffect(
    () => () => {
      if (draft && wasEmpty.current) store.dispatch(endDraft(draft));
    },
    [draft],
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  lines: {
    ...column,
    flexGrow: 1,
    paddingTop: 4,
    paddingBottom: 16,
  },
});
