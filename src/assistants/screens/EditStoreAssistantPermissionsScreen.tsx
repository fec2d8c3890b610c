import { StyleSheet } from 'react-native';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { useOpenStore } from '../../state/openStore';
import { updateAssistant } from '../../state/slices/storeAssistantsSlice';
import {
  FormScreen,
  InfoBanner,
  judgeSent,
  SoftActionButton,
  showMessage,
  useAppNavigation,
  useHardwareBack,
  useNetworkStatus,
  useRouteParams,
  useSending,
} from '../../ui';
import { useShownAssistant } from '../details/useShownAssistant';
import { shownName } from '../names';
import { PersonCard } from '../PersonCard';
import { RightsFields } from '../rights/RightsFields';
import { useAssistantRights } from '../rights/useAssistantRights';

/** The pause in which the user can read that the permissions have changed. */
const LEAVE_AFTER_MS = 1200;

/** Changes what an assistant may do in the open store. */
export function EditStoreAssistantPermissionsScreen() {
  const navigation = useAppNavigation();
  useHardwareBack(navigation.goBack);
  const assistant = useShownAssistant(
    useRouteParams('EditStoreAssistantPermissionsScreen').assistant,
  );
  const storeId = useOpenStore()?.storeId;
  const { isOffline } = useNetworkStatus();
  const rights = useAssistantRights(assistant);
  const { loadStoreAssistants } = useAppDataLoader();
  const { busy, keepsUser, run, leave } = useSending({
    things: [`assistant-rights:${storeId}:${assistant.personnelId}`],
  });

  const save = () => {
    if (storeId === undefined) return;
    const { ticks, roleKey } = rights;
    if (ticks.length === 0) {
      showMessage('Tick at least one feature for the assistant.');
      return;
    }
    void run(
      () =>
        StoreService.updateStoreAssistantPermissions(
          storeId,
          Number(assistant.personnelId),
          ticks,
          roleKey,
        ),
      {
        judge: (answer) => judgeSent(answer, Boolean(answer.data?.assistant)),
        done: ({ data }) => {
          if (data) dispatchForStore(storeId, updateAssistant(data.assistant));
          showMessage(`Permissions updated. ${shownName(assistant)} gets an email about it.`);
          return leave(navigation.goBack, LEAVE_AFTER_MS);
        },
        refused: 'Could not update the permissions. Please try again.',
        lost: {
          happened: 'The permissions have been updated',
          look: `look at ${shownName(assistant)}'s features`,
        },
        lookAgain: () => loadStoreAssistants(storeId),
        log: 'Could not update the permissions',
      },
    );
  };

  return (
    <FormScreen title="Edit Permissions" onBackPress={navigation.goBack}>
      {isOffline ? (
        <InfoBanner icon="wifi-off">You're offline. Connect to change permissions.</InfoBanner>
      ) : null}
      <PersonCard
        avatar={assistant.avatar}
        name={shownName(assistant)}
        detail={`${assistant.role} • ${assistant.email ?? ''}`}
      />
      <RightsFields
        rights={rights}
        heading="What this assistant can do"
        note="Unticked features are taken away when you save."
        disabled={busy}
      />
      <SoftActionButton
        size="lg"
        icon="content-save-outline"
        label="Save Permissions"
        busy={busy}
        disabled={isOffline || rights.ticks.length === 0}
        onPress={save}
        style={styles.save}
      />
      <SoftActionButton
        size="lg"
        variant="ghost"
        icon="close"
        label="Cancel"
        disabled={keepsUser}
        onPress={navigation.goBack}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  save: { marginTop: 8, marginBottom: 10 },
});
