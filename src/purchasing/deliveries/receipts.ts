import type { ApiEnvelope } from '../../server/envelope';
import { onceOnlyIds } from '../../server/onceOnly';
import type { Purchase, PurchaseReceipt } from '../../state/records';
import { judgeOnceOnly, type SentOutcome } from '../../ui';

/** The deliveries whose saving is still open, one for each purchase. A refused one is tried again under its id. */
export const deliveryIds = onceOnlyIds({ refusalSettles: false, keptAs: 'sentDeliveries' });

export type ReceiveAnswer = ApiEnvelope<{ purchase?: Purchase; receipt?: PurchaseReceipt }>;

export const judgeReceipt = (answer: ReceiveAnswer): SentOutcome =>
  judgeOnceOnly(answer, Boolean(answer.data?.purchase));

const plainId = (id: string | null | undefined): string => (id ?? '').trim().toLowerCase();

export const findKeptReceipt = (
  receipts: readonly PurchaseReceipt[] | null | undefined,
  clientReceiptId: string,
): PurchaseReceipt | null =>
  (plainId(clientReceiptId) !== '' &&
    receipts?.find((receipt) => plainId(receipt.clientReceiptId) === plainId(clientReceiptId))) ||
  null;
