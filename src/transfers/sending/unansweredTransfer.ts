import { keptOnPhone } from '../../offline/keptOnPhone';
import type { TransferDraft } from './transferDraft';

/*
 * A transfer that was sent stays on the phone until its answer has come. After a restart, or a visit to
 * another store, the same one then goes out under its old reference, and can't move the stock twice.
 */

const sentTransfer = keptOnPhone<TransferDraft>('sentTransfer');

export const keepUnanswered = (draft: TransferDraft): Promise<void> =>
  sentTransfer.write(draft.userId, draft.sourceStoreId, draft);

/** Leaves alone what was sent since from the same store. */
export async function forgetAnswered(draft: TransferDraft): Promise<void> {
  const kept = await recallUnanswered(draft);
  if (kept?.clientReference === draft.clientReference)
    await sentTransfer.write(draft.userId, draft.sourceStoreId, null);
}

/** What is kept for the user and store of a new draft. */
export const recallUnanswered = async (fresh: TransferDraft): Promise<TransferDraft | null> =>
  (await sentTransfer.read(fresh.userId, fresh.sourceStoreId)) ?? null;
