/*
 * Draws one message of a conversation, on the right with the user's picture or on the left with a
 * robot icon. Both the assistant's answers and the dots shown while waiting go through
 * AssistantBubble, so an answer appears in the same frame the dots had.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AiChatMessage } from '../../state/records';
import { IconTile, PersonPicture, useGlass } from '../../ui';
import { Markdown } from './Markdown';
import { MarkdownText } from './MarkdownText';
import { TypingDots } from './TypingDots';

interface ChatMessageBubbleProps {
  message: AiChatMessage;
  /** The address of the user's picture, or empty. */
  avatar: string;
}

export function ChatMessageBubble({ message, avatar }: ChatMessageBubbleProps) {
  const glass = useGlass();
  // Any role but 'user' is drawn as the assistant, so messages of other kinds must be filtered out
  // beforehand.
  if (message.role !== 'user') {
    return (
      <AssistantBubble>
        <Markdown text={message.content} />
      </AssistantBubble>
    );
  }
  // The user's words are passed as text and not as tokens, so typed asterisks or hashes stay as
  // they are.
  return (
    <View style={[styles.row, styles.own]}>
      <View style={[styles.bubble, styles.ownBubble, { backgroundColor: glass.primarySoftBg }]}>
        <MarkdownText text={message.content} />
      </View>
      <PersonPicture avatar={avatar} size={32} />
    </View>
  );
}

export const WaitingBubble = () => (
  <AssistantBubble>
    <TypingDots />
  </AssistantBubble>
);

function AssistantBubble({ children }: { children: ReactNode }) {
  const glass = useGlass();
  return (
    <View style={styles.row}>
      <IconTile icon="robot-happy-outline" size={32} radius={10} iconSize={18} />
      <View
        style={[
          styles.bubble,
          styles.assistantBubble,
          { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        ]}
      >
        {children}
      </View>
    </View>
  );
}

/**
 * The less rounded corner of each bubble is the lower one next to its picture or icon.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  own: { justifyContent: 'flex-end' },
  bubble: { borderRadius: 18, paddingHorizontal: 14, paddingVertical: 10 },
  ownBubble: { maxWidth: '78%', borderBottomRightRadius: 6 },
  assistantBubble: { maxWidth: '82%', borderWidth: 1, borderBottomLeftRadius: 6 },
});
