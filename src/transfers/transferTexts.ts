import { counted } from '../state/counted';
import { type RecordId, sameAsNumbers } from '../state/ids';
import type { StockTransfer } from '../state/records';
import type { IconName } from '../ui/surfaces/Icon';
import { quantityOrDash } from '../ui/text/amounts';
import type { PillVariant } from '../ui/theme/tones';

/**
 * Compared with the status on transfer records. The chip table below repeats it as a key, so the
 * two must stay the same.
 */
export const IN_TRANSIT = 'in_transit';
export const NO_SEND_RIGHT_TEXT =
  'You can\'t send stock transfers from this store. Ask the store owner to tick "Transfer stock between stores" for you.';
export const INCOMING_EMPTY_TEXT =
  'No transfers waiting. Transfers sent to this store show here until someone accepts or rejects them.';

interface StatusChip {
  label: string;
  variant: PillVariant;
  icon: IconName;
}

const STATUS_CHIPS: Record<string, StatusChip> = {
  in_transit: { label: 'In transit', variant: 'pending', icon: 'truck-fast-outline' },
  received: { label: 'Received', variant: 'success', icon: 'check-circle-outline' },
  rejected: { label: 'Rejected', variant: 'danger', icon: 'close-circle-outline' },
  cancelled: { label: 'Cancelled', variant: 'neutral', icon: 'cancel' },
  completed: { label: 'Completed', variant: 'neutral', icon: 'check' },
  legacy: { label: 'Old', variant: 'neutral', icon: 'history' },
};

/**
 * The hasOwn test keeps inherited names such as "constructor" from passing as a status. An unknown
 * status is shown as it came, with a neutral chip, and an empty or missing one as a dash.
 */
export const transferStatusChip = (status: string | null | undefined): StatusChip =>
  (status && Object.hasOwn(STATUS_CHIPS, status) && STATUS_CHIPS[status]) || {
    label: status || '—',
    variant: 'neutral',
    icon: 'help-circle-outline',
  };

/**
 * Anything other than "out" reads as incoming.
 */
export const transferDirectionLabel = (direction: string): string =>
  direction === 'out' ? 'Outgoing' : 'Incoming';

export const TRIED_BEFORE =
  "You tried to send this transfer before, and no answer came. Send it again to be sure: the stock won't be sent twice.";

export const sendCheckText = (lines: number, quantity: number, destination: string): string =>
  `${counted(lines, 'item')}, ${quantityOrDash(quantity)} units in total. Check the list, then press Send. The stock leaves this store now and lands in ${destination} when ${destination} accepts it.`;

export function sentText(
  { stockTransferReference, toStoreName }: StockTransfer,
  drafted: { storeName: string } | null,
): string {
  // The name on the transfer goes first, because after a lost answer the service may return one
  // made earlier for another store than the draft now names. Empty names fall through as well.
  const destination = toStoreName || drafted?.storeName || 'the other store';
  return `Transfer ${stockTransferReference}. It's on its way to ${destination} and lands there when ${destination} accepts it.`;
}

export const receivedText = (reference: string): string => `Transfer ${reference} received.`;

export const THE_SENDING_STORE = 'the sending store';

export const rejectedText = (reference: string, sendingStore: string | null | undefined): string =>
  `Transfer ${reference} rejected. The stock went back to ${sendingStore || THE_SENDING_STORE}.`;

/**
 * Both buttons say what they do, since a plain "Cancel" could mean closing the question or ending
 * the transfer.
 */
export const cancelConfirm = (reference: string, receivingStore: string | null | undefined) => ({
  title: `Cancel transfer ${reference}?`,
  message: `The stock comes back to this store. ${receivingStore || 'The other store'} can no longer accept it.`,
  keep: 'Keep it',
  confirm: 'Cancel transfer',
});

export const cancelledText = (reference: string): string =>
  `Transfer ${reference} cancelled. The stock is back in this store.`;

/**
 * These values are put into the sentence below as they are, so each has to read well after
 * "already". Other statuses, "completed" among them, get the general sentence.
 */
export const ENDED_STATUSES = ['received', 'rejected', 'cancelled'];

export const alreadyDoneText = (status: string): string =>
  ENDED_STATUSES.includes(status)
    ? `This transfer was already ${status}.`
    : 'This transfer is no longer waiting to be received.';

type Formatter = (time: string) => string;

/** Who did what, and when. */
export function transferPeopleLines(transfer: StockTransfer, format: Formatter): string[] {
  // Gives a list of one text or none, so that the result below can spread it without checking for
  // gaps.
  const line = (
    done: string,
    name: string | null | undefined,
    time: string | null | undefined,
    always = false,
  ) => {
    // A step with neither a name nor a time is taken as not having happened. Sending always gets a
    // line, if need be as "Sent by someone".
    if (!always && !name && !time) return [];
    return [`${done} by ${name || 'someone'}${time ? `, ${format(time)}` : ''}`];
  };
  // Kept aside because the reason is listed only when there is a rejection line for it to follow.
  const rejected = line('Rejected', transfer.rejectedByName, transfer.rejectedAt);
  return [
    ...line('Sent', transfer.transferredByName, transfer.createdAt, true),
    ...line('Received', transfer.receivedByName, transfer.receivedAt),
    ...rejected,
    ...(rejected.length > 0 && transfer.rejectReason ? [`Reason: ${transfer.rejectReason}`] : []),
    ...line('Cancelled', transfer.cancelledByName, transfer.cancelledAt),
  ];
}

/** Only the sending store can take a transfer back, and only while it is on its way. */
export const mayCancelTransfer = (
  transfer: StockTransfer | null,
  openStoreId: RecordId,
  maySend: boolean,
): boolean =>
  maySend &&
  transfer?.stockTransferStatus === IN_TRANSIT &&
  sameAsNumbers(transfer.fromStoreId, openStoreId);
