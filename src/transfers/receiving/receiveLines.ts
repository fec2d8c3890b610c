import { holdsStock, type ItemsById } from '../../items/businessItem';
import type { RecordId } from '../../state/ids';
import { roundToHundredths } from '../../state/money';
import type { StockTransfer, StockTransferLine, TaxProfile } from '../../state/records';
import { quantityOrDash } from '../../ui/text/amounts';
import { readTyped, upToLargest } from '../../ui/text/typedNumbers';
import { exceeds } from '../sending/draftRules';
import { countsOf } from './handledCounts';

export const MAX_SHORT_NOTE = 255;

/** The destination that creates the item in the receiving store. */
export const CREATE_HERE = 'create';

/** What the receiver says of one sent line. */
export interface TransferReceiveLine {
  stockTransferItemId: number;
  /** As typed, with a decimal point. */
  received: string;
  /** An item of this store, `CREATE_HERE`, or null until one is picked. */
  destination: number | typeof CREATE_HERE | null;
  newItemTaxCode: string | null;
  shortReason: string | null;
  shortNote: string;
}

export type ReceiveLineProblems = Partial<
  Record<'received' | 'destination' | 'shortReason' | 'shortNote', string>
>;

const idOrNull = (id: RecordId | null | undefined) => (id ? Number(id) : null);

export const newReceiveLines = (sent: readonly StockTransferLine[]): TransferReceiveLine[] =>
  sent.map((line) => ({
    stockTransferItemId: line.stockTransferItemId,
    received: quantityOrDash(line.quantity),
    destination: idOrNull(line.suggestedDestinationBusinessItemId),
    newItemTaxCode: null,
    shortReason: null,
    shortNote: '',
  }));

/** What the user has said of each line so far, by the line's id. */
export type SaidOfLines = Record<string, Partial<TransferReceiveLine>>;

export const linesAsSaid = (
  sent: readonly StockTransferLine[],
  said: SaidOfLines,
): TransferReceiveLine[] =>
  newReceiveLines(sent).map((line) => ({ ...line, ...said[line.stockTransferItemId] }));

/** It counts for just these lines: whatever else was sent has to be counted anew. */
export const receivingDraft = ({ stockTransferId, lines }: StockTransfer): string =>
  countsOf(stockTransferId) +
  lines.map(({ stockTransferItemId, quantity }) => `${stockTransferItemId}=${quantity}`).join();

/** 0 is a received quantity. */
export const parseReceived = (typed: string): number | null =>
  upToLargest(readTyped.twoDecimalsComplete(typed));

/** How much of a line did not arrive; nothing while the received quantity doesn't read. */
export function shortOf(line: TransferReceiveLine, sentQuantity: number): number {
  const received = parseReceived(line.received);
  return received === null ? 0 : Math.max(0, roundToHundredths(sentQuantity - received));
}

const sentLineOf = (
  sent: readonly StockTransferLine[],
  line: TransferReceiveLine,
): StockTransferLine | undefined =>
  sent.find(({ stockTransferItemId }) => stockTransferItemId === line.stockTransferItemId);

/** The items that other lines put their stock into. */
export const itemsUsedElsewhere = (
  lines: readonly TransferReceiveLine[],
  index: number,
): Set<number> =>
  new Set(
    lines.flatMap(({ destination, received }, place) =>
      place !== index && typeof destination === 'number' && (parseReceived(received) ?? 0) > 0
        ? [destination]
        : [],
    ),
  );

function destinationProblem(
  destination: TransferReceiveLine['destination'],
  items: ItemsById,
  used: Set<number>,
): string | null {
  if (destination === CREATE_HERE) return null;
  if (destination === null) return 'Pick the item in this store, or create it.';
  const item = items.get(destination);
  if (!item) return 'That item is not in this store.';
  if (!holdsStock(item))
    return `${item.businessItemName} doesn't track stock. Pick another item, or create it.`;
  if (used.has(destination)) return 'Already used on another line.';
  used.add(destination);
  return null;
}

function shortProblems(line: TransferReceiveLine, short: number): ReceiveLineProblems {
  const note = line.shortNote.trim();
  return {
    ...(!line.shortReason && { shortReason: `Say why ${quantityOrDash(short)} did not arrive.` }),
    ...(note.length > MAX_SHORT_NOTE
      ? { shortNote: `A note can be at most ${MAX_SHORT_NOTE} characters.` }
      : line.shortReason === 'other' && !note && { shortNote: 'Add a note to say what happened.' }),
  };
}

/** What keeps each line from being accepted, by its place. Lines without problems have no entry. */
export function receiveLineProblems(
  lines: readonly TransferReceiveLine[],
  sent: readonly StockTransferLine[],
  items: ItemsById,
): Map<number, ReceiveLineProblems> {
  const used = new Set<number>();
  const found = new Map<number, ReceiveLineProblems>();
  lines.forEach((line, index) => {
    const sentQuantity = sentLineOf(sent, line)?.quantity ?? 0;
    const received = parseReceived(line.received);
    if (received === null) {
      found.set(index, { received: 'Enter 0 or more, at most 2 decimals.' });
      return;
    }
    if (exceeds(received, sentQuantity)) {
      found.set(index, { received: `Only ${quantityOrDash(sentQuantity)} were sent.` });
      return;
    }
    const short = shortOf(line, sentQuantity);
    const destination = received > 0 && destinationProblem(line.destination, items, used);
    const problems = {
      ...(destination && { destination }),
      ...(short > 0 && shortProblems(line, short)),
    };
    if (Object.keys(problems).length > 0) found.set(index, problems);
  });
  return found;
}

type MaybeProfile = Pick<TaxProfile, 'allowedTaxCodes' | 'defaultTaxCode'> | null | undefined;
type MaybeCode = string | null | undefined;

/** Whether this store may not tax a new item the way the sending store does. */
export const needsTaxChoice = (sourceCode: MaybeCode, profile: MaybeProfile): boolean =>
  Boolean(profile) && !(profile?.allowedTaxCodes ?? []).includes(sourceCode ?? '');

export const taxCodeForNewItem = (
  chosen: MaybeCode,
  sourceCode: MaybeCode,
  profile: MaybeProfile,
): string =>
  needsTaxChoice(sourceCode, profile)
    ? chosen || profile?.defaultTaxCode || profile?.allowedTaxCodes?.[0] || ''
    : (sourceCode ?? '');

/** What is sent when the transfer is accepted. What doesn't apply to a line is left out of it. */
export const toAcceptPayload = (
  lines: readonly TransferReceiveLine[],
  sent: readonly StockTransferLine[],
  profile: MaybeProfile,
) => ({
  lines: lines.map((line) => {
    const sentLine = sentLineOf(sent, line);
    const receivedQuantity = parseReceived(line.received) ?? 0;
    const lands = receivedQuantity > 0;
    const creates = lands && line.destination === CREATE_HERE;
    const isShort = shortOf(line, sentLine?.quantity ?? 0) > 0;
    const note = line.shortNote.trim();
    const taxCode = sentLine?.sourceTaxCode;
    return {
      stockTransferItemId: line.stockTransferItemId,
      receivedQuantity,
      ...(creates && { createInDestination: true }),
      ...(creates &&
        needsTaxChoice(taxCode, profile) && {
          newItemTaxCode: taxCodeForNewItem(line.newItemTaxCode, taxCode, profile),
        }),
      ...(lands &&
        typeof line.destination === 'number' && { destinationBusinessItemId: line.destination }),
      ...(isShort && line.shortReason && { shortReason: line.shortReason }),
      ...(isShort && note && { shortNote: note }),
    };
  }),
});
