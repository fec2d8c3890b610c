import type { ApiResult } from '../../server/envelope';
import { bootDecision } from '../boot/bootDecision';

const answer = (status: number, body: unknown = null): ApiResult => ({
  kind: 'answer',
  status,
  body,
});
const noAnswer: ApiResult = { kind: 'no-answer', message: 'Could not reach the server.' };

it.each([
  [noAnswer, true, 'offline'],
  [answer(503), true, 'offline'],
  [answer(503), false, 'needs-internet'],
  [answer(401), true, 'signed-out'],
  [answer(200, { data: { user: { id: 1 } } }), false, 'online'],
  [answer(200, { data: {} }), true, 'failed'],
  [answer(403, {}), true, 'failed'],
  [answer(403), true, 'offline'],
  [answer(200), true, 'offline'],
  [answer(429, {}), true, 'offline'],
])('a start answered %j with saved stores %s is %s', (result, saved, decision) => {
  expect(bootDecision(result, saved)).toBe(decision);
});
