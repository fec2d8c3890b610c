import { randomUuid } from '../platform/random';
import type { RecordId } from '../state/ids';

/** How a send ended. Unknown: no answer, or one that doesn't tell whether the write was recorded. */
export type OnceOnlyOutcome = 'done' | 'refused' | 'unknown';

interface SentId {
  id: string;
  /** An earlier send may have been recorded, so no later refusal settles this id. */
  lostAnswer: boolean;
}

/**
 * The client-made ids of one kind of write whose outcome is still open, one for each store and record.
 * The service records an id once, so a write sent again under its old id can't be recorded twice.
 * They are kept while the app runs, also over a sign-out.
 */
export function onceOnlyIds({
  refusalSettles,
}: {
  /** Whether a refusal ends the id. Otherwise only a success does. */
  refusalSettles: boolean;
}) {
  const open = new Map<string, SentId>();
  const keyOf = (storeId: RecordId, recordId: RecordId) => `${storeId}:${recordId}`;

  return {
    /** For a form that opens: the id whose outcome is open (`kept`), else a new one. */
    opening(storeId: RecordId, recordId: RecordId): { id: string; kept: boolean } {
      const held = open.get(keyOf(storeId, recordId));
      return held ? { id: held.id, kept: true } : { id: randomUuid(), kept: false };
    },

    isOpen: (storeId: RecordId, recordId: RecordId): boolean => open.has(keyOf(storeId, recordId)),

    /** Called before the request leaves. */
    sent(storeId: RecordId, recordId: RecordId, id: string): void {
      const key = keyOf(storeId, recordId);
      const held = open.get(key);
      open.set(key, { id, lostAnswer: held?.id === id && held.lostAnswer });
    },

    answered(storeId: RecordId, recordId: RecordId, outcome: OnceOnlyOutcome): void {
      const key = keyOf(storeId, recordId);
      const held = open.get(key);
      if (!held) return;
      if (outcome === 'unknown') open.set(key, { ...held, lostAnswer: true });
      else if (outcome === 'done' || (refusalSettles && !held.lostAnswer)) open.delete(key);
    },
  };
}

export type OnceOnlyIds = ReturnType<typeof onceOnlyIds>;
