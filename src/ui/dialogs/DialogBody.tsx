import { type ReactNode, useCallback, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { contentOf, RevealContext, useRevealFirst } from '../forms/reveal';

type Props = {
  children?: ReactNode;
  /** The kit's dialog gives its first part the room above it. */
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** The middle of a dialog. It scrolls where a small screen or the keyboard leaves too little room, so that the buttons under it stay in reach. */
export function DialogBody({ children, style, contentContainerStyle }: Props) {
  const scroll = useRef<ScrollView>(null);
  const seen = useRef({ top: 0, height: 0 });
  const show = useCallback((part: View) => {
    const content = contentOf(scroll.current);
    if (!content) return;
    part.measureLayout(content, (_left, y, _width, partHeight) => {
      const { top, height } = seen.current;
      const isAbove = y < top;
      const isBelow = y + partHeight > top + height;
      if (isAbove || isBelow)
        scroll.current?.scrollTo({ y: isAbove ? y : Math.min(y, y + partHeight - height) });
    });
  }, []);
  const reveal = useRevealFirst(show);
  return (
    <RevealContext.Provider value={reveal}>
      <ScrollView
        ref={scroll}
        onScroll={({ nativeEvent }) => {
          seen.current.top = nativeEvent.contentOffset.y;
        }}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => {
          seen.current.height = nativeEvent.layout.height;
        }}
        alwaysBounceVertical={false}
        keyboardShouldPersistTaps="handled"
        style={[styles.body, style]}
        contentContainerStyle={[styles.content, contentContainerStyle]}
      >
        {children}
      </ScrollView>
    </RevealContext.Provider>
  );
}

const styles = StyleSheet.create({
  body: { flexGrow: 0, flexShrink: 1 },
  content: { paddingHorizontal: 24, paddingBottom: 24 },
});
