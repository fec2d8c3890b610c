import { type ApiEnvelope, asRecord, firstErrorText } from '../../server/envelope';
import type { TwoFactorChallenge } from '../../state/records';
import { westernDigits } from '../../ui/text/typedNumbers';

export const CODE_LENGTH = 6;
const DEFAULT_RESEND_SECONDS = 60;

/** What the service says about an e-mailed code; the last four stand beside the envelope's own fields. */
export interface CodeAnswer<T = unknown> extends ApiEnvelope<T> {
  retryAfterSeconds?: unknown;
  challengeId?: unknown;
  sentTo?: unknown;
  expiresAt?: unknown;
  resendAfterSeconds?: unknown;
}

type CodeCheckStep = 'ok' | 'start-over' | 'try-again';

export const cleanCode = (typed: string | null | undefined): string =>
  westernDigits(typed ?? '')
    .replace(/[^0-9]/g, '')
    .slice(0, CODE_LENGTH);

export const isWholeCode = (typed: string | null | undefined): boolean =>
  cleanCode(typed).length === CODE_LENGTH;

export function sentToText(address: unknown, tail = 'Enter it below.'): string {
  const known = typeof address === 'string' && address.trim();
  return `We sent a code to ${known || 'your email'}. ${tail}`.trim();
}

/** The text to show for an answer, message first; `apiErrorText` looks at the errors first. */
export function answerMessage(
  body: Pick<ApiEnvelope, 'message' | 'errors'> | null | undefined,
  fallback: string,
): string {
  const message: unknown = body?.message;
  if (typeof message === 'string' && message.trim() !== '') return message;
  return firstErrorText(body?.errors) ?? fallback;
}

/** Whole seconds, rounded up; null when the value names no wait. */
function secondsOf(value: unknown): number | null {
  if (typeof value === 'string' ? value.trim() === '' : typeof value !== 'number') return null;
  const seconds = Number(value);
  return Number.isFinite(seconds) && seconds >= 0 ? Math.ceil(seconds) : null;
}

const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** The second step that an answer to a sign-in asks for, or null when it asks for none. */
export function twoFactorChallengeFrom(body: CodeAnswer | null): TwoFactorChallenge | null {
  if (body?.errorCode !== 'two_factor_required') return null;
  const challengeId = textOrNull(body.challengeId);
  if (!challengeId) return null;
  return {
    challengeId,
    sentTo: textOrNull(body.sentTo),
    expiresAt: textOrNull(body.expiresAt),
    resendAfterSeconds: secondsOf(body.resendAfterSeconds) ?? DEFAULT_RESEND_SECONDS,
  };
}

/** A missing body counts by its status alone. */
export const isOkAnswer = (httpStatus: number, body: ApiEnvelope | null): boolean =>
  httpStatus >= 200 && httpStatus < 300 && body?.success !== false;

const OVER = ['code_locked', 'challenge_invalid'];

export function codeCheckStep(
  httpStatus: number,
  body: ApiEnvelope | null,
  mayStartOver: boolean,
): CodeCheckStep {
  if (isOkAnswer(httpStatus, body)) return 'ok';
  return mayStartOver && OVER.includes(body?.errorCode ?? '') ? 'start-over' : 'try-again';
}

/** How long to wait before a new code may be asked for, after a refusal as after a success. */
export function resendWaitSeconds(body: CodeAnswer | null): number {
  if (body?.errorCode === 'code_not_sent') return 0;
  return (
    secondsOf(asRecord(body?.data)?.resendAfterSeconds) ??
    secondsOf(body?.retryAfterSeconds) ??
    DEFAULT_RESEND_SECONDS
  );
}

export const secondsLeft = (endMs: number, nowMs: number): number =>
  Math.max(0, Math.ceil((endMs - nowMs) / 1000));

export const resendLabel = (left: number): string =>
  left > 0 ? `Resend in ${left} s` : 'Resend code';
