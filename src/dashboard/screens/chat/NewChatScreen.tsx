import { useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { dispatchForStore } from '../../../server/loader/openStore';
import { AiChatService } from '../../../server/services/AiChatService';
import { useAppAccessControl } from '../../../state/accessRights';
import { useOpenStore } from '../../../state/openStore';
import { addChat, setActiveChat } from '../../../state/slices/aiChatSlice';
import { useAppSelector } from '../../../state/store';
import {
  Caps,
  column,
  Icon,
  type IconName,
  IconTile,
  Muted,
  NoAccess,
  pictures,
  Screen,
  SettingsRow,
  Spinner,
  Strong,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useGlass,
} from '../../../ui';
import { ChatFrame } from '../../chat/ChatFrame';
import { QUICK_STARTERS } from '../../chat/quickStarters';
import { useAssistant } from '../../chat/useAssistant';

export function NewChatScreen() {
  const navigation = useAppNavigation();
  if (useAppAccessControl().canUserDo('aiAssistant.chat')) return <NewChat />;
  return (
    <Screen title="New Chat" onBackPress={navigation.goBack}>
      <NoAccess />
    </Screen>
  );
}

function NewChat() {
  const navigation = useAppNavigation();
  const openStore = useOpenStore();
  const firstName = useAppSelector((state) => state.auth.user?.firstName ?? '');
  const [text, setText] = useState('');
  const { waiting, say } = useAssistant('Failed to create chat');

  const start = (typed: string) => {
    const storeId = openStore?.storeId;
    const message = typed.trim();
    if (!message || storeId === undefined) return;
    if (waiting) return showMessage('Please wait, a chat is being created...');
    void say(
      () => AiChatService.createNewChat(storeId, message),
      (chat) => {
        dispatchForStore(storeId, addChat(chat));
        // Someone who has left may be reading another chat by now.
        if (!navigation.isFocused()) return;
        dispatchForStore(storeId, setActiveChat(chat));
        navigation.replace('ConversationScreen');
      },
    );
  };

  return (
    <ChatFrame
      title="New Chat"
      placeholder="Ask me anything about business..."
      text={text}
      onChangeText={setText}
      onSend={() => start(text)}
      waiting={waiting}
      locked={waiting}
    >
      <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
        <IconTile size={96} radius={28}>
          <Image source={pictures.assistant} style={styles.picture} resizeMode="contain" alt="" />
        </IconTile>
        <Strong style={styles.greeting}>{`Hi, ${firstName}!`}</Strong>
        <Muted style={styles.centred}>
          {`I'm your AI assistant for ${openStore?.storeName ?? ''}. How can I help you today?`}
        </Muted>
        {waiting ? <Creating /> : <Starters onPick={start} />}
      </ScrollView>
    </ChatFrame>
  );
}

const Creating = () => (
  <SurfaceCard style={styles.creating}>
    <Spinner />
    <Muted>Creating your chat...</Muted>
  </SurfaceCard>
);

const Starters = ({ onPick }: { onPick: (text: string) => void }) => (
  <View style={styles.starters}>
    <Caps style={styles.title}>Quick Start</Caps>
    {QUICK_STARTERS.map((group) => (
      <SurfaceCard key={group.title}>
        <Group icon={group.icon} title={group.title} />
        {group.starters.map(({ icon, text }) => (
          <SettingsRow key={text} icon={icon} title={text} onPress={() => onPick(text)} divider />
        ))}
      </SurfaceCard>
    ))}
  </View>
);

function Group({ icon, title }: { icon: IconName; title: string }) {
  const glass = useGlass();
  return (
    <View style={styles.group}>
      <Icon name={icon} size={18} color={glass.primarySoftFg} />
      <Strong>{title}</Strong>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { ...column, alignItems: 'center', gap: 6, paddingTop: 16, paddingBottom: 24 },
  picture: { width: 76, height: 76 },
  greeting: { fontSize: 22, lineHeight: 30, marginTop: 8 },
  centred: { textAlign: 'center' },
  creating: { alignSelf: 'stretch', alignItems: 'center', gap: 12, padding: 32, marginTop: 16 },
  starters: { alignSelf: 'stretch', marginTop: 16 },
  title: { marginBottom: 8, marginLeft: 4 },
  group: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8 },
});
