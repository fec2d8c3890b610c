import { logFailure } from '../../platform/log';
import { type ApiEnvelope, apiErrorText, UNREADABLE } from '../../server/envelope';
import { showMessage } from './messages';

export type WriteAnswer = { success?: boolean; httpStatus?: number; errorCode?: string };
export type WriteOutcome = 'done' | 'refused' | 'unknown';
export type Judge<T> = (answer: T) => WriteOutcome;

const within = ({ httpStatus = 0 }: WriteAnswer, from: number, below: number): boolean =>
  httpStatus >= from && httpStatus < below;

/** An answer without `success` counts by its status, so that an error page is never a success. */
export const isAccepted = (answer: WriteAnswer): boolean =>
  answer.success ?? within(answer, 200, 300);

export const judgeAnswer: Judge<WriteAnswer> = (answer) =>
  isAccepted(answer) ? 'done' : 'refused';

/**
 * The service's own word counts, whatever the status. Without one, an error page or a failing server
 * doesn't tell whether the request was carried out; nor does a success that lacks its record.
 */
export function judgeSent(answer: WriteAnswer, hasRecord = true): WriteOutcome {
  if (within(answer, 400, 500)) return 'refused';
  if (answer.success === false) return answer.errorCode === UNREADABLE ? 'unknown' : 'refused';
  return (answer.success || within(answer, 200, 300)) && hasRecord ? 'done' : 'unknown';
}

/** For a call that has its own sign of success. */
export const doneWhen =
  <T>(isDone: (answer: T) => boolean): Judge<T> =>
  (answer) =>
    isDone(answer) ? 'done' : 'refused';

/**
 * For what must never be recorded twice. Only a clean success is done and only a 4xx a refusal: after
 * anything else the service may have recorded it, and the user must not be told that it did not. Where a
 * success brings the record with it, say whether it did.
 */
export function judgeOnceOnly(answer: WriteAnswer, hasRecord = true): WriteOutcome {
  if (answer.success === true && hasRecord && within(answer, 200, 300)) return 'done';
  return within(answer, 400, 500) ? 'refused' : 'unknown';
}

interface FailureTexts {
  /** Said when the service gives no reason of its own. */
  refused: string;
  /** Said when no answer came; the same as for a refusal when left out. */
  unknown?: string;
  log: string;
  /** What to say of a refusal; the service's own text, as a rule. */
  reason?: (answer: ApiEnvelope, refused: string) => string;
  /** Where to say it, when not at the foot of the app. */
  tell?: (text: string) => void;
  /** Without an answer it may have been done all the same; this reads anew what would show it. */
  lookAgain?: () => Promise<unknown>;
}

/** Tells the user that a write failed, in that write's own words: `...tellFailure({ … })`. */
export const tellFailure = ({
  refused,
  unknown = refused,
  log,
  reason = apiErrorText,
  tell = showMessage,
  lookAgain,
}: FailureTexts) => ({
  refused: (answer: ApiEnvelope) => tell(reason(answer, refused)),
  unknown: (error: unknown) => {
    logFailure(log, error);
    tell(unknown);
    lookAgain?.().catch(() => {});
  },
});
