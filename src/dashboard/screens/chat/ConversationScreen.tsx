import { type ReactNode, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { dispatchForStore } from '../../../server/loader/openStore';
import { AiChatService } from '../../../server/services/AiChatService';
import { sameAsTexts } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import type { AiChat } from '../../../state/records';
import {
  addChat,
  addMessageToActiveChat,
  setMessagesToActiveChat,
} from '../../../state/slices/aiChatSlice';
import { store, useAppSelector } from '../../../state/store';
import {
  column,
  DateUtil,
  EmptyState,
  pictures,
  Screen,
  showMessage,
  useAppNavigation,
  useHardwareBack,
} from '../../../ui';
import { ChatFrame } from '../../chat/ChatFrame';
import { ChatMessageBubble, WaitingBubble } from '../../chat/ChatMessageBubble';
import { inOrder } from '../../chat/inOrder';
import { shownMessages } from '../../chat/messages';
import { useAssistant } from '../../chat/useAssistant';

export function ConversationScreen() {
  const chat = useAppSelector((state) => state.aiChats.activeChat);
  return chat ? <Conversation chat={chat} /> : <NoChat />;
}

function NoChat() {
  const { goBack } = useAppNavigation();
  useHardwareBack(goBack);
  return (
    <Screen title="Chat" onBackPress={goBack}>
      <EmptyState
        icon="forum-outline"
        title="No chat selected"
        text="Please select a chat to continue"
        style={styles.fill}
      />
    </Screen>
  );
}

function Conversation({ chat }: { chat: AiChat }) {
  const storeId = useOpenStore()?.storeId;
  const user = useAppSelector((state) => state.auth.user);
  const [text, setText] = useState('');
  const { waiting, say } = useAssistant('Failed to process message', chat);
  const messages = shownMessages(chat);

  const send = () => {
    const content = text.trim();
    if (!content || storeId === undefined) return;
    void say(
      () => {
        store.dispatch(addMessageToActiveChat({ role: 'user', content }));
        setText('');
        return AiChatService.sendMessage(storeId, Number(chat.aiChatId), content);
      },
      (answered) => {
        // Opened again from the list, the chat would else lack what was said just now.
        dispatchForStore(storeId, addChat({ ...chat, ...answered, aiChatId: chat.aiChatId }));
        // Another chat may be open by now.
        if (!sameAsTexts(store.getState().aiChats.activeChat?.aiChatId, chat.aiChatId)) return;
        dispatchForStore(storeId, setMessagesToActiveChat(answered.messages ?? []));
      },
    );
  };

  return (
    <ChatFrame
      title={chat.chatTitle}
      actions={[
        {
          icon: 'information-outline',
          label: 'About this chat',
          onPress: () => showMessage(`Started on ${DateUtil.toHumanReadable(chat.createdAt)}`),
        },
      ]}
      placeholder="Type your message..."
      text={text}
      onChangeText={setText}
      onSend={send}
      waiting={waiting}
    >
      {messages.length === 0 && !waiting ? (
        <EmptyState
          picture={pictures.assistant}
          title={`Hi, ${user?.firstName ?? ''}`}
          text="Start a conversation with your AI assistant to get help with your store management"
          style={styles.fill}
        />
      ) : (
        <FollowingScroll>
          {inOrder(messages, (message) => (
            <ChatMessageBubble message={message} avatar={user?.avatar ?? ''} />
          ))}
          {waiting ? <WaitingBubble /> : null}
        </FollowingScroll>
      )}
    </ChatFrame>
  );
}

const SETTLING_MS = 80;

/** Stays at its end as what is said grows, or the room for it shrinks. */
function FollowingScroll({ children }: { children: ReactNode }) {
  const scroll = useRef<ScrollView>(null);
  const toEnd = () =>
    setTimeout(() => scroll.current?.scrollToEnd({ animated: true }), SETTLING_MS);
  return (
    <ScrollView
      ref={scroll}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.messages}
      onContentSizeChange={toEnd}
      // The keyboard takes half of the room.
      onLayout={toEnd}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  messages: { ...column, gap: 14, paddingVertical: 12 },
});
