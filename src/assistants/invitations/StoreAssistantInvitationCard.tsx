import { useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { AssistantInvitation } from '../../state/records';
import { removeStoreAssistantInvitation } from '../../state/slices/storeAssistantsSlice';
import { Badge, doneWhen, SoftActionButton, showMessage, tellFailure, useWrite } from '../../ui';
import { ActionAlert } from '../ActionAlert';
import { shownName } from '../names';
import { PersonCard } from '../PersonCard';

/** An invitation of the open store that waits for its answer; the owner can call it back. */
export function StoreAssistantInvitationCard({ invitation }: { invitation: AssistantInvitation }) {
  const isOwner = useIsStoreOwner();
  const storeId = useOpenStore()?.storeId;
  const { loadPendingStoreAssistants } = useAppDataLoader();
  const { busy, run } = useWrite();
  const [asking, setAsking] = useState(false);
  const name = shownName(invitation);

  const cancel = () => {
    if (storeId === undefined) return;
    const drop = () => dispatchForStore(storeId, removeStoreAssistantInvitation(invitation));
    void run(
      () => StoreService.cancelStoreAssistantInvite(storeId, Number(invitation.personnelId)),
      {
        judge: doneWhen(({ success }) => success === true),
        done: () => {
          setAsking(false);
          showMessage(`Invitation cancellation sent to ${name}`);
          drop();
        },
        late: drop,
        ...tellFailure({
          refused: `Failed to send invitation cancellation to ${name}`,
          reason: (_answer, refused) => refused,
          unknown: 'Error sending invitation cancellation',
          log: 'Error sending store assistant invitation cancellation',
          lookAgain: () => loadPendingStoreAssistants(storeId),
        }),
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
        busy={busy}
        onConfirm={cancel}
        onCancel={() => setAsking(false)}
      />
    </PersonCard>
  );
}
