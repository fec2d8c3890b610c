import type { ApiEnvelope } from '../../server/envelope';
import { onceOnlyIds } from '../../server/onceOnly';
import type { Purchase, PurchaseReceipt } from '../../state/records';

/** The deliveries whose saving is still open, one for each purchase. A refused one is tried again under its id. */
export const deliveryIds = onceOnlyIds({ refusalSettles: false });

type ReceiveAnswer = ApiEnvelope<{ purchase?: Purchase; receipt?: PurchaseReceipt }>;

/** Only a clean success is one: after anything else that isn't a refusal, the goods may have been received. */
export function receiveAnswerKind(answer: ReceiveAnswer): 'received' | 'refused' | 'unknown' {
  const { httpStatus = 0, success, data } = answer;
  if (httpStatus >= 200 && httpStatus < 300 && success === true && data?.purchase) {
    return 'received';
  }
  return httpStatus >= 400 && httpStatus < 500 ? 'refused' : 'unknown';
}

const plainId = (id: string | null | undefined): string => (id ?? '').trim().toLowerCase();

export const findKeptReceipt = (
  receipts: readonly PurchaseReceipt[] | null | undefined,
  clientReceiptId: string,
): PurchaseReceipt | null =>
  (plainId(clientReceiptId) !== '' &&
    receipts?.find((receipt) => plainId(receipt.clientReceiptId) === plainId(clientReceiptId))) ||
  null;
