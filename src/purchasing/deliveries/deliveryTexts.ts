import type { PurchaseItem, PurchaseReceipt, PurchaseReceiptLine } from '../../state/records';
import { hundredthsOf, typedHundredths } from '../hundredths';
import {
  orderedHundredths,
  outstandingHundredths,
  outstandingOf,
  receivedOf,
} from './receivedQuantities';

export const RECEIVE_GOODS_OFFLINE = 'Receive goods needs a connection';
export const RECEIVE_NEEDS_CONNECTION =
  'Receiving goods needs a connection. Connect, then try again.';
export const RECEIVE_LOST_ANSWER =
  "Couldn't reach the server. Check the connection and press Save again: the goods won't be received twice.";
export const RECEIVE_FAILED = 'Failed to receive goods';
export const KEPT_RECEIPT_CHECKING = 'Checking whether your earlier delivery was recorded...';
export const KEPT_RECEIPT_CHECK_FAILED =
  "Couldn't check whether your earlier delivery was recorded. Check the connection and try again.";

type Status = string | null | undefined;

export const lineName = (
  line: Partial<Pick<PurchaseItem, 'businessItemName' | 'businessItemId'>>,
): string => line.businessItemName?.trim() || `Item ${line.businessItemId ?? ''}`;

/** "5 of Sugar". */
export const deliveryLineText = (line: PurchaseReceiptLine): string =>
  `${hundredthsOf(line.quantity) / 100} of ${lineName(line)}`;

/** "Received 3 of 10". */
export const receivedLineText = (line: PurchaseItem, status: Status): string =>
  `Received ${receivedOf(line, status)} of ${orderedHundredths(line) / 100}`;

const outstandingText = (line: PurchaseItem, status: Status): string =>
  `${outstandingOf(line, status)} of ${lineName(line)}`;

export const overLimitText = (line: PurchaseItem, typed: string, status: Status): string | null =>
  typedHundredths(typed) > outstandingHundredths(line, status)
    ? `Only ${outstandingText(line, status)} are still to come.`
    : null;

const itemWord = (count: number): string => (count === 1 ? 'item' : 'items');

/** How the purchase stands after a delivery, naming two of the lines that still wait. */
export function afterSaveText(lines: readonly PurchaseItem[], status: Status): string {
  const waiting = lines.filter((line) => outstandingHundredths(line, status) > 0);
  if (waiting.length === 0) return 'Everything has arrived.';
  const named = waiting.slice(0, 2).map((line) => outstandingText(line, status));
  const others = waiting.length - named.length;
  const missing =
    others > 0 ? `${named.join(', ')} and ${others} more ${itemWord(others)}` : named.join(' and ');
  const done = lines.length - waiting.length;
  return `Received ${done} of ${lines.length} ${itemWord(lines.length)}. ${missing} are still to come.`;
}

export function keptReceiptNote({ lines }: Pick<PurchaseReceipt, 'lines'>): string {
  const recorded = (lines ?? []).map(deliveryLineText).join(', ');
  return `Your earlier delivery was recorded${recorded && `: ${recorded}`}. Enter what has arrived since.`;
}
