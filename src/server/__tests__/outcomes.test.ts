/*
 * Checks the decisions drawn from what the service answered or failed to answer: how a sale goes
 * on at checkout and in the background, how the app starts, when a stopped sender may try again
 * and for whom, and which text a user gets to see. Most tables feed a made-up ApiResult to a
 * function and compare the plain value that comes back.
 */
import { type ApiResult, answerWithStatus, apiErrorText } from '../envelope';
import {
  bootDecision,
  customerOwesFrom,
  firstSendOutcome,
  refusalReason,
  retryDelayMs,
  senderMayStart,
  senderStep,
  senderUserMatches,
} from '../outcomes';

const answer = (status: number, body: unknown = null): ApiResult => ({
  kind: 'answer',
  status,
  body,
});
const noAnswer: ApiResult = { kind: 'no-answer', message: 'Could not reach the server.' };
const codeNeeded = { success: false, errorCode: 'store_code_required' };

// Only a 200 with the boolean true counts as sent; the text 'true', a missing body or a 500 leave
// the outcome unknown, and the background sender stops to retry later. A 401 is a plain refusal at
// checkout, but stops the background sender as signed out rather than failing the sale.
it.each([
  [noAnswer, 'unknown', 'stop-retry-later'],
  [answer(200, { success: true }), 'sent', 'sent'],
  [answer(200, { success: 'true' }), 'unknown', 'stop-retry-later'],
  [answer(200), 'unknown', 'stop-retry-later'],
  [answer(500, { success: true }), 'unknown', 'stop-retry-later'],
  [answer(403, codeNeeded), 'store-code', 'wait-store-code'],
  [answer(403, { success: false }), 'refused', 'failed'],
  [answer(401), 'refused', 'stop-signed-out'],
  [answer(422), 'refused', 'failed'],
])('a sale answered %j is %s at checkout and %s in the background', (result, first, later) => {
  expect(firstSendOutcome(result)).toBe(first);
  expect(senderStep(result)).toBe(later);
});

// Saved stores matter when the service is down: a 503 starts offline with them and needs the
// internet without them. A 200 that names no user is a failure, not a start.
it.each([
  [noAnswer, true, 'offline'],
  [answer(503), true, 'offline'],
  [answer(503), false, 'needs-internet'],
  [answer(401), true, 'signed-out'],
  [answer(200, { data: { user: { id: 1 } } }), false, 'online'],
  [answer(200, { data: {} }), true, 'failed'],
  [answer(403), true, 'failed'],
])('a start answered %j with saved stores %s is %s', (result, saved, decision) => {
  expect(bootDecision(result, saved)).toBe(decision);
});

it('backs off 1, 2, 5 and then 15 minutes', () => {
  // Zero stops and one stop both wait 1 minute, and the wait stays at 15 from the fourth stop on.
  expect([0, 1, 2, 3, 4, 9].map((stops) => retryDelayMs(stops) / 60_000)).toEqual([
    1, 1, 2, 5, 15, 15,
  ]);
});

// The clock stands at 1, so a nextTryAt of 5 is still ahead and one of 1 is just over. Force
// passes the offline flag and a back-off after a missing answer, but not one after a server error.
it.each([
  ['forced, while a server error backs off', true, true, 5, true, false],
  ['forced, while a missing answer backs off, offline', true, true, 5, false, true],
  ['ordinary, offline', false, true, 0, false, false],
  ['ordinary, backing off', false, false, 5, false, false],
  ['ordinary, the back-off over', false, false, 1, true, true],
])('%s', (_name, force, isOffline, nextTryAt, lastStopWasServerError, starts) => {
  const start = { force, isOffline, now: 1, nextTryAt, lastStopWasServerError };
  expect(senderMayStart(start)).toBe(starts);
});

it('sends only for the user who is signed in', () => {
  expect(senderUserMatches(7, '7', 7)).toBe(true);
  expect(senderUserMatches(7, 7, 8)).toBe(false);
  expect(senderUserMatches(7, 7, null)).toBe(false);
  // Three nulls are equal and still must not match, or a sale without a user could go out with
  // nobody signed in.
  expect(senderUserMatches(null, null, null)).toBe(false);
});

// The first text among the errors wins over the message. Errors that hold objects or an empty text
// are passed over for the message, and null marks a body with no usable text.
it.each([
  [{ errors: { name: ['Too long.', 'Bad.'] }, message: 'No.' }, 'Too long.'],
  [{ errors: ['First.'] }, 'First.'],
  [{ errors: [{ index: 0, field: 'name', message: 'Bad.' }], message: 'No.' }, 'No.'],
  [{ errors: [''], message: 'No.' }, 'No.'],
  [{ errors: { name: [] } }, null],
])('finds the text of %j', (body, text) => {
  const envelope = body as Parameters<typeof apiErrorText>[0];
  // Both functions must find the same text; they differ only in what replaces a missing one, the
  // caller's fallback or a sentence with the status.
  expect(apiErrorText(envelope, 'fallback')).toBe(text ?? 'fallback');
  expect(refusalReason(answer(409, body))).toBe(text ?? 'The server answered 409.');
});

// A number gets two decimals, while a text is trimmed and keeps its own digits. What is not a
// number, such as '4o' with a letter, gives null rather than a wrong amount.
it.each([
  [12.5, '12.50'],
  [' 40 ', '40'],
  ['12.5', '12.5'],
  ['4o', null],
  ['', null],
  [null, null],
])('reads what a customer owes from %j', (customerOwes, text) => {
  expect(customerOwesFrom({ data: { customerOwes } })).toBe(text);
});

it('keeps the status of an unreadable answer, and throws for a missing one', () => {
  expect(answerWithStatus(answer(200))).toEqual({ httpStatus: 200 });
  expect(() => answerWithStatus(noAnswer)).toThrow('Could not reach the server.');
});
