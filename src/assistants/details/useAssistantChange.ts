/*
 * Sends one kind of change about an assistant and copies only that kind's fields from the answer
 * into the open store's list. The caller passes the request and most outcomes to change, which
 * adds the judging and the reading again. An accepted answer with a record updates the store; one
 * without makes the list be read again.
 */
import type { ApiEnvelope } from '../../server/envelope';
import { readAgain } from '../../server/loader/keeper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import type { StoreAssistant } from '../../state/records';
import { updateAssistant } from '../../state/slices/storeAssistantsSlice';
import { judgeSent, type Outcomes, useSending } from '../../ui';

/** The fields that each change is about. An answer brings the others too, perhaps from before another change. */
const CHANGED = {
  name: ['personnelName', 'displayName'],
  rights: ['role', 'roleKey', 'assignedFeatures'],
  exclusive: ['personnelExclusive'],
} as const satisfies Record<string, readonly (keyof StoreAssistant)[]>;

type Answer = ApiEnvelope<{ assistant: StoreAssistant }>;

/** Changes one thing about an assistant of the open store, whatever else about them is on its way. */
export function useAssistantChange(what: keyof typeof CHANGED, assistant: StoreAssistant) {
  const storeId = useOpenStore()?.storeId;
  const { loadStoreAssistants } = useAppDataLoader();
  // The kind is part of the key, so a change of name and one of rights for the same assistant
  // count as different things.
  const sending = useSending({ things: [`assistant-${what}:${storeId}:${assistant.personnelId}`] });

  const change = (
    send: (storeId: RecordId, personnelId: number) => Promise<Answer>,
    { done, ...outcomes }: Omit<Outcomes<Answer>, 'judge' | 'lookAgain'>,
  ) => {
    if (storeId === undefined) return;
    void sending.run(() => send(storeId, Number(assistant.personnelId)), {
      ...outcomes,
      // Only an "exclusive" answer may do without the assistant's record.
      judge: (answer) => judgeSent(answer, what === 'exclusive' || Boolean(answer.data?.assistant)),
      done: (answer) => {
        const changed = answer.data?.assistant;
        if (changed) {
          // For "name" these are personnelName and displayName; a role in the same answer is left
          // out.
          const fields = CHANGED[what].map((field) => [field, changed[field]]);
          const { storePersonnelId } = changed;
          dispatchForStore(
            storeId,
            updateAssistant({ storePersonnelId, ...Object.fromEntries(fields) }),
          );
        } else readAgain(storeId, loadStoreAssistants);
        return done(answer);
      },
      lookAgain: () => loadStoreAssistants(storeId),
    });
  };
  return { ...sending, change };
}
