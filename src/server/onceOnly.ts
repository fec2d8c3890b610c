import { keptOnPhone } from '../offline/keptOnPhone';
import { savedCopies } from '../offline/savedCopies';
import { randomUuid } from '../platform/random';
import type { RecordId } from '../state/ids';

/** How a send ended. Unknown: no answer, or one that doesn't tell whether the write was recorded. */
export type OnceOnlyOutcome = 'done' | 'refused' | 'unknown';

interface SentId {
  id: string;
  /** An earlier send may have been recorded, so no later refusal settles this id. */
  lostAnswer: boolean;
  /** Who sent it, and finds it again on this phone. */
  userId: number | null;
}

/**
 * The client-made ids of one kind of write whose outcome is still open, one for each store and record.
 * The service records an id once, so a write sent again under its old id can't be recorded twice.
 * They are kept while the app runs, also over a sign-out; with a name in `keptAs` over its end as well,
 * on the phone, for each user and store.
 */
export function onceOnlyIds({
  refusalSettles,
  keptAs,
}: {
  /** Whether a refusal ends the id. Otherwise only a success does. */
  refusalSettles: boolean;
  keptAs?: string;
}) {
  const stores = new Map<string, Map<string, SentId>>();
  const phone = keptAs ? keptOnPhone<Record<string, string>>(keptAs) : null;
  /** For whom and which store they have been read back since the app started. */
  const recalled = new Set<string>();

  function openIn(storeId: RecordId): Map<string, SentId> {
    const open = stores.get(String(storeId)) ?? new Map<string, SentId>();
    stores.set(String(storeId), open);
    return open;
  }

  async function keep(storeId: RecordId, userId: number | null): Promise<void> {
    if (!phone || userId === null) return;
    const ids = [...openIn(storeId)]
      .filter(([, sent]) => sent.userId === userId)
      .map(([recordId, { id }]) => [recordId, id]);
    await phone.write(userId, storeId, Object.fromEntries(ids));
  }

  return {
    /** Brings back what an earlier run of the app left open. To be awaited before an id is asked for. */
    async recall(storeId: RecordId): Promise<void> {
      const userId = savedCopies.userId();
      const place = `${userId}:${storeId}`;
      if (!phone || userId === null || recalled.has(place)) return;
      const ids = await phone.read(userId, storeId);
      if (ids === undefined) return;
      const open = openIn(storeId);
      for (const [recordId, id] of Object.entries(ids ?? {})) {
        if (!open.has(recordId)) open.set(recordId, { id, lostAnswer: true, userId });
      }
      recalled.add(place);
    },

    /** For a form that opens: the id whose outcome is open (`kept`), else a new one. */
    opening(storeId: RecordId, recordId: RecordId): { id: string; kept: boolean } {
      const held = openIn(storeId).get(String(recordId));
      return held ? { id: held.id, kept: true } : { id: randomUuid(), kept: false };
    },

    isOpen: (storeId: RecordId, recordId: RecordId): boolean =>
      openIn(storeId).has(String(recordId)),

    /** Called before the request leaves; one that is kept on the phone waits for its end. */
    sent(storeId: RecordId, recordId: RecordId, id: string): Promise<void> {
      const open = openIn(storeId);
      const held = open.get(String(recordId));
      const userId = savedCopies.userId();
      open.set(String(recordId), { id, lostAnswer: held?.id === id && held.lostAnswer, userId });
      return keep(storeId, userId);
    },

    answered(storeId: RecordId, recordId: RecordId, outcome: OnceOnlyOutcome): void {
      const open = openIn(storeId);
      const held = open.get(String(recordId));
      if (!held) return;
      if (outcome === 'unknown') {
        open.set(String(recordId), { ...held, lostAnswer: true });
      } else if (outcome === 'done' || (refusalSettles && !held.lostAnswer)) {
        open.delete(String(recordId));
        // By now another user may be signed in.
        void keep(storeId, held.userId);
      }
    },
  };
}
