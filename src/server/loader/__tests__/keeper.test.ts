import { savedCopies } from '../../../offline/savedCopies';
import { storeCodeGate } from '../../../offline/storeCodeGate';
import { isInBackground, onForeground } from '../../../platform/appState';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../../state/appStates';
import type { Store } from '../../../state/records';
import { setAppState } from '../../../state/slices/appSlice';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { setOffline, setOnline } from '../../../state/slices/offlineSlice';
import { store } from '../../../state/store';
import {
  askingFor,
  isInDoubt,
  keepInSight,
  noteOwnChange,
  readAgain,
  readInDoubt,
  readNow,
  readOnceRested,
} from '../keeper';

let mockIsReached = true;
jest.mock('../../../offline/connectivityWatch', () => ({ probe: async () => mockIsReached }));
jest.mock('../../../platform/appState', () => ({
  isInBackground: jest.fn(() => false),
  onForeground: jest.fn(),
}));
const [[comeToForeground] = [() => {}]] = jest.mocked(onForeground).mock.calls;

const STORE = 12;
const open = (storeId: number) => store.dispatch(setActiveStore({ storeId } as Store));

/** A list whose questions are answered, or fail, when the test says so. Without records it is refused. */
function aList(records?: number) {
  const questions: ((isAnswered: boolean) => void)[] = [];
  const load = async (storeId: number) => {
    const question = askingFor(load, storeId);
    const isAnswered = await new Promise<boolean>((end) => questions.push(end));
    if (isAnswered) question.answered(records && Array(records));
    question.end();
  };
  return {
    load,
    asked: () => questions.length,
    async end(place: number, isAnswered: boolean) {
      questions[place]?.(isAnswered);
      await jest.advanceTimersByTimeAsync(0);
    },
  };
}

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const MINUTE = 60_000;

beforeEach(() => {
  jest.useFakeTimers();
  mockIsReached = true;
  savedCopies.setUser(5);
  store.dispatch(setOnline());
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  open(STORE);
});
afterEach(() => jest.useRealTimers());

type List = ReturnType<typeof aList>;

test.each<{ when: string; happens: (list: List) => Promise<void>; asks: number }>([
  {
    when: 'it was answered and nothing has happened since',
    happens: (list) => list.end(0, true),
    asks: 1,
  },
  {
    when: 'something was told to have changed while it was on its way',
    happens: async (list) => {
      readAgain(STORE, list.load);
      readAgain(STORE, list.load);
      await list.end(0, true);
    },
    asks: 2,
  },
  {
    when: 'the user changed it while it was on its way',
    happens: async (list) => {
      noteOwnChange(list.load, STORE);
      await list.end(0, true);
    },
    asks: 2,
  },
  {
    when: 'the user changed it while nothing was on its way',
    happens: async (list) => {
      await list.end(0, true);
      noteOwnChange(list.load, STORE);
    },
    asks: 1,
  },
  {
    when: 'a later question was answered and this one was lost',
    happens: async (list) => {
      void list.load(STORE);
      await list.end(1, true);
      await list.end(0, false);
    },
    asks: 2,
  },
  {
    when: 'only the answer to an earlier question came',
    happens: async (list) => {
      void list.load(STORE);
      await list.end(1, false);
      await list.end(0, true);
    },
    asks: 3,
  },
])('is asked for $asks times when $when', async ({ happens, asks }) => {
  const list = aList();
  void list.load(STORE);
  await happens(list);
  await pass(MINUTE);
  expect(list.asked()).toBe(asks);
});

test.each([
  ['each failure looks like a lost line', () => {}],
  ['a screen asks for it whenever the line seems lost', readAgain],
])('what keeps failing is asked for ever more rarely, also when %s', async (_when, whenOffline) => {
  const list = aList();
  void list.load(STORE);
  for (let second = 0; second < 120; second += 1) {
    store.dispatch(setOffline('2026-01-01T08:00:00Z'));
    whenOffline(STORE, list.load);
    await list.end(list.asked() - 1, false);
    whenOffline(STORE, list.load);
    store.dispatch(setOnline());
    await pass(1000);
  }
  expect(list.asked()).toBeGreaterThan(4);
  expect(list.asked()).toBeLessThan(9);
});

test('a try of the user stands for the one that was due meanwhile', async () => {
  const list = aList();
  void list.load(STORE);
  await list.end(0, false);
  await pass(2_900);
  void list.load(STORE);
  await pass(500);
  await list.end(1, false);
  expect(list.asked()).toBe(2);
});

test.each([
  { holds: 100, restsFor: MINUTE },
  { holds: 10_000, restsFor: 1_000_000 },
])(
  'a list of $holds records that others may have changed rests for $restsFor ms, and until it is in sight',
  async ({ holds, restsFor }) => {
    const list = aList(holds);
    void list.load(STORE);
    await list.end(0, true);
    const lookAway = keepInSight((load) => load === list.load);
    readOnceRested(STORE, list.load);
    await pass(restsFor - 1);
    readOnceRested(STORE, list.load);
    expect(list.asked()).toBe(1);
    await pass(1);
    expect(list.asked()).toBe(2);

    await list.end(1, true);
    lookAway();
    readOnceRested(STORE, list.load);
    await pass(10 * restsFor);
    expect(list.asked()).toBe(2);
    keepInSight((load) => load === list.load);
    await pass(0);
    expect(list.asked()).toBe(3);

    await list.end(2, false);
    readOnceRested(STORE, list.load);
    await pass(0);
    expect(list.asked()).toBe(4);
    await list.end(3, true);
    readAgain(STORE, list.load);
    await pass(0);
    expect(list.asked()).toBe(5);
  },
);

test('a list that rests is read at once for a user who waits for it, and only while it is missing', async () => {
  const list = aList();
  void list.load(STORE);
  readNow(list.load);
  await pass(0);
  expect(list.asked()).toBe(1);
  await list.end(0, false);
  readNow(list.load);
  await pass(0);
  expect(list.asked()).toBe(2);
  await list.end(1, true);
  readNow(list.load);
  await pass(MINUTE);
  expect(list.asked()).toBe(2);
});

test('what others may have done is read for who comes to a list or leaves it open, and for nobody else', async () => {
  const list = aList();
  const look = () => keepInSight((load) => load === list.load);
  const answer = () => list.end(list.asked() - 1, true);
  void list.load(STORE);
  await answer();
  await pass(10 * MINUTE);
  expect(list.asked()).toBe(1);

  for (const [rest, asks] of [
    [0, 2],
    [MINUTE - 1, 2],
    [1, 3],
  ] as const) {
    await pass(rest);
    const lookAway = look();
    readNow(list.load);
    await pass(0);
    expect(list.asked()).toBe(asks);
    await answer();
    lookAway();
  }

  look();
  const openFor = async (minutes: number) => {
    const before = list.asked();
    for (let minute = 0; minute < minutes; minute += 1) {
      await pass(MINUTE);
      await answer();
    }
    return list.asked() - before;
  };
  expect(await openFor(2)).toBe(1);
  // Each time costs the user's data.
  expect(await openFor(600)).toBeLessThan(45);

  jest.mocked(isInBackground).mockReturnValue(true);
  expect(await openFor(60)).toBe(0);
  jest.mocked(isInBackground).mockReturnValue(false);
  storeCodeGate.report(40);
  storeCodeGate.dismiss(40);
  comeToForeground();
  await pass(0);
  await answer();
  expect(await openFor(2)).toBe(1);

  storeCodeGate.report(STORE);
  storeCodeGate.dismiss(STORE);
  expect(await openFor(60)).toBe(0);
  storeCodeGate.clear();
});

test('what is missing is read as soon as the service is reached again, in the open store only', async () => {
  const [here, elsewhere] = [aList(), aList()];
  mockIsReached = false;
  store.dispatch(setOffline('2026-01-01T08:00:00Z'));
  readAgain(STORE, here.load);
  readAgain(40, elsewhere.load);
  await pass(10 * MINUTE);
  expect(here.asked()).toBe(0);
  store.dispatch(setOnline());
  await pass(0);
  expect(here.asked()).toBe(1);
  expect(elsewhere.asked()).toBe(0);
  store.dispatch(setAppState('elsewhere' as never));
  open(40);
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  await pass(0);
  expect(elsewhere.asked()).toBe(1);
});

test('a list in doubt says so to its own user, in its own store, until a question asked later is answered', async () => {
  const list = aList();
  void list.load(STORE);
  void readInDoubt(() => list.load(STORE));
  expect(isInDoubt(list.load)).toBe(true);
  await list.end(0, true);
  expect(isInDoubt(list.load)).toBe(true);

  open(40);
  expect(isInDoubt(list.load)).toBe(false);
  open(STORE);
  savedCopies.setUser(9);
  expect(isInDoubt(list.load)).toBe(false);
  savedCopies.setUser(5);
  expect(isInDoubt(list.load)).toBe(true);
  await list.end(1, true);
  expect(isInDoubt(list.load)).toBe(false);
});
