import { useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { Portal, Snackbar } from 'react-native-paper';
import { currentMessage, hideMessage, onMessageChange, roomUnderMessages } from './messages';

/** Stands once in the app. A new message opens above any dialog that is open by then. */
export function MessageBar() {
  const message = useSyncExternalStore(onMessageChange, currentMessage, currentMessage);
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
        wrapperStyle={[styles.wrapper, { bottom: roomUnderMessages() }]}
        style={styles.bar}
      >
        {message.text}
      </Snackbar>
    </Portal>
  );
}

const styles = StyleSheet.create({
  wrapper: { alignSelf: 'center', maxWidth: 576 },
  bar: { borderRadius: 14 },
});
