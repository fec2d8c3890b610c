import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Portal, Text, useTheme } from 'react-native-paper';
import { useKeyboardState } from '../../platform/keyboard';
import { IconButton } from '../buttons/Button';
import { useDoubleTapGuard } from '../buttons/doubleTap';
import { Shut, useShut } from '../feedback/Shut';
import { GridBackground } from '../surfaces/GridBackground';
import { useWindowInsets } from '../surfaces/windowInsets';
import { fonts, useGlass } from '../theme';
import { useBackToClose } from './useBackToClose';

interface FullScreenSheetProps {
  title: string;
  /** Run by the close icon and by the back button. */
  onClose: () => void;
  /** Out of sight while another dialog has the floor; what was typed in it stays. */
  hidden?: boolean;
  children: ReactNode;
}

/** Slides in over the whole screen, to pick something. It is open for as long as it is mounted. */
export function FullScreenSheet({
  title,
  onClose,
  hidden = false,
  children,
}: FullScreenSheetProps) {
  const { colors } = useTheme();
  // Opened from a form that is being sent by now.
  const isShut = useShut();
  const glass = useGlass();
  const { top, bottom } = useWindowInsets();
  const keyboard = useKeyboardState((state) => state.height);
  const { height } = useWindowDimensions();
  const offset = useRef(new Animated.Value(height)).current;
  const tapGuard = useDoubleTapGuard();
  useBackToClose(!hidden, onClose);

  useEffect(() => {
    Animated.timing(offset, { toValue: 0, duration: 200, useNativeDriver: true }).start();
  }, [offset]);

  return (
    <Portal>
      <Animated.View
        role="dialog"
        aria-label={title}
        aria-modal
        style={[
          StyleSheet.absoluteFill,
          {
            backgroundColor: colors.background,
            paddingTop: top,
            // What a search finds would stand behind the keyboard.
            paddingBottom: Math.max(bottom, keyboard),
          },
          { transform: [{ translateY: offset }] },
          hidden && styles.hidden,
          tapGuard,
        ]}
      >
        <GridBackground />
        <View style={styles.head}>
          <Text
            accessibilityRole="header"
            numberOfLines={2}
            style={[styles.title, { color: glass.titleColor }]}
          >
            {title}
          </Text>
          <IconButton icon="close" accessibilityLabel="Close" onPress={onClose} />
        </View>
        <Shut when={isShut}>{children}</Shut>
      </Animated.View>
    </Portal>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 20,
    paddingRight: 8,
    height: 60,
  },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 20, lineHeight: 25, letterSpacing: -0.3 },
});
