import {
  type ApiResult,
  asRecord,
  firstErrorText,
  isAnswered,
  tellsNothing,
} from '../server/envelope';
import type { Sale } from '../state/records';
import { isStoreCodeRefusal } from './storeCodeRefusal';

/* What the service's answer to a sent sale means. */

const isSuccess = (result: ApiResult): boolean =>
  result.kind === 'answer' &&
  isAnswered(result, 200, 300) &&
  asRecord(result.body)?.success === true;

/** The service may or may not have made the sale. */
const isUnsettled = (result: ApiResult): boolean =>
  tellsNothing(result) || (isAnswered(result, 200, 300) && !isSuccess(result));

type FirstSendOutcome = 'sent' | 'unknown' | 'store-code' | 'refused';

/** How a sale's first send at checkout ended. */
export function firstSendOutcome(result: ApiResult): FirstSendOutcome {
  if (isSuccess(result)) return 'sent';
  if (isUnsettled(result)) return 'unknown';
  return isStoreCodeRefusal(result) ? 'store-code' : 'refused';
}

type SenderStep = 'sent' | 'stop-retry-later' | 'stop-signed-out' | 'wait-store-code' | 'failed';

/** How one send of the background sender ended. */
export function senderStep(result: ApiResult): SenderStep {
  if (isSuccess(result)) return 'sent';
  if (isUnsettled(result)) return 'stop-retry-later';
  if (isAnswered(result, 401, 402)) return 'stop-signed-out';
  return isStoreCodeRefusal(result) ? 'wait-store-code' : 'failed';
}

/** The reason kept on a sale that the service refused. */
export function refusalReason(result: ApiResult): string {
  if (result.kind === 'no-answer') return result.message || 'Could not reach the server.';
  const body = asRecord(result.body);
  const errorText = firstErrorText(body?.errors);
  if (errorText) return errorText;
  const message = body?.message;
  return typeof message === 'string' && message !== ''
    ? message
    : `The server answered ${result.status}.`;
}

/** The sale as the service has recorded it, or null. */
export const saleFrom = (body: unknown): Sale | null =>
  asRecord(asRecord(asRecord(body)?.data)?.sale) as Sale | null;

/** What the customer owes after a sale, as the answer tells it, or null. */
export function customerOwesFrom(body: unknown): string | null {
  const owes = asRecord(asRecord(body)?.data)?.customerOwes;
  if (typeof owes === 'number') return Number.isFinite(owes) ? owes.toFixed(2) : null;
  if (typeof owes !== 'string') return null;
  const text = owes.trim();
  return text !== '' && Number.isFinite(Number(text)) ? text : null;
}
