/*
 * Changes which features an assistant has, sending the whole set of ticks with its role key. The
 * assistant from the route is a starting point: one hook supplies the record to show, another
 * loads the list again and tells whether that record is outdated. Saving first waits for the
 * newest record, works out the rights against it and then sends them. On success the screen says
 * so and goes back after a short pause.
 */
import { StyleSheet } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { useOpenStore } from '../../state/openStore';
import {
  FormScreen,
  InfoBanner,
  Shut,
  SoftActionButton,
  showMessage,
  useAppNavigation,
  useHardwareBack,
  useNetworkStatus,
  useNewestRecord,
  useRouteParams,
} from '../../ui';
import { useAssistantChange } from '../details/useAssistantChange';
import { findAssistant, useShownAssistant } from '../details/useShownAssistant';
import { shownName } from '../names';
import { PersonCard } from '../PersonCard';
import { RightsFields } from '../rights/RightsFields';
import { useAssistantRights } from '../rights/useAssistantRights';

/** The pause in which the user can read that the permissions have changed. */
const LEAVE_AFTER_MS = 1200;

export function EditStoreAssistantPermissionsScreen() {
  const navigation = useAppNavigation();
  useHardwareBack(navigation.goBack);
  // The route must carry an assistant; this screen has no empty state for a missing one.
  const opened = useRouteParams('EditStoreAssistantPermissionsScreen').assistant;
  const assistant = useShownAssistant(opened);
  const { isOffline } = useNetworkStatus();
  const rights = useAssistantRights(assistant);
  const sending = useAssistantChange('rights', assistant);
  // Looks up the opened assistant in the freshly loaded list. An earlier change that is still
  // under way counts as holding the record, and the same flag shuts the fields below.
  const { isOutdated, notice, filled } = useNewestRecord({
    load: useAppDataLoader().loadStoreAssistants,
    storeId: useOpenStore()?.storeId,
    find: findAssistant(opened),
    isHeld: sending.heldByEarlier,
  });

  // The choice is kept as it was at the press, so that showsSent can compare it with what the
  // fields show later.
  const save = () => {
    const { chosen } = rights;
    if (rights.ticks.length === 0) {
      showMessage('Tick at least one feature for the assistant.');
      return;
    }
    // Read once here, so the messages that come after the answer use the name shown at the press.
    const name = shownName(assistant);
    // The callback receives the leading arguments of the service call from change and passes them
    // on untouched; it adds just the ticks and the role key.
    sending.change(
      async (...who) => {
        // Waits for the newest record before the ticks are worked out. Where filled gives none,
        // the record on the screen is used instead.
        const { ticks, roleKey } = rights.rightsOf((await filled()) ?? assistant);
        return StoreService.updateStoreAssistantPermissions(...who, ticks, roleKey);
      },
      {
        done: () => {
          showMessage(`Permissions updated. ${name} gets an email about it.`);
          return sending.leave(navigation.goBack, LEAVE_AFTER_MS);
        },
        showsSent: () => rights.shows(chosen),
        refused: 'Could not update the permissions. Please try again.',
        lost: {
          happened: 'The permissions have been updated',
          look: `look at ${name}'s features`,
        },
        log: 'Could not update the permissions',
      },
    );
  };

  // Saving is barred while offline, while the record is outdated, and with no ticks. The ticks
  // themselves stay open when offline; only an earlier change shuts them.
  return (
    <FormScreen title="Edit Permissions" onBackPress={navigation.goBack} sending={sending}>
      {isOffline ? (
        <InfoBanner icon="wifi-off">You're offline. Connect to change permissions.</InfoBanner>
      ) : null}
      <PersonCard
        avatar={assistant.avatar}
        name={shownName(assistant)}
        detail={`${assistant.role} • ${assistant.email ?? ''}`}
      />
      {/* Ticks over rights that are about to change would take the change back. */}
      <Shut when={sending.heldByEarlier}>
        <RightsFields
          rights={rights}
          heading="What this assistant can do"
          note="Unticked features are taken away when you save."
        />
      </Shut>
      {notice}
      <SoftActionButton
        size="lg"
        icon="content-save-outline"
        label="Save Permissions"
        busy={sending.busy}
        disabled={isOffline || isOutdated || rights.ticks.length === 0}
        onPress={save}
        style={styles.save}
      />
      <SoftActionButton
        size="lg"
        variant="ghost"
        icon="close"
        label="Cancel"
        onPress={navigation.goBack}
      />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  save: { marginTop: 8, marginBottom: 10 },
});
