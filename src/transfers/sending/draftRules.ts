/*
 * Checks a draft on the phone, builds the payload for the service, and puts the service's refusals
 * back on the draft's lines. checkDraft and mapApiErrors both give a DraftCheck keyed by line key,
 * so hasProblems can judge either one. The check, the payload and the comparison with an earlier
 * try all read quantities through parseQuantity, so they agree on what the typed text means.
 */
import type { ItemsById } from '../../items/businessItem';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { splitErrors } from '../../server/lineErrors';
import type { TransferPayload } from '../../server/services/payloads';
import { quantityOrDash } from '../../ui/text/amounts';
import { readTyped, upToLargest } from '../../ui/text/typedNumbers';
import { onHandOf } from '../transferableItems';
import type {
  DraftCheck,
  LineErrors,
  LineField,
  TransferDraft,
  TransferDraftLine,
} from './transferDraft';

export const STOCK_TRANSFER_MAX_LINES = 200;
export const STOCK_TRANSFER_MAX_NOTES = 500;
export const SOME_LINES_NEED_FIXING = 'Some lines need fixing.';

/**
 * Absorbs floating-point noise and is far below the 0.01 step of a quantity: 0.1 passes against a
 * stock of 0.09999999999999998, while 0.11 against 0.1 does not.
 */
const TOLERANCE = 1e-9;

/** Null for 0 as well: a line has to send something. */
export const parseQuantity = (typed: string): number | null =>
  upToLargest(readTyped.twoDecimals(typed)) || null;

export const exceeds = (quantity: number | null, onHand: number): boolean =>
  quantity !== null && quantity > onHand + TOLERANCE;

function lineProblems(line: TransferDraftLine, items: ItemsById): LineErrors {
  // An unpicked line looks up 0, so no item may have that id. An item missing from the map is
  // treated like one that was never picked.
  const item = items.get(line.sourceBusinessItemId ?? 0);
  const quantity = parseQuantity(line.quantity);
  const onHand = onHandOf(item);
  const problems: LineErrors = {};
  if (!item) problems.sourceBusinessItemId = 'Pick the item to send.';
  // Stock is compared only once the quantity is usable and the item known, so a line gets at most
  // one message about its quantity.
  if (quantity === null)
    problems.quantity = 'Quantity must be more than zero, with at most 2 decimals.';
  else if (item && exceeds(quantity, onHand))
    problems.quantity =
      onHand <= 0
        ? `${item.businessItemName} is out of stock.`
        : `Only ${quantityOrDash(onHand)} left of ${item.businessItemName}.`;
  return problems;
}

export const hasProblems = ({ lineErrors, generalErrors }: DraftCheck): boolean =>
  generalErrors.length > 0 || Object.keys(lineErrors).length > 0;

/** What is wrong with the draft as far as the phone can tell. */
export function checkDraft(draft: TransferDraft, items: ItemsById): DraftCheck {
  const generalErrors: string[] = [];
  if (draft.lines.length === 0) generalErrors.push('Add at least one item to transfer.');
  // Measured after trimming, as buildPayload sends it, so outer spaces don't count towards the
  // limit.
  if (draft.notes.trim().length > STOCK_TRANSFER_MAX_NOTES)
    generalErrors.push(`Notes can be at most ${STOCK_TRANSFER_MAX_NOTES} characters.`);
  const checked = draft.lines.map((line) => [line.key, lineProblems(line, items)] as const);
  // Lines without problems are left out, because hasProblems counts entries, even empty ones.
  const wrong = checked.filter(([, problems]) => Object.keys(problems).length > 0);
  return { generalErrors, lineErrors: Object.fromEntries(wrong) };
}

/**
 * The lines keep the draft's order, which mapApiErrors relies on to find them again by index. An
 * unusable quantity goes out as 0, and the reference is included only for sending.
 */
export function buildPayload(draft: TransferDraft, forSending: boolean): TransferPayload {
  const notes = draft.notes.trim();
  return {
    ...(draft.destination && { toStoreId: draft.destination.storeId }),
    lines: draft.lines.map(({ sourceBusinessItemId, quantity }) => ({
      sourceBusinessItemId,
      quantity: parseQuantity(quantity) ?? 0,
    })),
    ...(notes && { notes }),
    ...(forSending && { clientReference: draft.clientReference }),
  };
}

/**
 * Whether the draft is just what was sent before without an answer. It needs no check: its stock may have
 * left already, so that there is too little for it now.
 */
export function isSentAgain(draft: TransferDraft): boolean {
  // A try without a preview never counts as sent again, so it goes through the usual check.
  if (!draft.tried?.preview) return false;
  // Lays the tried content over the draft and compares the two payloads as text. Line keys are not
  // part of a payload, and notes that differ only in outer spaces still match.
  const [now, before] = [draft, { ...draft, ...draft.tried }].map((sent) =>
    JSON.stringify(buildPayload(sent, true)),
  );
  return now === before;
}

const LINE_FIELDS: readonly unknown[] = ['lines', 'sourceBusinessItemId', 'quantity'];

const isLineField = (field: unknown): field is LineField => LINE_FIELDS.includes(field);

/** The messages of a refused check or send, each on the line it is about. */
export function mapApiErrors(
  answer: ApiEnvelope,
  lines: readonly TransferDraftLine[],
  fallback: string,
): DraftCheck {
  const { lines: errors, general } = splitErrors(answer.errors, lines.length);
  const lineErrors: Record<string, LineErrors> = {};
  for (const { index, field, message } of errors) {
    // The index is a position in the list that was sent, so the lines passed in must be in that
    // same order. Messages whose index has no line are skipped.
    const key = lines[index]?.key;
    if (!key) continue;
    // The earlier entry is spread last, so the first message for a field wins. A field the card
    // doesn't know goes under "lines".
    lineErrors[key] = { [isLineField(field) ? field : 'lines']: message, ...lineErrors[key] };
  }
  const check = { lineErrors, generalErrors: general };
  // A refusal must not look like a pass: when no message could be placed, one general text stands
  // in.
  return hasProblems(check) ? check : { ...check, generalErrors: [apiErrorText(answer, fallback)] };
}
