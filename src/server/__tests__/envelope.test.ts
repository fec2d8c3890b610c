/*
 * An answer whose body is null still yields its status, while a missing answer is thrown as an
 * error with its own message.
 */
import { answerWithStatus } from '../envelope';

it('keeps the status of an unreadable answer, and throws for a missing one', () => {
  expect(answerWithStatus({ kind: 'answer', status: 200, body: null })).toEqual({
    errorCode: 'unreadable',
    httpStatus: 200,
  });
  expect(() =>
    answerWithStatus({ kind: 'no-answer', message: 'Could not reach the server.' }),
  ).toThrow('Could not reach the server.');
});
