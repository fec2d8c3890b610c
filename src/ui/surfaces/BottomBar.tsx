import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardStickyView } from '../../platform/keyboard';
import { useRoomUnderMessages } from '../feedback/useRoomUnderMessages';
import { useGlass } from '../theme';

/** For the form above such a bar: keeps the focused field clear of the bar as well as the keyboard. */
export const ABOVE_BOTTOM_BAR = 140;

/** A bar for what must stay in reach: it rides on the keyboard, and messages show above it. */
export function BottomBar({ children }: { children: ReactNode }) {
  const glass = useGlass();
  const { bottom } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  useRoomUnderMessages(Math.max(0, height - bottom));
  return (
    <KeyboardStickyView offset={{ closed: 0, opened: bottom }}>
      <View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[
          styles.bar,
          {
            backgroundColor: glass.fabBg,
            borderTopColor: glass.surfaceBorder,
            paddingBottom: bottom + 12,
          },
        ]}
      >
        <View style={styles.content}>{children}</View>
      </View>
    </KeyboardStickyView>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, paddingHorizontal: 16, paddingTop: 12 },
  // In line with the forms on a tablet.
  content: { width: '100%', maxWidth: 608, alignSelf: 'center', gap: 12 },
});
