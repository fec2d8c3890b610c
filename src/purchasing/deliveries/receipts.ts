import type { ApiEnvelope } from '../../server/envelope';
import { onceOnlyIds } from '../../server/onceOnly';
import type { Purchase, PurchaseReceipt } from '../../state/records';
import { judgeOnceOnly } from '../../ui';

/** The deliveries whose saving is still open, one for each purchase. A refused one is tried again under its id. */
export const deliveryIds = onceOnlyIds({ refusalSettles: false });

type ReceiveAnswer = ApiEnvelope<{ purchase?: Purchase; receipt?: PurchaseReceipt }>;

export function receiveAnswerKind(answer: ReceiveAnswer): 'received' | 'refused' | 'unknown' {
  const outcome = judgeOnceOnly(answer, Boolean(answer.data?.purchase));
  return outcome === 'done' ? 'received' : outcome;
}

const plainId = (id: string | null | undefined): string => (id ?? '').trim().toLowerCase();

export const findKeptReceipt = (
  receipts: readonly PurchaseReceipt[] | null | undefined,
  clientReceiptId: string,
): PurchaseReceipt | null =>
  (plainId(clientReceiptId) !== '' &&
    receipts?.find((receipt) => plainId(receipt.clientReceiptId) === plainId(clientReceiptId))) ||
  null;
