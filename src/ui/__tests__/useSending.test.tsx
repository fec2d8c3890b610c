import { act, renderHook } from '@testing-library/react-native';
import { currentMessage, hideMessage } from '../feedback/messages';
import { useSending } from '../feedback/useSending';

type Answer = { success?: boolean; httpStatus?: number; message?: string; errorCode?: string };

const outcomes = () => ({
  done: jest.fn(),
  refused: 'The stock was not added.',
  lost: { happened: 'The stock may have been added', look: 'look at the level' },
  lookAgain: jest.fn(),
  log: 'Could not add the stock',
});

/** A request that ends when the test says so. */
function request() {
  let end = { answer: (_: Answer) => {}, fail: () => {} };
  const sent = new Promise<Answer>((answer, reject) => {
    end = { answer, fail: () => reject(new Error('Network request failed')) };
  });
  return { send: jest.fn(() => sent), end };
}

beforeEach(() => {
  hideMessage();
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => jest.useRealTimers());

const LOST =
  "The answer didn't come. The stock may have been added: look at the level before you try again.";

test.each<[string, Answer | null, string | null]>([
  ['done', { success: true, httpStatus: 201 }, null],
  ['done', { httpStatus: 204 }, null],
  ['refused, in the words of the service', { success: false, message: 'No.' }, 'No.'],
  ['refused without a reason', { success: false }, 'The stock was not added.'],
  ['refused by its status', { httpStatus: 403 }, 'The stock was not added.'],
  ['open after a server error', { httpStatus: 500, message: 'Server Error' }, LOST],
  ['open after an unreadable page', { success: false, errorCode: 'unreadable' }, LOST],
  ['open without an answer', null, LOST],
])('a request is %s', async (outcome, answer, said) => {
  const { result } = renderHook(() => useSending());
  const told = outcomes();
  const send = answer ? async () => answer : () => Promise.reject(new Error('No answer'));
  await act(() => result.current.run(send, told));
  expect(currentMessage()?.text ?? null).toBe(said);
  expect(told.done).toHaveBeenCalledTimes(outcome === 'done' ? 1 : 0);
  expect(told.lookAgain).toHaveBeenCalledTimes(said === LOST ? 1 : 0);
});

test('the same thing is never on its way twice, not even from a screen opened anew; other things are free', async () => {
  const first = request();
  const left = renderHook(() => useSending({ things: ['stock:1:7'] }));
  act(() => void left.result.current.run(first.send, outcomes()));
  left.unmount();

  const again = renderHook(() => useSending({ things: ['stock:1:7'] }));
  const other = renderHook(() => useSending({ things: ['stock:1:8'] }));
  expect(again.result.current.busy).toBe(true);
  expect(other.result.current.busy).toBe(false);
  const second = request();
  await act(() => again.result.current.run(second.send, outcomes()));
  expect(second.send).not.toHaveBeenCalled();

  await act(async () => first.end.answer({ success: true }));
  expect(again.result.current.busy).toBe(false);
});

test('a late answer frees the way out, not the button, and counts as one in time', async () => {
  const { result } = renderHook(() => useSending({ inPlace: true }));
  const told = outcomes();
  const { send, end } = request();
  act(() => void result.current.run(send, told));
  expect(result.current.keepsUser).toBe(true);
  await act(() => jest.advanceTimersByTimeAsync(45_000));
  expect(result.current).toMatchObject({ busy: true, keepsUser: false });
  expect(result.current.problem?.text).toMatch(/^Still no answer/);

  await act(async () => end.answer({ success: true }));
  expect(told.done).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ busy: false, problem: null });
});

test('what was said of the last try goes when the next one starts', async () => {
  const { result } = renderHook(() => useSending());
  await act(() => result.current.run(() => Promise.reject(new Error('No answer')), outcomes()));
  expect(currentMessage()?.text).toBe(LOST);
  await act(() => result.current.run(async () => ({ success: true }), outcomes()));
  expect(currentMessage()).toBeNull();
});
