import { type OnceOnlyOutcome, onceOnlyIds } from '../onceOnly';

let mockCount = 0;
jest.mock('../../platform/random', () => ({
  randomUuid: () => {
    mockCount += 1;
    return `id-${mockCount}`;
  },
}));

/** Sends the same write with each outcome in turn, and tells whether its id is used again afterwards. */
function keptAfter(refusalSettles: boolean, outcomes: OnceOnlyOutcome[]): boolean {
  const ids = onceOnlyIds({ refusalSettles });
  const { id } = ids.opening(3, 12);
  for (const outcome of outcomes) {
    ids.sent(3, 12, id);
    ids.answered(3, 12, outcome);
  }
  const reopened = ids.opening('3', '12');
  expect(reopened.id === id).toBe(reopened.kept);
  return reopened.kept;
}

test.each<[kept: boolean, refusalSettles: boolean, outcomes: OnceOnlyOutcome[]]>([
  [false, true, []],
  [false, true, ['done']],
  [true, true, ['unknown']],
  [false, true, ['refused']],
  [true, true, ['unknown', 'refused']],
  [false, true, ['unknown', 'refused', 'done']],
  [true, false, ['refused']],
  [false, false, ['refused', 'done']],
])('keeps the id: %s (a refusal settles: %s) after %j', (kept, refusalSettles, outcomes) => {
  expect(keptAfter(refusalSettles, outcomes)).toBe(kept);
});

test('holds one id for each store and record', () => {
  const ids = onceOnlyIds({ refusalSettles: true });
  ids.sent(3, 12, 'a');
  expect([ids.isOpen(3, 13), ids.isOpen(4, 12), ids.isOpen(3, 12)]).toEqual([false, false, true]);
});
