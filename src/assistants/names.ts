import { type RecordId, sameAsNumbers } from '../state/ids';
import type { Store, StoreAssistant } from '../state/records';

export const ASSISTANT_NAME_MAX_LENGTH = 100;

/** A person with the name of their account and, in a store, the name they go by there. */
interface Person {
  firstName?: string | null;
  lastName?: string | null;
  displayName?: string | null;
}

export const ownName = (person: Person | null): string =>
  `${person?.firstName ?? ''} ${person?.lastName ?? ''}`.replace(/\s+/g, ' ').trim();

export const shownName = (person: Person): string => person.displayName || ownName(person);

/** The name to send with an invitation; none when the person keeps their own. */
export function inviteName(typed: string | null | undefined, person: Person): string | undefined {
  const name = typed?.trim();
  return name && name !== ownName(person) ? name : undefined;
}

type NameChange = { changed: false } | { changed: true; name: string | null };

/** What a typed name changes; an empty one gives the assistant their own name back. */
export function nameToSave(
  assistant: Person & Pick<StoreAssistant, 'personnelName'>,
  typed: string,
): NameChange {
  const name = typed.trim();
  if (name)
    return name === shownName(assistant).trim() ? { changed: false } : { changed: true, name };
  const hasOtherName =
    assistant.personnelName === undefined
      ? shownName(assistant) !== ownName(assistant)
      : Boolean(assistant.personnelName?.trim());
  return hasOtherName ? { changed: true, name: null } : { changed: false };
}

/** The seller's name on a sale: the user's name in that store, else the user's own. */
export function saleMadeByName(
  storeId: RecordId,
  user: Person | null,
  assistedStores: readonly (Pick<Store, 'storeId'> & Person)[] = [],
): string {
  const assisted = assistedStores.find((store) => sameAsNumbers(store.storeId, storeId));
  return assisted?.displayName?.trim() || ownName(user);
}

export function assistantSearchText(assistant: StoreAssistant): string {
  const shown = shownName(assistant);
  const own = ownName(assistant);
  return [shown, own === shown ? '' : own, assistant.email, assistant.role]
    .filter(Boolean)
    .join(' ');
}
