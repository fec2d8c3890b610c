/*
 * Tests one reading of the service's clock and the banner built from it. The readings are fed in
 * through the two arguments of readClockOffset, so neither the network nor the real time plays a
 * part.
 */
import type { ApiResult } from '../../../server/envelope';
import { CLOCK_TOLERANCE_MS, isClockWrong, readClockOffset } from '../clockOffset';
import { clockBanner } from '../clockWarning';

const answer = (epochMs: unknown, status = 200): ApiResult => ({
  kind: 'answer',
  status,
  body: { success: true, data: { epochMs } },
});

// In the first row the midpoint of 1000 and 1003 is 1001.5, and 2000 - 1001.5 = 998.5 rounds to
// 999. A round trip of exactly 30,000 ms still counts; one more gives null.
test.each([
  ['the midpoint, halves upward', 1003, answer(2000), 999],
  ['a round trip of 30 s', 31_000, answer(16_000), 0],
  ['a slower answer', 31_001, answer(16_000), null],
  ['a clock set back meanwhile', 999, answer(2000), null],
  ['a time sent as text', 1003, answer('2000'), null],
  ['another status', 1003, answer(2000, 201), null],
  ['no answer', 1003, { kind: 'no-answer', message: '' } as ApiResult, null],
])('clock reading: %s', async (_name, answeredAt, result, expected) => {
  // The clock is read once before asking and once after the answer, so the order of this list
  // matters.
  const times = [1000, answeredAt];
  expect(
    await readClockOffset(
      async () => result,
      () => times.shift() ?? 0,
    ),
  ).toBe(expected);
});

test('the clock counts as wrong beyond five minutes either way', () => {
  const offsets = [0, CLOCK_TOLERANCE_MS, CLOCK_TOLERANCE_MS + 1];
  expect(offsets.map(isClockWrong)).toEqual([false, false, true]);
  expect(offsets.map((offset) => isClockWrong(-offset))).toEqual([false, false, true]);
});

test('the banner names the phone’s time first, then the true one', () => {
  const now = new Date(2025, 2, 5, 9, 7).getTime();
  expect(clockBanner(10 * 60_000, now, 'android')).toEqual({
    title: "Your phone's date or time is wrong.",
    text: 'It says 05 Mar 2025, 09:07. The time is 05 Mar 2025, 09:17. Set the right date, time and time zone so sales and totals get the right dates.',
    opensDateSettings: true,
  });
  // Within five minutes of 1 to 23 whole hours reads as a wrong zone. 2.5 hours rounds to 3 and
  // misses by 30 minutes.
  const HOUR = 60 * 60_000;
  const zones = [2 * HOUR + 60_000, -HOUR, 24 * HOUR, 2.5 * HOUR].map((offset) =>
    /^Its time zone/.test(clockBanner(offset, now, 'android')?.text ?? ''),
  );
  expect(zones).toEqual([true, true, false, false]);
});
