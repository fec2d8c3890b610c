import type { Purchase, PurchaseItem } from '../../state/records';
import { draftsToWarnOf } from '../../state/slices/draftsSlice';
import { quantityHundredths, typedHundredths } from '../hundredths';
import { DELIVERY_RECEIVED } from './deliveryStatus';

/*
 * How much of a purchase line has come, is still to come and can go back. The service's own figures
 * count; older records lack them, and there the order and the purchase's status have to do.
 */

type Status = string | null | undefined;

const atLeastNone = (value: unknown): number | null => {
  const hundredths = quantityHundredths(value);
  return hundredths === null ? null : Math.max(0, hundredths);
};

export const orderedHundredths = (line: PurchaseItem): number =>
  atLeastNone(line.itemQuantity) ?? 0;

const receivedHundredths = (line: PurchaseItem, status: Status): number =>
  atLeastNone(line.itemReceivedQuantity) ??
  (status === DELIVERY_RECEIVED ? orderedHundredths(line) : 0);

export const outstandingHundredths = (line: PurchaseItem, status: Status): number =>
  atLeastNone(line.itemOutstandingQuantity) ??
  Math.max(0, orderedHundredths(line) - receivedHundredths(line, status));

export const returnableHundredths = (line: PurchaseItem, status: Status): number =>
  atLeastNone(line.itemReturnableQuantity) ?? receivedHundredths(line, status);

export const receivedOf = (line: PurchaseItem, status: Status): number =>
  receivedHundredths(line, status) / 100;

export const outstandingOf = (line: PurchaseItem, status: Status): number =>
  outstandingHundredths(line, status) / 100;

export const hasOutstanding = (lines: readonly PurchaseItem[], status: Status): boolean =>
  lines.some((line) => outstandingHundredths(line, status) > 0);

/** What was typed for each line of a delivery, by the line's id. Nothing typed: nothing came. */
export type ReceivedNow = Readonly<Record<string, string>>;

export const typedFor = (line: PurchaseItem, texts: ReceivedNow): string =>
  texts[String(line.purchaseItemId)] ?? '';

const textsFor = (
  lines: readonly PurchaseItem[],
  textOf: (line: PurchaseItem) => string,
): ReceivedNow =>
  Object.fromEntries(lines.map((line) => [String(line.purchaseItemId), textOf(line)]));

export const receiveAll = (lines: readonly PurchaseItem[], status: Status): ReceivedNow =>
  textsFor(lines, (line) => {
    const outstanding = outstandingOf(line, status);
    return outstanding > 0 ? String(outstanding) : '';
  });

export const receiveNothing = (lines: readonly PurchaseItem[]): ReceivedNow =>
  textsFor(lines, () => '');

const draftsOf = ({ purchaseId }: Purchase): string => `${draftsToWarnOf.delivery}${purchaseId}:`;

/** Names what was counted for a purchase's next delivery, for as long as the same is still to come. */
export const deliveryDraft = (purchase: Purchase): string =>
  draftsOf(purchase) +
  (purchase.purchaseItems ?? [])
    .map((line) => `${line.purchaseItemId}=${outstandingOf(line, purchase.deliveryStatus)}`)
    .join();

/** Whether the draft counts what has arrived since: nothing leads back to it. */
export const isOutdatedCount = (draft: string, purchases: readonly Purchase[]): boolean =>
  purchases.some(
    (purchase) => draft.startsWith(draftsOf(purchase)) && draft !== deliveryDraft(purchase),
  );

/** The lines that a delivery can hold, with what was typed for them. */
const arriving = (lines: readonly PurchaseItem[], texts: ReceivedNow, status: Status) =>
  lines
    .map((line) => ({
      line,
      outstanding: outstandingHundredths(line, status),
      typed: typedHundredths(typedFor(line, texts)),
    }))
    .filter(({ outstanding }) => outstanding > 0);

export function canSaveReceipt(
  lines: readonly PurchaseItem[],
  texts: ReceivedNow,
  status: Status,
): boolean {
  const all = arriving(lines, texts, status);
  return (
    all.some(({ typed }) => typed > 0) &&
    all.every(({ typed, outstanding }) => typed <= outstanding)
  );
}

export const receiptLinesBody = (
  lines: readonly PurchaseItem[],
  texts: ReceivedNow,
  status: Status,
): { purchaseItemId: number; quantity: number }[] =>
  arriving(lines, texts, status)
    .filter(({ typed }) => typed !== 0)
    .map(({ line, typed }) => ({
      purchaseItemId: Number(line.purchaseItemId),
      quantity: typed / 100,
    }));
