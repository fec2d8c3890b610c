import { isServiceAnswer, UNREADABLE } from '../../server/envelope';

export type SentAnswer = { success?: boolean; httpStatus?: number; errorCode?: string };
export type SentOutcome = 'done' | 'refused' | 'unknown';
export type Judge<T> = (answer: T) => SentOutcome;

const within = ({ httpStatus = 0 }: SentAnswer, from: number, below: number): boolean =>
  httpStatus >= from && httpStatus < below;

/** An answer without `success` counts by its status, so that an error page is never a success. */
export const isAccepted = (answer: SentAnswer): boolean =>
  answer.success ?? within(answer, 200, 300);

/**
 * The service's own word counts, whatever the status. Without one, an error page or a failing server
 * doesn't tell whether the request was carried out; nor does a success that lacks its record.
 */
export function judgeSent(answer: SentAnswer, hasRecord = true): SentOutcome {
  if (within(answer, 400, 500)) return 'refused';
  if (answer.success === false) return answer.errorCode === UNREADABLE ? 'unknown' : 'refused';
  return (answer.success || within(answer, 200, 300)) && hasRecord ? 'done' : 'unknown';
}

/** For calls that change nothing: whatever isn't a success is told in the service's own words. */
export const judgeAccepted: Judge<SentAnswer> = (answer) =>
  isAccepted(answer) ? 'done' : 'refused';

/**
 * For what must never be recorded twice. Only a clean success is done, and only a 4xx of the service itself a
 * refusal: after anything else, a proxy's page included, it may have been recorded, and the user must not be told
 * that it was not. Where a success brings the record with it, say whether it did.
 */
export function judgeOnceOnly(answer: SentAnswer, hasRecord = true): SentOutcome {
  if (answer.success === true && hasRecord && within(answer, 200, 300)) return 'done';
  return within(answer, 400, 500) && isServiceAnswer(answer) ? 'refused' : 'unknown';
}
