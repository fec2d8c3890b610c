/*
 * Lists the open store's unanswered invitations, one card each. The list comes from the state
 * through a hook, while refreshing just starts a load; the screen changes when that load has
 * updated the state. The same loader is handed to the unread notice and to the empty state, so all
 * of them refer to the same list.
 */
import { FlatList, StyleSheet } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import {
  column,
  EmptyState,
  pictures,
  Screen,
  showMessage,
  UnreadNotice,
  useAppNavigation,
  useHardwareBack,
} from '../../ui';
import { StoreAssistantInvitationCard } from '../invitations/StoreAssistantInvitationCard';
import { useAwaitedInvitations } from '../invitations/useAwaitedInvitations';

/** The open store's invitations that nobody has answered yet. */
export function PendingStoreAssistantsScreen() {
  const navigation = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  const isOwner = useIsStoreOwner();
  const invitations = useAwaitedInvitations();
  const { loadPendingStoreAssistants } = useAppDataLoader();
  useHardwareBack(navigation.goBack);

  // Serves both the header button and the pull on the list. Without an open store it does nothing,
  // not even show the message.
  const refresh = () => {
    if (storeId === undefined) return;
    showMessage('Getting invitations...');
    // The list stays as it is where the load fails.
    loadPendingStoreAssistants(storeId).catch(() => {});
  };

  // The list's own spinner is kept off with refreshing={false}; the message tells that a load has
  // begun. Keys are turned into text because FlatList expects strings.
  return (
    <Screen
      title="Pending Invitations"
      onBackPress={navigation.goBack}
      actions={[{ icon: 'refresh', label: 'Refresh', onPress: refresh }]}
    >
      <UnreadNotice load={loadPendingStoreAssistants} />
      <FlatList
        data={invitations}
        keyExtractor={({ storePersonnelRequestId }) => String(storePersonnelRequestId)}
        renderItem={({ item }) => <StoreAssistantInvitationCard invitation={item} />}
        onRefresh={refresh}
        refreshing={false}
        contentContainerStyle={styles.list}
        ListEmptyComponent={
          <EmptyState
            filledBy={loadPendingStoreAssistants}
            picture={pictures.invite}
            title="No pending invitations"
            text={
              isOwner
                ? 'Invite a store assistant to get started'
                : 'The store owner sends invitations.'
            }
          />
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ list: { ...column, paddingTop: 8, paddingBottom: 32 } });
