import { StyleSheet, View } from 'react-native';
import { useAppDataLoader } from '../../../server/loader/useAppDataLoader';
import type { AiChat } from '../../../state/records';
import { bringBackDeletedChats } from '../../../state/slices/aiChatSlice';
import { store, useAppSelector } from '../../../state/store';
import {
  Badge,
  countLabel,
  Muted,
  pictures,
  RecordListScreen,
  useAppNavigation,
  useStoreMenu,
} from '../../../ui';
import { ChatCard } from '../../chat/ChatCard';
import { useAnnouncedLoad } from '../../useAnnouncedLoad';

const renderItem = ({ item }: { item: AiChat }) => <ChatCard chat={item} />;

/** What the user and the assistant have talked about. */
export function ChatsScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const chats = useAppSelector((state) => state.aiChats.chats);
  const firstName = useAppSelector((state) => state.auth.user?.firstName ?? '');
  const { loadChats } = useAppDataLoader();
  const load = useAnnouncedLoad(loadChats, 'Getting Chats...');
  const refresh = () => {
    store.dispatch(bringBackDeletedChats());
    load();
  };
  const handleNewChat = () => navigation.navigate('NewChatScreen');

  return (
    <RecordListScreen
      title="AI Assistant"
      onMenuPress={openMenu}
      mayList
      filledBy={loadChats}
      onRefresh={refresh}
      records={chats}
      empty={{
        picture: pictures.assistant,
        title: `Welcome, ${firstName}`,
        text: 'Start a conversation with your AI assistant to get help with your store management',
        button: { label: 'Start New Chat', icon: 'plus', onPress: handleNewChat },
      }}
      toolbar={
        <View style={styles.count}>
          <Badge
            icon="forum-outline"
            label={countLabel(chats.length, 'conversation', 'conversations')}
          />
          <Muted style={styles.hint}>Long-press to delete</Muted>
        </View>
      }
      list={{ searchableField: 'chatTitle', createdAtField: 'createdAt', renderItem }}
      buttons={
        chats.length > 0 ? [{ icon: 'plus', label: 'New Chat', onPress: handleNewChat }] : []
      }
    />
  );
}

const styles = StyleSheet.create({
  count: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: 16,
    marginBottom: 10,
  },
  hint: { fontSize: 12.5 },
});
