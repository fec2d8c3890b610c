/*
 * Shows one pending invitation of the open store and lets an owner cancel it after a question. The
 * button only opens the question; confirming it sends the cancellation through useSending, whose
 * busy state goes back into the question. On success the invitation is taken off the store's list,
 * which is what the list on the screen is built from.
 */
import { useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { AssistantInvitation } from '../../state/records';
import { removeStoreAssistantInvitation } from '../../state/slices/storeAssistantsSlice';
import { Badge, SoftActionButton, showMessage, useSending } from '../../ui';
import { ActionAlert } from '../ActionAlert';
import { shownName } from '../names';
import { PersonCard } from '../PersonCard';

/** An invitation of the open store that waits for its answer; the owner can call it back. */
export function StoreAssistantInvitationCard({ invitation }: { invitation: AssistantInvitation }) {
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStore()?.storeId;
  const { loadPendingStoreAssistants } = useAppDataLoader();
  const { busy, keepsUser, run } = useSending();
  const [asking, setAsking] = useState(false);
  // Serves the card, the question and the messages, so they name the person alike.
  const name = shownName(invitation);

  const cancel = () => {
    // Without an open store nothing is sent and the question stays as it is.
    if (storeId === undefined) return;
    void run(
      () => StoreService.cancelStoreAssistantInvite(storeId, Number(invitation.personnelId)),
      {
        // The question closes here on success; the refusal below only supplies a text. The removal
        // names the store that the request was sent for, not whichever is open when the answer
        // comes.
        done: () => {
          setAsking(false);
          showMessage(`Invitation cancellation sent to ${name}`);
          dispatchForStore(storeId, removeStoreAssistantInvitation(invitation));
        },
        refused: () => `Failed to send invitation cancellation to ${name}`,
        lost: { happened: 'The invitation has been cancelled', look: 'look at the list' },
        // Reads the pending invitations of that same store, where a cancelled one would be absent.
        lookAgain: () => loadPendingStoreAssistants(storeId),
        log: 'Error sending store assistant invitation cancellation',
      },
    );
  };

  return (
    <PersonCard
      avatar={invitation.avatar}
      name={name}
      detail={invitation.email ?? ''}
      tags={<Badge icon="information-outline" label={invitation.prospectiveRole} />}
    >
      {isOwner ? (
        <SoftActionButton
          variant="danger"
          icon="account-remove-outline"
          label="Cancel Invite"
          onPress={() => setAsking(true)}
        />
      ) : null}
      <ActionAlert
        visible={asking}
        message={`Are you sure you want to cancel the invitation for ${name}?`}
        sending={{ busy, keepsUser }}
        onConfirm={cancel}
        onCancel={() => setAsking(false)}
      />
    </PersonCard>
  );
}
