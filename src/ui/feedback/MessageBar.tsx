import { NavigationContainerRefContext } from '@react-navigation/native';
import { type ReactNode, useContext, useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { Portal, Snackbar } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardState } from '../../platform/keyboard';
import {
  currentMessage,
  hideMessage,
  messageMeasured,
  onMessageChange,
  pressNextToMessage,
  roomUnderMessages,
  screenChanged,
} from './messages';

/** Stands around the app's screens, and takes messages away when the user goes on. */
export function MessageGround({ children }: { children: ReactNode }) {
  const navigation = useContext(NavigationContainerRefContext);
  useEffect(() => navigation?.addListener('state', screenChanged), [navigation]);
  return (
    <View
      style={styles.ground}
      onStartShouldSetResponderCapture={() => {
        pressNextToMessage();
        return false;
      }}
    >
      {children}
    </View>
  );
}

/** Stands once in the app. A new message opens above any dialog that is open by then. */
export function MessageBar() {
  const message = useSyncExternalStore(onMessageChange, currentMessage, currentMessage);
  const room = useSyncExternalStore(onMessageChange, roomUnderMessages, roomUnderMessages);
  const { top, bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardState((state) => state.height);
  if (!message) return null;
  return (
    <Portal key={message.id}>
      <Snackbar
        visible
        duration={message.ms}
        onDismiss={() => {
          if (currentMessage() === message) hideMessage();
        }}
        action={message.action ? { label: message.action } : undefined}
        wrapperStyle={[
          styles.wrapper,
          room === Infinity
            ? { top, bottom: 'auto', paddingBottom: 0 }
            : { bottom: room + Math.max(0, keyboard - bottom) },
        ]}
        style={styles.bar}
        onLayout={({ nativeEvent }) => messageMeasured(nativeEvent.layout.height + 2 * MARGIN)}
      >
        {message.text}
      </Snackbar>
    </Portal>
  );
}

/** The kit's own, around the bar. */
const MARGIN = 8;

const styles = StyleSheet.create({
  ground: { flex: 1 },
  wrapper: { alignSelf: 'center', maxWidth: 576 },
  bar: { borderRadius: 14 },
});
