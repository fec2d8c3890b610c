/*
 * Takes the person picked in the search, lets the user settle a name, an exclusive switch and a
 * set of features, and sends these as an invitation to the open store. The exported screen just
 * checks that a person came with the route and hands them to Invitation, where the form lives.
 * Name and switch are kept in one draft and the ticks in another, and both are ended together, on
 * Cancel or once the invitation is accepted by the server. After that the new invitation goes into
 * the state and the user is taken to the pending list.
 */
import { StyleSheet } from 'react-native';
import { Dialog } from 'react-native-paper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { AssistantCandidate } from '../../server/services/payloads';
import { StoreService } from '../../server/services/StoreService';
import { useOpenStore } from '../../state/openStore';
import { endDraft } from '../../state/slices/draftsSlice';
import { addAssistantInvitation } from '../../state/slices/storeAssistantsSlice';
import { store } from '../../state/store';
import {
  DialogBody,
  EmptyState,
  endingDraft,
  FormScreen,
  KeyboardAwareDialog,
  Muted,
  SoftActionButton,
  Spinner,
  SurfaceCard,
  SwitchRow,
  showMessage,
  TextField,
  useAppNavigation,
  useForm,
  useHardwareBack,
  useRouteParams,
  useSending,
} from '../../ui';
import { EXCLUSIVE_SWITCH_HELP, EXCLUSIVE_SWITCH_LABEL } from '../exclusiveAccess';
import { ASSISTANT_NAME_MAX_LENGTH, inviteName, ownName } from '../names';
import { PersonCard } from '../PersonCard';
import { RightsFields } from '../rights/RightsFields';
import { useAssistantRights } from '../rights/useAssistantRights';

/** The pause in which the user can read that the invitation has gone out. */
const LEAVE_AFTER_MS = 2000;

/** Settles how the found person will work in the store, and invites them. */
export function CompleteStoreAssistantInviteScreen() {
  const navigation = useAppNavigation();
  useHardwareBack(navigation.goBack);
  // The route may be opened without params or without a user; the screen then offers a way back
  // instead of a form.
  const user = useRouteParams('CompleteStoreAssistantInviteScreen')?.user;
  if (user) return <Invitation user={user} />;
  return (
    <FormScreen title="Complete Invitation" onBackPress={navigation.goBack}>
      <EmptyState
        icon="account-off-outline"
        text="No user selected"
        button={{ label: 'Go Back', onPress: navigation.goBack }}
      />
    </FormScreen>
  );
}

/**
 * A component of its own, so that its hooks can rely on user.id: hooks can't stand behind the
 * check for a missing user.
 */
function Invitation({ user }: { user: AssistantCandidate }) {
  const navigation = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  const { loadPendingStoreAssistants } = useAppDataLoader();
  // Draft names carry the person's id, so what was filled in for one person doesn't turn up for
  // another. For the id 42 they are "invite:42" and "invite-rights:42".
  const drafts = { person: `invite:${user.id}`, rights: `invite-rights:${user.id}` };
  const draftNames = Object.values(drafts);
  // There is no assistant record yet to take rights from, hence null; the second argument names
  // the draft that holds the ticks.
  const rights = useAssistantRights(null, drafts.rights);
  const form = useForm({ name: ownName(user), exclusive: false }, [], {
    draft: { name: drafts.person },
  });
  // The key names both store and person, so inviting the same person to another store counts as a
  // different sending.
  const sending = useSending({
    things: [`invite:${storeId}:${user.id}`],
    stay: 'Sending the invitation, please wait.',
  });

  // Cancel drops both drafts before leaving. The back arrow and the hardware button just go back
  // and leave the drafts in place.
  const giveUp = () => {
    for (const name of draftNames) store.dispatch(endDraft(name));
    navigation.goBack();
  };

  // Takes this form and the search below it off the stack first, so going back from the pending
  // list doesn't land on an invitation that has already been sent.
  const showPending = () => {
    navigation.pop(2);
    navigation.navigate('PendingStoreAssistantsScreen');
  };

  // Keeps the values of this press in sent and chosen, since the form can differ from them by the
  // time the answer comes.
  const send = () => {
    const { ticks, roleKey, chosen } = rights;
    const sent = form.values;
    if (ticks.length === 0) {
      showMessage('Please select at least one feature for the assistant');
      return;
    }
    if (storeId === undefined) return;
    // Prepared before the request but called in done alone, so a refused or lost invitation leaves
    // the drafts for another try.
    const endings = draftNames.map(endingDraft);
    void sending.run(
      () =>
        StoreService.sendStoreAssistantInvite(
          storeId,
          user.id,
          ticks,
          roleKey,
          inviteName(sent.name, user),
          sent.exclusive,
        ),
      {
        // The invitation is added under the store it was sent for, and skipped where the answer
        // holds none. The drafts end before the screen is left.
        done: ({ data }) => {
          showMessage(`Invite sent to ${ownName(user)}`);
          const invitation = data?.storePersonnelRequest;
          if (invitation) dispatchForStore(storeId, addAssistantInvitation(invitation));
          for (const endSent of endings) endSent();
          return sending.leave(showPending, LEAVE_AFTER_MS);
        },
        // True while both the form and the ticks still match what was sent; a change in either one
        // makes it false.
        showsSent: () => form.shows(sent) && rights.shows(chosen),
        refused: 'Failed to send invite',
        lost: {
          happened: `The invite to ${ownName(user)} has been sent`,
          look: 'look at the pending invites',
        },
        // Reads the pending invitations anew, the list in which an invitation whose answer got
        // lost would show up.
        lookAgain: () => loadPendingStoreAssistants(storeId),
        log: 'Error sending store assistant invite',
      },
    );
  };

  return (
    <FormScreen title="Select Features" onBackPress={navigation.goBack} sending={sending}>
      <PersonCard avatar={user.avatar} name={ownName(user)} detail={user.email} />
      <TextField
        label="Name for this assistant"
        help="Shown on their sales, shifts and receipts in this store. Change it when several people share one login. Leave it empty to use their own name."
        maxLength={ASSISTANT_NAME_MAX_LENGTH}
        autoCapitalize="words"
        {...form.field('name')}
      />
      <SurfaceCard>
        <SwitchRow
          title={EXCLUSIVE_SWITCH_LABEL}
          subtitle={EXCLUSIVE_SWITCH_HELP}
          value={form.values.exclusive}
          onValueChange={(exclusive) => form.change({ exclusive })}
        />
      </SurfaceCard>
      <RightsFields
        rights={rights}
        heading="Select features to grant access"
        note="Choose which features this assistant will have access to. You can pick individual features or whole categories."
      />
      <SoftActionButton
        size="lg"
        icon="send"
        label="Send Invitation"
        busy={sending.busy}
        disabled={rights.ticks.length === 0}
        onPress={send}
        style={styles.send}
      />
      <SoftActionButton size="lg" variant="ghost" icon="close" label="Cancel" onPress={giveUp} />
      <KeyboardAwareDialog visible={sending.keepsUser} dismissable={false}>
        <Dialog.Title>Sending Invitation</Dialog.Title>
        <DialogBody contentContainerStyle={styles.sending}>
          <Spinner />
          <Muted>Please wait while we send the invitation...</Muted>
        </DialogBody>
      </KeyboardAwareDialog>
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  send: { marginTop: 8, marginBottom: 10 },
  sending: { alignItems: 'center', gap: 16 },
});
