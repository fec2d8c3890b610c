import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardStickyView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keepMessagesAbove } from '../feedback/messages';
import { useGlass } from '../theme';

/** For the form above such a bar: keeps the focused field clear of the bar as well as the keyboard. */
export const ABOVE_BOTTOM_BAR = 140;

/** A bar for what must stay in reach: it rides on the keyboard, and messages show above it. */
export function BottomBar({ children }: { children: ReactNode }) {
  const glass = useGlass();
  const { bottom } = useSafeAreaInsets();
  const navigation = useContext(NavigationContext);
  const [height, setHeight] = useState(0);
  useEffect(
    () => keepMessagesAbove(() => (navigation?.isFocused() === false ? 0 : height)),
    [navigation, height],
  );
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
        {children}
      </View>
    </KeyboardStickyView>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, paddingHorizontal: 16, paddingTop: 12, gap: 12 },
});
