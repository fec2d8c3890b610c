import type { CenterMoveRequest } from '../../server/services/payloads';
import { type RecordId, sameAsTexts } from '../../state/ids';
import { finiteNumber, roundToHundredths } from '../../state/money';
import type { BusinessItem, StorageCenterItem } from '../../state/records';
import type { Amount } from '../../state/records/values';
import { plainQuantity } from '../../ui/text/amounts';
import { readTyped, upToLargest } from '../../ui/text/typedNumbers';
import { newLineKey } from '../lineKeys';

export const MAX_MOVE_LINES = 200;
export const MAX_MOVE_NOTES = 500;
export const NO_FIGURE = '—';

const TOLERANCE = 1e-9;

export interface MoveLine {
  key: string;
  businessItemId: number;
  name: string;
  sku: string | null;
  unit: string | null;
  /** As typed, with a decimal point. */
  quantity: string;
}

type MovedItem = Pick<
  BusinessItem | StorageCenterItem,
  'businessItemId' | 'businessItemName' | 'businessItemSku' | 'businessItemMeasurementUnit'
>;

export const moveLineFor = (item: MovedItem): MoveLine => ({
  key: newLineKey(),
  businessItemId: Number(item.businessItemId),
  name: item.businessItemName,
  sku: item.businessItemSku ?? null,
  unit: item.businessItemMeasurementUnit ?? null,
  quantity: '',
});

/** Null for 0 as well: a line has to move something. */
export const parseMoveQuantity = (typed: string | null | undefined): number | null =>
  upToLargest(readTyped.twoDecimalsComplete(typed)) || null;

/** What the move leaves at the source, or that there isn't enough; nothing while the stock isn't known. */
export function afterMoveText(available: Amount | null, typed: string) {
  const quantity = parseMoveQuantity(typed);
  if (quantity === null || available === null) return { text: NO_FIGURE, short: false };
  const stock = roundToHundredths(finiteNumber(available));
  if (quantity <= stock + TOLERANCE) return { text: plainQuantity(stock - quantity), short: false };
  return { text: stock <= 0 ? 'None there' : `Only ${plainQuantity(stock)} there`, short: true };
}

export function moveLineProblem(available: Amount | null, typed: string) {
  if (parseMoveQuantity(typed) === null)
    return 'Enter a quantity above 0, with at most 2 decimals.';
  const after = afterMoveText(available, typed);
  return after.short ? after.text : null;
}

type MaybeId = RecordId | null;

/** What is wrong with the form apart from its quantities, or null. */
export function moveProblem(from: MaybeId, to: MaybeId, lineCount: number): string | null {
  if (!from) return 'Pick the storage center to move from.';
  if (!to) return 'Pick the storage center to move to.';
  if (sameAsTexts(from, to)) return 'Pick two different storage centers.';
  if (lineCount === 0) return 'Add at least one item.';
  return lineCount > MAX_MOVE_LINES ? `At most ${MAX_MOVE_LINES} items per transfer.` : null;
}

export function moveBody(
  from: RecordId,
  to: RecordId,
  typedNotes: string,
  lines: readonly MoveLine[],
): CenterMoveRequest {
  const notes = typedNotes.trim();
  return {
    fromStorageCenterId: from,
    toStorageCenterId: to,
    lines: lines.map(({ businessItemId, quantity }) => ({
      businessItemId,
      quantity: Number(quantity.trim()),
    })),
    ...(notes && { notes }),
  };
}
