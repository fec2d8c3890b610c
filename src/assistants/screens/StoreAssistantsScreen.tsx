/*
 * Lists the open store's assistants with search, and leads to their details, to the pending
 * invitations and, for the owner, to inviting someone. Assistants and invitations are two lists in
 * the state with a loader each, and a refresh asks for both. Each record gets a search text before
 * it goes to the shared list screen. The right to list assistants decides what that screen may
 * show and is also passed along with the reading of invitations.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { StoreAssistant } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  type FloatingButton,
  pictures,
  RecordListScreen,
  showMessage,
  useAppNavigation,
  useIsInDoubt,
  useReadNow,
  useStoreMenu,
} from '../../ui';
import { useAwaitedInvitations } from '../invitations/useAwaitedInvitations';
import { StoreAssistantCard } from '../list/StoreAssistantCard';
import { assistantSearchText } from '../names';

/**
 * The list screen searches one field by name, so the text to search is put on the record itself.
 */
type Row = StoreAssistant & { searchText: string };

export function StoreAssistantsScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStore()?.storeId;
  const assistants = useAppSelector((state) => state.storeAssistants.assistants);
  const pending = useAwaitedInvitations().length;
  const { loadStoreAssistants, loadPendingStoreAssistants } = useAppDataLoader();
  const mayList = canUserDo('storeAssistant.list');
  // Whoever accepts moves from one list to the other.
  useReadNow(loadPendingStoreAssistants, mayList);
  // Keeps the button from claiming "(0)" while the invitations are in doubt. With none known it
  // reads "Pending Invites" without a number; with 3 known it reads "Pending Invites (3)", in
  // doubt or not.
  const isUnread = useIsInDoubt(loadPendingStoreAssistants) && pending === 0;
  // Works on copies, so the records in the state stay as they are, and builds them anew only when
  // the list of assistants changes.
  const rows = useMemo(
    () =>
      assistants.map(
        (assistant): Row => ({
          ...assistant,
          searchText: assistantSearchText(assistant),
        }),
      ),
    [assistants],
  );
  // Kept the same between renders, so the list isn't given a new renderer each time. The details
  // screen receives the whole row as its starting record.
  const renderItem = useCallback(
    ({ item }: { item: Row }) => (
      <View style={styles.row}>
        <StoreAssistantCard
          assistant={item}
          onAction={() => navigation.navigate('StoreAssistantDetailsScreen', { item })}
        />
      </View>
    ),
    [navigation],
  );

  // The loads run side by side and each has its own catch, so one that fails doesn't stop the
  // other.
  const refresh = () => {
    if (storeId === undefined) return;
    showMessage('Getting assistants...');
    // The lists stay as they are where a load fails.
    loadStoreAssistants(storeId).catch(() => {});
    loadPendingStoreAssistants(storeId).catch(() => {});
  };
  const invite = () => navigation.navigate('InviteStoreAssistantScreen');
  const buttons: FloatingButton[] = [
    {
      icon: 'alarm',
      label: isUnread ? 'Pending Invites' : `Pending Invites (${pending})`,
      onPress: () => navigation.navigate('PendingStoreAssistantsScreen'),
    },
  ];
  // Inviting is for the owner; others get the pending button alone, and no button in the empty
  // list either.
  if (isOwner) buttons.push({ icon: 'plus', label: 'Invite', onPress: invite });

  return (
    <RecordListScreen
      title="Store Assistants"
      onMenuPress={openMenu}
      mayList={mayList}
      filledBy={loadStoreAssistants}
      onRefresh={refresh}
      records={rows}
      empty={{
        picture: pictures.invite,
        title: isOwner ? 'Invite a Store Assistant to Get Started' : 'No store assistants yet.',
        button: isOwner
          ? { label: 'Invite Store Assistant', icon: 'plus', onPress: invite }
          : undefined,
      }}
      list={{
        // Assistants have no date, and the period stays "All".
        createdAtField: 'searchText',
        searchableField: 'searchText',
        filteringEnabled: false,
        renderItem,
      }}
      buttons={buttons}
    />
  );
}

const styles = StyleSheet.create({ row: { marginHorizontal: 16 } });
