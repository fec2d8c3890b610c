import { useMemo } from 'react';
import { sameAsTexts } from '../../state/ids';
import type { AssistantInvitation } from '../../state/records';
import { useAppSelector } from '../../state/store';

/** The open store's invitations without those of people who work there by now: their list may have been read later. */
export function useAwaitedInvitations(): AssistantInvitation[] {
  const { assistants, assistantInvitations } = useAppSelector((state) => state.storeAssistants);
  return useMemo(
    () =>
      assistantInvitations.filter(
        (invited) =>
          !assistants.some(({ personnelId }) => sameAsTexts(personnelId, invited.personnelId)),
      ),
    [assistants, assistantInvitations],
  );
}
