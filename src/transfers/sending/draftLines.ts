/*
 * Makes the edits of a transfer draft, each as a function from the current draft to the next,
 * which is the shape setDraft takes. An edit that alters the draft drops its preview, because that
 * was a check of the earlier content. Edits to a line also remove the messages they settle, while
 * messages on other lines stay.
 */
import type { TransferDestination } from '../../server/services/payloads';
import { sameAsNumbers } from '../../state/ids';
import { STOCK_TRANSFER_MAX_LINES } from './draftRules';
import type { LineField, TransferDraft } from './transferDraft';
import { NO_PROBLEMS, newLine } from './transferDraft';

type Change = (draft: TransferDraft) => TransferDraft;

/** The lines stay: they are this store's own items, wherever they go. */
export const pickDestination =
  (destination: TransferDestination): Change =>
  (draft) => {
    // Picking the same store again returns the very same draft, so its preview and messages
    // survive.
    if (sameAsNumbers(draft.destination?.storeId, destination.storeId)) return draft;
    const changed = { ...draft, ...NO_PROBLEMS, destination, preview: null };
    // What was tried can't be put together anew once its stock has left.
    const wasTried = sameAsNumbers(draft.tried?.destination?.storeId, destination.storeId);
    // The tried content is spread last, so its destination, lines, notes and preview replace the
    // current ones, including edits made since.
    return wasTried ? { ...changed, ...draft.tried } : changed;
  };

/** What changes of a line settle: its messages about these fields. */
function withoutMessages(draft: TransferDraft, key: string, fields: readonly LineField[]) {
  const { [key]: messages, ...others } = draft.lineErrors;
  const left = Object.entries(messages ?? {}).filter(
    ([field]) => !fields.some((name) => name === field),
  );
  // A line with no messages left loses its entry altogether, because hasProblems counts entries
  // and an empty one would still count.
  return left.length > 0 ? { ...others, [key]: Object.fromEntries(left) } : others;
}

export const typeQuantity =
  (key: string, quantity: string): Change =>
  (draft) => ({
    ...draft,
    preview: null,
    lines: draft.lines.map((line) => (line.key === key ? { ...line, quantity } : line)),
    lineErrors: withoutMessages(draft, key, ['quantity', 'lines']),
  });

/**
 * Clears the quantity message too, since it may have been about the stock of the item picked
 * before.
 */
export const pickItem =
  (key: string, sourceBusinessItemId: number): Change =>
  (draft) => ({
    ...draft,
    preview: null,
    lines: draft.lines.map((line) => (line.key === key ? { ...line, sourceBusinessItemId } : line)),
    lineErrors: withoutMessages(draft, key, ['sourceBusinessItemId', 'quantity', 'lines']),
  });

export const removeLine =
  (key: string): Change =>
  (draft) => {
    const { [key]: _gone, ...lineErrors } = draft.lineErrors;
    return {
      ...draft,
      preview: null,
      lines: draft.lines.filter((line) => line.key !== key),
      lineErrors,
    };
  };

export const addLine: Change = (draft) =>
  draft.lines.length < STOCK_TRANSFER_MAX_LINES
    ? { ...draft, preview: null, lines: [...draft.lines, newLine()] }
    : draft;

export const typeNotes =
  (notes: string): Change =>
  (draft) => ({ ...draft, preview: null, notes });
