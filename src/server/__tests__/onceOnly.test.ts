/*
 * Checks when the id that goes with a write is used again and when a new one is made. An id comes
 * from opening, is noted by sent and is then settled or kept by answered. The later tests put a
 * test database beneath this, so that a second onceOnlyIds can stand for a restarted app and a
 * change of user can fall between a send and its answer.
 */
import type { OfflineStoreApi } from '../../offline/database/sqliteStore';
import { savedCopies } from '../../offline/savedCopies';
import { openTestStore } from '../../offline/testing/nodeSqlite';
import { type OnceOnlyOutcome, onceOnlyIds } from '../onceOnly';

let mockPhone: OfflineStoreApi;
jest.mock('../../offline/offlineStore', () => ({ offlineStore: async () => mockPhone }));

/**
 * Counting up makes each made id different, so equal ids can only mean that one was used again.
 */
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
  // The keys are text here and were numbers above; both forms must lead to the same record.
  const reopened = ids.opening('3', '12');
  expect(reopened.id === id).toBe(reopened.kept);
  return reopened.kept;
}

// A refusal settles an id only if refusalSettles is set and no earlier send ended as unknown,
// since that one may have been recorded. So 'refused' alone frees the id, 'unknown' then 'refused'
// keeps it, and 'done' frees it in both modes.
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

test('an id without an answer outlives the app, for the same user and store', async () => {
  mockPhone = await openTestStore();
  // Each start has nothing in memory, so an open id can only come from what recall reads for this
  // user and store.
  const start = async (userId: number, storeId = 3) => {
    savedCopies.setUser(userId);
    const ids = onceOnlyIds({ refusalSettles: true, keptAs: 'tries' });
    await ids.recall(storeId);
    return ids;
  };
  await (await start(5)).sent(3, 12, 'a');
  expect((await start(9)).isOpen(3, 12)).toBe(false);
  expect((await start(5, 4)).isOpen(4, 12)).toBe(false);

  const again = await start(5);
  expect(again.opening(3, 12)).toEqual({ id: 'a', kept: true });
  // The first send may have been recorded.
  again.answered(3, 12, 'refused');
  expect(again.isOpen(3, 12)).toBe(true);
  again.answered(3, 12, 'done');
  expect((await start(5)).isOpen(3, 12)).toBe(false);
});

test('an answer that comes after a sign-out settles the id for the user who sent it', async () => {
  mockPhone = await openTestStore();
  savedCopies.setUser(5);
  const ids = onceOnlyIds({ refusalSettles: true, keptAs: 'tries' });
  await ids.sent(3, 12, 'a');
  // The second id shows that settling the first removes that entry alone.
  await ids.sent(3, 13, 'b');
  savedCopies.setUser(9);
  ids.answered(3, 12, 'done');
  // The answer is not awaited above, so this turn of the event loop gives its change time to reach
  // the database.
  await new Promise(setImmediate);
  const kept = (userId: number) => mockPhone.metaGet(`tries:u${userId}:store:3`);
  expect(await kept(5)).toEqual({ 13: 'b' });
  expect((await kept(9)) ?? null).toBeNull();
});
