import { useSyncExternalStore } from 'react';
import { newLineKey } from '../../centers/lineKeys';
import { randomUuid } from '../../platform/random';
import type { TransferDestination, TransferPreview } from '../../server/services/payloads';
import { idAsNumber, type RecordId } from '../../state/ids';
import { listeners } from '../../state/listeners';
import type { StockTransfer } from '../../state/records';
import { store } from '../../state/store';
import { IN_TRANSIT } from '../transferTexts';
import { recallUnanswered } from './unansweredTransfer';

/** What can be wrong with a line: its item, its quantity, or anything else about it. */
export type LineField = 'sourceBusinessItemId' | 'quantity' | 'lines';
export type LineErrors = Partial<Record<LineField, string>>;

export interface TransferDraftLine {
  key: string;
  sourceBusinessItemId: number | null;
  /** As typed, with a decimal point. */
  quantity: string;
}

export interface DraftCheck {
  /** By the line's key; a line without messages has no entry. */
  lineErrors: Record<string, LineErrors>;
  generalErrors: string[];
}

/** The transfer being built. Its three screens share it. */
export interface TransferDraft extends DraftCheck {
  /**
   * Names the transfer to the service, which makes at most one under it. It stays the same through
   * failures, refusals and edits: only a new draft gets a new one.
   */
  clientReference: string;
  /** What was sent under this reference before, when the answer never came. */
  tried?: TransferContent;
  userId: number | null;
  sourceStoreId: number | null;
  destination: TransferDestination | null;
  lines: TransferDraftLine[];
  notes: string;
  /** The service's check of the draft as it stands. */
  preview: TransferPreview | null;
  /** The transfer that was made from this draft. */
  result: StockTransfer | null;
}

type TransferContent = Pick<TransferDraft, 'destination' | 'lines' | 'notes' | 'preview'>;

export const NO_PROBLEMS: DraftCheck = { lineErrors: {}, generalErrors: [] };

const signedInUser = () => store.getState().auth.user?.id ?? null;

const newDraft = (sourceStoreId: number | null): TransferDraft => ({
  ...NO_PROBLEMS,
  clientReference: randomUuid(),
  userId: signedInUser(),
  sourceStoreId,
  destination: null,
  lines: [],
  notes: '',
  preview: null,
  result: null,
});

let draft: TransferDraft | null = null;
const changes = listeners();

function replace(next: TransferDraft): void {
  draft = next;
  changes.tell();
}

export function getDraft(): TransferDraft {
  draft ??= newDraft(null);
  return draft;
}

export const setDraft = (update: (current: TransferDraft) => TransferDraft): void =>
  replace(update(getDraft()));

export const resetDraft = (sourceStoreId: RecordId | null | undefined): void =>
  replace(newDraft(idAsNumber(sourceStoreId)));

/** "It's on its way" is no longer true of a transfer that has been taken back, received or rejected. */
export function forgetEnded({ stockTransferId, stockTransferStatus }: StockTransfer): void {
  const { result, sourceStoreId } = getDraft();
  if (stockTransferStatus !== IN_TRANSIT && result?.stockTransferId === stockTransferId)
    resetDraft(sourceStoreId);
}

const contentOf = ({ clientReference, destination, lines, notes }: TransferDraft): string =>
  JSON.stringify([clientReference, destination, lines, notes]);

/** Whether this is still the transfer that another state of the draft described, be it read back from the phone. */
export const isSameTransfer = (a: TransferDraft, b: TransferDraft): boolean =>
  contentOf(a) === contentOf(b);

export function asTried(draft: TransferDraft): TransferDraft {
  const { destination, lines, notes, preview } = draft;
  return { ...draft, tried: { destination, lines, notes, preview } };
}

/** A late answer had made it count as unanswered; a refusal takes that back, unless an earlier try is open. */
export const afterRefusal = (current: TransferDraft, sent: TransferDraft): TransferDraft =>
  current.clientReference === sent.clientReference ? { ...current, tried: sent.tried } : current;

export const afterSuccess = (current: TransferDraft, sent: TransferDraft): TransferDraft =>
  afterRefusal(current, { ...sent, tried: undefined });

/** Starts anew in another store, and for another user, with what is still unanswered there. */
export async function prepareDraftFor(storeId: RecordId | null | undefined): Promise<void> {
  const { sourceStoreId, userId } = getDraft();
  if (sourceStoreId === idAsNumber(storeId) && userId === signedInUser()) return;
  resetDraft(storeId);
  const fresh = getDraft();
  const unanswered = await recallUnanswered(fresh);
  if (unanswered && getDraft().clientReference === fresh.clientReference)
    replace(asTried(unanswered));
}

export const useTransferDraft = (): TransferDraft =>
  useSyncExternalStore(changes.listen, getDraft, getDraft);

export const newLine = (): TransferDraftLine => ({
  key: newLineKey(),
  sourceBusinessItemId: null,
  quantity: '',
});
