/*
 * Draws one chat with its title, age, last message and number of messages, and handles opening and
 * deleting it. A tap passes the chat on through the store and then navigates. A long press only
 * opens the dialog, and nothing is deleted until that is confirmed. The row is memoized on its
 * chat object, and the age is worked out while drawing, so it does not tick on by itself.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AiChat } from '../../state/records';
import { deleteChat, setActiveChat } from '../../state/slices/aiChatSlice';
import { store } from '../../state/store';
import {
  Badge,
  ConfirmDialog,
  IconTile,
  Muted,
  PressableCard,
  Strong,
  showMessage,
  useAppNavigation,
} from '../../ui';
import { ageText, messageCountText, shownMessages } from './messages';

/** A conversation as a row of the list. A long press offers to take it off. */
export const ChatCard = memo(function ChatCard({ chat }: { chat: AiChat }) {
  const navigation = useAppNavigation();
  const [asking, setAsking] = useState(false);
  // The preview and the count both come from this filtered list, so they agree and leave out
  // entries that are neither from the user nor from the assistant.
  const messages = shownMessages(chat);

  // The route gets no parameters here, so the chosen chat has to be in the store before the screen
  // opens.
  const handleChatPress = () => {
    store.dispatch(setActiveChat(chat));
    navigation.navigate('ConversationScreen');
  };
  // The title is read from the chat this row was drawn with, so the message still works after the
  // store has let go of it.
  const handleDeleteChat = () => {
    setAsking(false);
    store.dispatch(deleteChat(chat.aiChatId));
    showMessage(`Deleted: ${chat.chatTitle}`);
  };
  return (
    <>
      <PressableCard
        hint="A long press deletes the chat"
        onPress={handleChatPress}
        onLongPress={() => setAsking(true)}
        style={styles.card}
      >
        <IconTile icon="message-text-outline" size={42} iconSize={22} />
        <View style={styles.texts}>
          <View style={styles.ends}>
            <Strong numberOfLines={1} style={styles.title}>
              {chat.chatTitle}
            </Strong>
            <Muted style={styles.small}>{ageText(chat.updatedAt)}</Muted>
          </View>
          <LastMessage message={messages.at(-1)} />
          <Badge icon="forum-outline" variant="muted" label={messageCountText(messages.length)} />
        </View>
      </PressableCard>
      <ConfirmDialog
        visible={asking}
        title="Delete Chat"
        message="Are you sure you want to delete this chat? This action cannot be undone."
        confirmLabel="Delete"
        destructive
        onCancel={() => setAsking(false)}
        onConfirm={handleDeleteChat}
      />
    </>
  );
});

function LastMessage({ message }: { message?: { role: string; content: string } }) {
  if (!message) return <Muted style={styles.none}>No messages yet</Muted>;
  // Line breaks and runs of spaces become one space, so a message of short paragraphs still fills
  // the two lines: "Hi\n\nthere" reads "Hi there".
  return (
    <Muted numberOfLines={2} style={styles.message}>
      <Strong style={styles.message}>{message.role === 'user' ? 'You: ' : 'Assistant: '}</Strong>
      {message.content.replace(/\s+/g, ' ')}
    </Muted>
  );
}

/**
 * The flex on texts and title gives them what the icon and the age leave over, so a long title is
 * cut short and does not push the age off the row.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    marginHorizontal: 16,
    marginBottom: 10,
  },
  texts: { flex: 1, minWidth: 0, gap: 5 },
  ends: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  small: { fontSize: 12 },
  message: { fontSize: 13, lineHeight: 18 },
  none: { fontSize: 13, fontStyle: 'italic' },
});
