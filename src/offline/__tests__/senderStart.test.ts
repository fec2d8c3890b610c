import { retryDelayMs, senderMayStart, senderUserMatches } from '../senderStart';

it('backs off 1, 2, 5 and then 15 minutes', () => {
  expect([0, 1, 2, 3, 4, 9].map((stops) => retryDelayMs(stops) / 60_000)).toEqual([
    1, 1, 2, 5, 15, 15,
  ]);
});

it.each([
  ['forced, while a server error backs off', true, true, 5, true, false],
  ['forced, while a missing answer backs off, offline', true, true, 5, false, true],
  ['ordinary, offline', false, true, 0, false, false],
  ['ordinary, backing off', false, false, 5, false, false],
  ['ordinary, the back-off over', false, false, 1, true, true],
  ['ordinary, the clock set back since', false, false, 86_400_000, false, true],
])('%s', (_name, force, isOffline, nextTryAt, lastStopWasServerError, starts) => {
  const start = { force, isOffline, now: 1, nextTryAt, stopsInARow: 1, lastStopWasServerError };
  expect(senderMayStart(start)).toBe(starts);
});

it('sends only for the user who is signed in', () => {
  expect(senderUserMatches(7, '7', 7)).toBe(true);
  expect(senderUserMatches(7, 7, 8)).toBe(false);
  expect(senderUserMatches(7, 7, null)).toBe(false);
  expect(senderUserMatches(null, null, null)).toBe(false);
});
