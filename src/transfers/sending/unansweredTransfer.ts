import { offlineStore } from '../../offline/offlineStore';
import { logFailure } from '../../platform/log';
import type { TransferDraft } from './transferDraft';

/*
 * A transfer that was sent stays on the phone until its answer has come. After a restart, or a visit to
 * another store, the same one then goes out under its old reference, and can't move the stock twice.
 */

const placeOf = ({ userId, sourceStoreId }: TransferDraft) =>
  `sentTransfer:u${userId}:store:${sourceStoreId}`;

async function write(draft: TransferDraft, kept: TransferDraft | null): Promise<void> {
  try {
    await (await offlineStore()).metaPut(placeOf(draft), kept);
  } catch (error) {
    logFailure('Could not keep the transfer', error);
  }
}

export const keepUnanswered = (draft: TransferDraft): Promise<void> => write(draft, draft);

/** Leaves alone what was sent since from the same store. */
export async function forgetAnswered(draft: TransferDraft): Promise<void> {
  const kept = await recallUnanswered(draft);
  if (kept?.clientReference === draft.clientReference) await write(draft, null);
}

/** What is kept for the user and store of a new draft. */
export async function recallUnanswered(fresh: TransferDraft): Promise<TransferDraft | null> {
  try {
    return (await (await offlineStore()).metaGet<TransferDraft | null>(placeOf(fresh))) ?? null;
  } catch (error) {
    logFailure('Could not read the kept transfer', error);
    return null;
  }
}
