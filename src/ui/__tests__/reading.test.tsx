import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { onForeground } from '../../platform/appState';
import { Refused } from '../../server/envelope';
import { readData } from '../reading/answers';
import { type Page, usePagedList } from '../reading/usePagedList';
import { useReading } from '../reading/useReading';

jest.mock('../../offline/connectivityWatch', () => ({ probe: async () => true }));
jest.mock('../../platform/appState', () => ({
  isInBackground: () => false,
  onForeground: jest.fn(() => () => {}),
}));

beforeEach(() => jest.spyOn(console, 'error').mockImplementation());
afterEach(() => jest.restoreAllMocks());

interface ScreenAsking {
  rerender: (props: { question: string | null }) => void;
  unmount: () => void;
}

/** Requests that answer when the test says so, in the order they were made. */
function requests<T>() {
  const waiting: { answer: (value: T) => void; fail: (error: Error) => void }[] = [];
  const ask = () => new Promise<T>((answer, fail) => void waiting.push({ answer, fail }));
  return { ask, waiting };
}

test('only the answer to the latest question shows, and it outlives a failed reload', async () => {
  const { ask, waiting } = requests<string>();
  const { result, rerender } = renderHook(
    ({ question }: { question: string }) =>
      useReading({ question, read: ask, failure: 'Could not load the customer' }),
    { initialProps: { question: 'A' } },
  );
  rerender({ question: 'B' });
  await act(async () => waiting[1]?.answer('B'));
  await act(async () => waiting[0]?.answer('A'));
  expect(result.current.data).toBe('B');

  act(() => void result.current.reload());
  await act(async () => waiting[2]?.fail(new Error('line cut')));
  expect(result.current).toMatchObject({
    data: 'B',
    loading: false,
    error: 'Could not reach the server. Check your connection and try again.',
  });
});

test('a refusal is shown in its own words', () => {
  expect(() => readData({ success: false, message: 'No such shift' }, 'Failed')).toThrow(
    'No such shift',
  );
  expect(() => readData({ success: true, data: null }, 'Failed')).toThrow('Failed');
});

test('a list grows by pages, never mixes two questions and shows no row twice', async () => {
  const { ask, waiting } = requests<Page<{ id: number }>>();
  const { result, rerender } = renderHook(
    ({ question }: { question: string }) =>
      usePagedList({ question, readPage: ask, idOf: (row) => row.id, failure: 'Failed' }),
    { initialProps: { question: 'all' } },
  );
  const ids = () => result.current.rows.map(({ id }) => id);
  const rows = (...shown: number[]) => shown.map((id) => ({ id }));
  await act(async () => waiting[0]?.answer({ rows: rows(1, 2), total: 4 }));

  // A record made meanwhile has moved the second to the next page.
  act(() => result.current.showMore());
  act(() => result.current.showMore());
  expect(waiting).toHaveLength(2);
  await act(async () => waiting[1]?.answer({ rows: rows(2, 3), total: 4 }));
  expect(ids()).toEqual([1, 2, 3]);

  act(() => result.current.showMore());
  rerender({ question: 'rice' });
  await act(async () => waiting[3]?.answer({ rows: rows(7) }));
  await act(async () => waiting[2]?.answer({ rows: rows(4), total: 4 }));
  expect(ids()).toEqual([7]);
  expect(result.current.hasMore).toBe(false);
});

test('a read that fails as the phone goes offline still says so, and stops waiting', async () => {
  const { ask, waiting } = requests<Page<{ id: number }>>();
  const initialProps: { question: string | null } = { question: 'all' };
  const failure = 'Could not load the moves';
  const list = renderHook(
    ({ question }: typeof initialProps) =>
      usePagedList({ question, readPage: ask, idOf: (row) => row.id, failure }),
    { initialProps },
  );
  const reading = renderHook(
    ({ question }: typeof initialProps) => useReading({ question, read: ask, failure }),
    { initialProps },
  );
  for (const { rerender } of [list, reading]) rerender({ question: null });
  await act(async () => {
    for (const { fail } of waiting) fail(new Error('line cut'));
  });
  const error = 'Could not reach the server. Check your connection and try again.';
  expect(list.result.current).toMatchObject({ running: null, error });
  expect(reading.result.current).toMatchObject({ loading: false, error });
});

describe('what got no answer is read again', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const lost = new Error('line cut');

  test('until the service has answered, with the error in sight and nothing flickering', async () => {
    const { ask, waiting } = requests<string>();
    const { result } = renderHook(() =>
      useReading({ question: 'A', read: ask, failure: 'Could not load the customer' }),
    );
    await act(async () => waiting[0]?.fail(lost));
    const shown = result.current;
    await pass(3_000);
    expect(waiting).toHaveLength(2);
    expect(result.current).toBe(shown);
    await act(async () => waiting[1]?.answer('A'));
    expect(result.current).toMatchObject({ data: 'A', error: null });
    await pass(600_000);
    expect(waiting).toHaveLength(2);
  });

  test.each<{ when: string; error: Error; happens: (screen: ScreenAsking) => void }>([
    { when: 'the service refused', error: new Refused('No', 403), happens: () => {} },
    { when: 'the screen was left', error: lost, happens: ({ unmount }) => unmount() },
    {
      when: 'the screen asks nothing now',
      error: lost,
      happens: ({ rerender }) => rerender({ question: null }),
    },
    { when: 'a loader does that', error: lost, happens: () => {} },
  ])('but not when $when', async ({ when, error, happens }) => {
    const { ask, waiting } = requests<string>();
    const initialProps: { question: string | null } = { question: 'A' };
    const byLoader = when === 'a loader does that';
    const screen = renderHook(
      ({ question }: typeof initialProps) =>
        useReading({ question, read: ask, failure: 'Failed', byLoader }),
      { initialProps },
    );
    await act(async () => waiting[0]?.fail(error));
    happens(screen);
    await pass(600_000);
    expect(waiting).toHaveLength(1);
  });

  test.each([
    {
      when: 'in its own time, where the lost answer itself had it asked anew',
      awayMs: 0,
      asked: 1,
    },
    { when: 'at once, where it was due while nothing could be asked', awayMs: 5_000, asked: 2 },
  ])('$when', async ({ awayMs, asked }) => {
    const { ask, waiting } = requests<string>();
    const initialProps: { question: string | null } = { question: 'A' };
    const { rerender } = renderHook(
      ({ question }: typeof initialProps) => useReading({ question, read: ask, failure: 'Failed' }),
      { initialProps },
    );
    await act(async () => waiting[0]?.fail(lost));
    rerender({ question: null });
    await pass(awayMs);
    rerender({ question: 'A' });
    expect(waiting).toHaveLength(asked);
    await pass(5_000);
    expect(waiting).toHaveLength(2);
  });

  test('and asked anew where its lost request had been overtaken by another question', async () => {
    const { ask, waiting } = requests<string>();
    const { rerender } = renderHook(
      ({ question }: { question: string }) =>
        useReading({ question, read: ask, failure: 'Failed' }),
      { initialProps: { question: 'A' } },
    );
    rerender({ question: 'B' });
    await act(async () => waiting[1]?.answer('B'));
    await act(async () => waiting[0]?.fail(lost));
    rerender({ question: 'A' });
    expect(waiting).toHaveLength(3);
  });

  test('and a further page stays one: neither the first again nor appended twice', async () => {
    const { ask, waiting } = requests<Page<{ id: number }>>();
    const readPage = jest.fn((_page: number) => ask());
    const { result } = renderHook(() =>
      usePagedList({ question: 'all', readPage, idOf: (row) => row.id, failure: 'Failed' }),
    );
    await act(async () => waiting[0]?.answer({ rows: [{ id: 1 }], total: 3 }));
    act(() => result.current.showMore());
    await act(async () => waiting[1]?.fail(lost));
    await pass(3_000);
    // The user is quicker than the answer.
    act(() => result.current.retry());
    await act(async () => waiting[2]?.answer({ rows: [{ id: 2 }], total: 3 }));
    await act(async () => waiting[3]?.answer({ rows: [{ id: 2 }], total: 3 }));
    await pass(600_000);
    expect(readPage.mock.calls).toEqual([[1], [2], [2], [2]]);
    expect(result.current).toMatchObject({ rows: [{ id: 1 }, { id: 2 }], page: 2, error: null });
  });

  test('and so is what others may have changed while the phone slept: all pages in place', async () => {
    const { ask, waiting } = requests<Page<{ id: number }>>();
    const readPage = jest.fn((_page: number) => ask());
    let isFocused = false;
    const navigation = { isFocused: () => isFocused, addListener: () => () => {} };
    const value = navigation as unknown as ComponentProps<typeof NavigationContext>['value'];
    const wrapper = ({ children }: { children: ReactNode }) => (
      <NavigationContext value={value}>{children}</NavigationContext>
    );
    const { result } = renderHook(
      () => usePagedList({ question: 'all', readPage, idOf: (row) => row.id, failure: 'Failed' }),
      { wrapper },
    );
    const wake = () =>
      act(async () => {
        for (const [listener] of jest.mocked(onForeground).mock.calls) listener();
      });
    const answer = (place: number, ...ids: number[]) =>
      act(async () => waiting[place]?.answer({ rows: ids.map((id) => ({ id })), total: 4 }));
    await answer(0, 1, 2);
    act(() => result.current.showMore());
    await answer(1, 3, 4);
    const shown = result.current;

    await pass(60_000);
    await wake();
    isFocused = true;
    expect(readPage).toHaveBeenCalledTimes(2);
    await wake();
    // The line is seldom there at once.
    await act(async () => waiting[2]?.fail(lost));
    await pass(3_000);
    await answer(3, 5, 1);
    expect(result.current).toBe(shown);
    await answer(4, 2, 3);
    expect(result.current).toMatchObject({
      rows: [{ id: 5 }, { id: 1 }, { id: 2 }, { id: 3 }],
      page: 2,
    });
    await wake();
    expect(readPage.mock.calls).toEqual([[1], [2], [1], [1], [2]]);

    // Nobody asks for a page that there no longer is.
    await pass(60_000);
    await wake();
    await act(async () => waiting[5]?.answer({ rows: [{ id: 3 }], total: 1 }));
    expect(result.current).toMatchObject({ rows: [{ id: 3 }], page: 1, hasMore: false });
    expect(readPage).toHaveBeenCalledTimes(6);
  });
});
