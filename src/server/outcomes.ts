import { type ApiResult, asRecord, firstErrorText } from './envelope';

export const PLAIN_GET_TIMEOUT_MS = 15_000;

const MINUTE_MS = 60_000;
const LONGEST_RETRY_MINUTES = 15;
const FIRST_RETRY_MINUTES = [1, 2, 5];

const answered = (result: ApiResult, from: number, below: number): boolean =>
  result.kind === 'answer' && result.status >= from && result.status < below;

const isSuccess = (result: ApiResult): boolean =>
  result.kind === 'answer' && answered(result, 200, 300) && asRecord(result.body)?.success === true;

/** The service may or may not have done what was asked. */
const isUnsettled = (result: ApiResult): boolean =>
  !apiReached(result) || (answered(result, 200, 300) && !isSuccess(result));

export const apiReached = (result: ApiResult): boolean =>
  result.kind === 'answer' && result.status < 500;

export const marksOffline = (result: ApiResult, connectivityCheck: boolean): boolean =>
  result.kind === 'no-answer' || (connectivityCheck && result.status >= 500);

/** The time limit given to a call that brought none, or null. */
export const plainCallTimeoutMs = (
  method: string | null | undefined,
  isApiCall: boolean,
  hasOwnSignal: boolean,
): number | null =>
  isApiCall && !hasOwnSignal && (method || 'GET').toUpperCase() === 'GET'
    ? PLAIN_GET_TIMEOUT_MS
    : null;

export type BootDecision = 'online' | 'offline' | 'needs-internet' | 'signed-out' | 'failed';

export function bootDecision(result: ApiResult, hasSavedStores: boolean): BootDecision {
  if (result.kind === 'no-answer' || result.status >= 500) {
    return hasSavedStores ? 'offline' : 'needs-internet';
  }
  if (result.status === 401) return 'signed-out';
  const user = asRecord(asRecord(result.body)?.data)?.user;
  return answered(result, 200, 300) && user ? 'online' : 'failed';
}

export const isStoreCodeRequired = (result: ApiResult): boolean =>
  result.kind === 'answer' &&
  result.status === 403 &&
  asRecord(result.body)?.errorCode === 'store_code_required';

type FirstSendOutcome = 'sent' | 'unknown' | 'store-code' | 'refused';

/** How a sale's first send at checkout ended. */
export function firstSendOutcome(result: ApiResult): FirstSendOutcome {
  if (isSuccess(result)) return 'sent';
  if (isUnsettled(result)) return 'unknown';
  return isStoreCodeRequired(result) ? 'store-code' : 'refused';
}

type SenderStep = 'sent' | 'stop-retry-later' | 'stop-signed-out' | 'wait-store-code' | 'failed';

/** How one send of the background sender ended. */
export function senderStep(result: ApiResult): SenderStep {
  if (isSuccess(result)) return 'sent';
  if (isUnsettled(result)) return 'stop-retry-later';
  if (answered(result, 401, 402)) return 'stop-signed-out';
  return isStoreCodeRequired(result) ? 'wait-store-code' : 'failed';
}

/** The back-off after this many stops in a row, the one just met included. */
export function retryDelayMs(stopsInARow: number): number {
  const minutes = FIRST_RETRY_MINUTES[Math.max(stopsInARow, 1) - 1] ?? LONGEST_RETRY_MINUTES;
  return minutes * MINUTE_MS;
}

interface SenderStart {
  force: boolean;
  isOffline: boolean;
  now: number;
  /** 0 while no back-off is running. */
  nextTryAt: number;
  /** The running back-off was started by an answer of the service, not by a missing one. */
  lastStopWasServerError: boolean;
}

export function senderMayStart(start: SenderStart): boolean {
  const backingOff = start.now < start.nextTryAt;
  if (start.force) return !(backingOff && start.lastStopWasServerError);
  return !start.isOffline && !backingOff;
}

type UserId = number | string | null | undefined;

export function senderUserMatches(
  candidate: UserId,
  savedCopiesUser: UserId,
  signedInUser: UserId,
): boolean {
  if (candidate == null || savedCopiesUser == null || signedInUser == null) return false;
  const id = Number(candidate);
  return Number.isFinite(id) && Number(savedCopiesUser) === id && Number(signedInUser) === id;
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

/** What the customer owes after a sale, as the answer tells it, or null. */
export function customerOwesFrom(body: unknown): string | null {
  const owes = asRecord(asRecord(body)?.data)?.customerOwes;
  if (typeof owes === 'number') return Number.isFinite(owes) ? owes.toFixed(2) : null;
  if (typeof owes !== 'string') return null;
  const text = owes.trim();
  return text !== '' && Number.isFinite(Number(text)) ? text : null;
}
