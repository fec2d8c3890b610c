/*
 * Checks how the write hook sorts the end of a request into `done`, `refused`, `unknown` or
 * `late`, and when it frees the button and the screen. The tests hand `run` a sender and a set of
 * mocks, end the promise themselves and look at which mock was called. Real timers are in use
 * except in the test of the stalled line, which switches to fake ones and back.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useWrite } from '../feedback/useWrite';
import { judgeOnceOnly } from '../feedback/writeOutcomes';
import { useAppNavigation } from '../navigation/appRoutes';
import { renderScreen } from '../testing/renderScreen';

const outcomes = () => ({ done: jest.fn(), refused: jest.fn(), unknown: jest.fn() });

test('a second press while a write is under way sends nothing', async () => {
  const { result } = renderHook(() => useWrite());
  // Does nothing until `send` is called; its promise then puts the real resolver here, so the test
  // can answer after both presses.
  let answer = (_: { success: boolean }) => {};
  const send = jest.fn(
    () =>
      new Promise<{ success: boolean }>((resolve) => {
        answer = resolve;
      }),
  );
  const told = outcomes();
  const { run } = result.current;
  await act(async () => {
    run(send, told);
    run(send, told);
  });
  expect(result.current.busy).toBe(true);
  await act(async () => answer({ success: true }));
  expect(send).toHaveBeenCalledTimes(1);
  expect(told.done).toHaveBeenCalledTimes(1);
  expect(result.current.busy).toBe(false);
});

type Answer = { success?: boolean; httpStatus?: number; message?: string };

// By this judgement an answer with status 500 is still a refusal, and only a promise that fails is
// unknown. `judgeOnceOnly`, tested further down, is stricter.
test.each<[string, () => Promise<Answer>]>([
  ['done', async () => ({ success: true })],
  ['done', async () => ({ httpStatus: 204 })],
  ['refused', async () => ({ success: false, httpStatus: 200 })],
  ['refused', async () => ({ httpStatus: 500, message: 'Server Error' })],
  ['refused', async () => ({ message: 'Server Error' })],
  ['unknown', () => Promise.reject(new Error('No answer'))],
])('tells how a write ended: %s (%#)', async (outcome, send) => {
  const { result } = renderHook(() => useWrite());
  const told = outcomes();
  await act(() => result.current.run(send, told));
  // Keeps the names of the handlers that were called, so comparing with a list of one also proves
  // that no other was called.
  const called = Object.entries(told).filter(([, handler]) => handler.mock.calls.length > 0);
  expect(called.map(([name]) => name)).toEqual([outcome]);
});

test('a fault while dealing with the answer is no missing answer, and frees the button', async () => {
  const { result } = renderHook(() => useWrite());
  const told = outcomes();
  told.done.mockImplementation(() => {
    throw new Error('fault');
  });
  await act(async () => {
    await expect(result.current.run(async () => ({ success: true }), told)).rejects.toThrow(
      'fault',
    );
  });
  expect(told.unknown).not.toHaveBeenCalled();
  expect(result.current.busy).toBe(false);
});

// Where recording twice would do harm, a server error such as 502 leaves the outcome open, and so
// does a `success: false` under status 200, which the table above counts as refused.
test.each<[string, Answer]>([
  ['done', { success: true, httpStatus: 201 }],
  ['refused', { success: false, httpStatus: 422 }],
  ['unknown', { success: false, httpStatus: 502 }],
  ['unknown', { success: false, httpStatus: 200 }],
  ['unknown', { success: true, httpStatus: 302 }],
])('calls %s what must not be recorded twice (%#)', (outcome, answer) => {
  expect(judgeOnceOnly(answer)).toBe(outcome);
});

test('a stalled line frees the screen, and what arrives later still counts', async () => {
  jest.useFakeTimers();
  const { result } = renderHook(() => useWrite());
  const told = { ...outcomes(), late: jest.fn() };
  let answer = (_: Answer) => {};
  const stalled = () =>
    new Promise<Answer>((resolve) => {
      answer = resolve;
    });
  act(() => void result.current.run(stalled, told));
  // After 45 seconds the write counts as unknown and the button is free, although the promise is
  // still open.
  await act(() => jest.advanceTimersByTimeAsync(45_000));
  expect(told.unknown).toHaveBeenCalledTimes(1);
  expect(result.current.busy).toBe(false);
  // The answer has missed its time, so it goes to `late`; `done` stays uncalled even though the
  // write succeeded.
  await act(async () => answer({ success: true }));
  expect(told.late).toHaveBeenCalledTimes(1);
  expect(told.done).not.toHaveBeenCalled();
  jest.useRealTimers();
});

/**
 * 'Saved' is drawn by the screen at all times and says nothing about the write: it only marks that
 * the screen is there.
 */
const inTheScreen = () => screen.queryByText('Saved') !== null;

function SavingScreen() {
  const navigation = useAppNavigation();
  const save = useWrite({ stay: 'Saving, please wait.' });
  const press = () =>
    save.run(() => sent, { ...outcomes(), done: () => save.leave(navigation.goBack, 500) });
  return (
    <>
      <Text>Saved</Text>
      <Text onPress={() => void press()}>Save</Text>
      <Text onPress={navigation.goBack}>Back</Text>
    </>
  );
}
/**
 * Read when Save is pressed, not when the screen is drawn, so it is enough that the test sets it
 * before pressing.
 */
let sent: Promise<Answer>;

test('keeps the user on the screen until the write is done, then goes back', async () => {
  let answer = (_: Answer) => {};
  sent = new Promise((resolve) => {
    answer = resolve;
  });
  renderScreen('AddExpenseScreen', SavingScreen);
  fireEvent.press(screen.getByText('Save'));
  fireEvent.press(screen.getByText('Back'));
  await screen.findByText('Saving, please wait.');
  expect(inTheScreen()).toBe(true);
  await act(async () => answer({ success: true }));
  // Leaving takes some real time, so the check is repeated until the screen has gone.
  await waitFor(() => expect(inTheScreen()).toBe(false));
});
