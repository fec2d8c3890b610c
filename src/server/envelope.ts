import { isRecord } from '../state/rules/isRecord';

/** What came of a request: the service answered (whatever the status), or nothing complete arrived. */
export type ApiResult =
  { kind: 'answer'; status: number; body: unknown } | { kind: 'no-answer'; message: string };

export const isAnswered = (result: ApiResult, from: number, below: number): boolean =>
  result.kind === 'answer' && result.status >= from && result.status < below;

/**
 * Whether the app counts as online. A server error comes from in front of the service as often as from itself. A
 * network's sign-in page isn't told apart here: it answers at once, and the app would turn on and off with each request.
 */
export const apiReached = (result: ApiResult): boolean => isAnswered(result, 0, 500);

/** One refused line of a document or row of an import. */
interface LineError {
  index: number;
  field?: string;
  message: string;
}

export type ApiErrors = string[] | Record<string, string[]> | LineError[];

/** The service's answer. Proxies and older servers leave fields out, so none is taken for granted. */
export interface ApiEnvelope<T = unknown> {
  success?: boolean;
  message?: string;
  data?: T | null;
  errors?: ApiErrors;
  errorCode?: string;
  /** Added on this side by the calls that keep the status. */
  httpStatus?: number;
  /** When the answer began to come. What was sent later isn't in it. */
  beganAt?: string;
}

/** The service answered a question with a no; its message is for the user. */
export class Refused extends Error {
  constructor(
    message: string,
    readonly httpStatus = 0,
  ) {
    super(message);
  }
}

/** One that fails, was too slow or has had too many requests may answer the same question next time. */
export const failsForNow = (httpStatus = 0): boolean =>
  httpStatus >= 500 || httpStatus === 408 || httpStatus === 429;

/**
 * Whoever asked learns no more than without an answer: the server fails or is too busy, or a page came in the
 * service's place, such as a network's own sign-in page or that of a proxy. A refused sign-in counts without words.
 */
export const tellsNothing = (result: ApiResult): boolean =>
  result.kind === 'no-answer' ||
  failsForNow(result.status) ||
  (result.status !== 401 && !asRecord(result.body));

/** Whether asking the same again would bring the same. */
export const isFinal = (error: unknown): boolean =>
  error instanceof Refused && !failsForNow(error.httpStatus);

/** The `errorCode` of a failure that this side made of a page that is no envelope. */
export const UNREADABLE = 'unreadable';

/** Such a server tells nothing, nor does a page in its place, such as a network's own sign-in page. */
export const isServiceAnswer = ({ errorCode, httpStatus = 0 }: ApiEnvelope): boolean =>
  !failsForNow(httpStatus) && errorCode !== UNREADABLE;

/** The user lacks the right to it. A proxy refuses alike, and so does a store that asks for its access code first. */
export const lacksRight = (answer: ApiEnvelope): boolean =>
  answer.httpStatus === 403 &&
  isServiceAnswer(answer) &&
  answer.errorCode !== 'store_code_required';

export const asRecord = (value: unknown): Record<string, unknown> | null =>
  isRecord(value) ? value : null;

/** The envelope with its status, for callers that read envelopes. A missing answer is thrown. */
export function answerWithStatus<T>(result: ApiResult): ApiEnvelope<T> & { httpStatus: number } {
  if (result.kind === 'no-answer') throw new Error(result.message);
  return { ...(asRecord(result.body) ?? { errorCode: UNREADABLE }), httpStatus: result.status };
}

/** The first text found in an `errors` value of any form, or null. */
export function firstErrorText(errors: unknown): string | null {
  let value = errors;
  while (typeof value === 'object' && value !== null) value = Object.values(value)[0];
  return typeof value === 'string' && value !== '' ? value : null;
}

/** The text to show for a failed answer. */
export const apiErrorText = (
  envelope: Pick<ApiEnvelope, 'errors' | 'message'> | null | undefined,
  fallback: string,
): string => firstErrorText(envelope?.errors) ?? (envelope?.message || fallback);

/** What helps when a server fails or has had too many requests: the line is not to blame. Null for other answers. */
export function passingTrouble(httpStatus?: number): string | null {
  if (httpStatus === 429) return 'That was too often. Wait a few minutes, then try again.';
  return failsForNow(httpStatus)
    ? 'The service has a problem, not your connection. Try again in a few minutes.'
    : null;
}

/** What a reading fails with when the answer lacks what was asked for. */
export const refusalOf = (answer: ApiEnvelope, fallback: string): Refused =>
  new Refused(apiErrorText(answer, fallback), isServiceAnswer(answer) ? answer.httpStatus : 500);
