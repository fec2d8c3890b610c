import { type ApiResult, apiErrorText } from '../../server/envelope';
import { customerOwesFrom, firstSendOutcome, refusalReason, senderStep } from '../saleAnswers';

const answer = (status: number, body: unknown = null): ApiResult => ({
  kind: 'answer',
  status,
  body,
});
const noAnswer: ApiResult = { kind: 'no-answer', message: 'Could not reach the server.' };
const codeNeeded = { success: false, errorCode: 'store_code_required' };

it.each([
  [noAnswer, 'unknown', 'stop-retry-later'],
  [answer(200, { success: true }), 'sent', 'sent'],
  [answer(200, { success: 'true' }), 'unknown', 'stop-retry-later'],
  [answer(200), 'unknown', 'stop-retry-later'],
  [answer(500, { success: true }), 'unknown', 'stop-retry-later'],
  [answer(403, codeNeeded), 'store-code', 'wait-store-code'],
  [answer(403, { success: false }), 'refused', 'failed'],
  [answer(404), 'unknown', 'stop-retry-later'],
  [answer(401), 'refused', 'stop-signed-out'],
  [answer(422, {}), 'refused', 'failed'],
  [answer(429, {}), 'unknown', 'stop-retry-later'],
])('a sale answered %j is %s at checkout and %s in the background', (result, first, later) => {
  expect(firstSendOutcome(result)).toBe(first);
  expect(senderStep(result)).toBe(later);
});

it.each([
  [{ errors: { name: ['Too long.', 'Bad.'] }, message: 'No.' }, 'Too long.'],
  [{ errors: ['First.'] }, 'First.'],
  [{ errors: [{ index: 0, field: 'name', message: 'Bad.' }], message: 'No.' }, 'No.'],
  [{ errors: [''], message: 'No.' }, 'No.'],
  [{ errors: { name: [] } }, null],
])('finds the text of %j', (body, text) => {
  const envelope = body as Parameters<typeof apiErrorText>[0];
  expect(apiErrorText(envelope, 'fallback')).toBe(text ?? 'fallback');
  expect(refusalReason(answer(409, body))).toBe(text ?? 'The server answered 409.');
});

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
