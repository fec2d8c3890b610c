/*
 * Lays out a chat screen: a header, the caller's messages in the space that is left, and a bar to
 * write in at the bottom. It keeps no state of its own. The typed text belongs to the caller, who
 * gets each change through onChangeText and has to empty the text after sending. The header arrow
 * and the hardware back button both go back the same way.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardAvoidingView } from '../../platform/keyboard';
import {
  column,
  fonts,
  IconButton,
  Screen,
  useAppNavigation,
  useGlass,
  useHardwareBack,
} from '../../ui';
import { useRoomUnderMessages } from '../../ui/feedback/useRoomUnderMessages';
import type { HeaderAction } from '../../ui/surfaces/GlassHeader';

/**
 * The two flags block different things: waiting turns off the send button while the field stays
 * open for the next message, and locked turns off the field but not the button.
 */
interface ChatFrameProps {
  title: string;
  actions?: HeaderAction[];
  placeholder: string;
  text: string;
  onChangeText: (text: string) => void;
  onSend: () => void;
  /** The assistant is thinking. */
  waiting: boolean;
  /** Nothing can be typed meanwhile. */
  locked?: boolean;
  children: ReactNode;
}

/**
 * A fixed figure that tells the message area how much room the bar needs. It does not follow the
 * styles below, so change it along with them.
 */
const BAR_HEIGHT = 72;

/** A screen to talk on: what is said above, and the line to write in always over the keyboard. */
export function ChatFrame(props: ChatFrameProps) {
  // The button is also off for text of spaces alone, but the text itself is not trimmed here.
  // Since onSend takes no arguments, the caller sends its own copy.
  const { title, actions, placeholder, text, onChangeText, onSend, waiting, locked } = props;
  const { goBack } = useAppNavigation();
  const glass = useGlass();
  const { bottom } = useSafeAreaInsets();
  useHardwareBack(goBack);
  useRoomUnderMessages(BAR_HEIGHT);
  return (
    <Screen title={title} onBackPress={goBack} actions={actions}>
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <View style={styles.fill}>{props.children}</View>
        <View
          style={[
            styles.bar,
            { backgroundColor: glass.fabBg, borderTopColor: glass.surfaceBorder },
            { paddingBottom: bottom + 10 },
          ]}
        >
          <View style={[column, styles.line]}>
            <TextInput
              mode="outlined"
              multiline
              placeholder={placeholder}
              accessibilityLabel={placeholder}
              value={text}
              onChangeText={onChangeText}
              disabled={locked}
              outlineStyle={styles.outline}
              contentStyle={styles.text}
              style={styles.input}
            />
            <IconButton
              mode="contained"
              icon={waiting ? 'progress-clock' : 'send'}
              accessibilityLabel="Send"
              size={24}
              disabled={waiting || text.trim() === ''}
              onPress={onSend}
              style={styles.send}
            />
          </View>
        </View>
      </KeyboardAvoidingView>
    </Screen>
  );
}

/**
 * The field grows with its lines up to a height of 110. Aligning the line to its end keeps the
 * send button at the bottom while that happens.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { borderTopWidth: 1, paddingTop: 8 },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  input: { flex: 1, maxHeight: 110 },
  outline: { borderRadius: 18 },
  text: { fontFamily: fonts.regular, fontSize: 15 },
  send: { width: 48, height: 48, margin: 0, borderRadius: 24 },
});
