import { act, renderHook } from '@testing-library/react-native';
import { useWrite } from '../feedback/useWrite';

const outcomes = () => ({ done: jest.fn(), refused: jest.fn(), noAnswer: jest.fn() });

test('a second press while a write is under way sends nothing', async () => {
  const { result } = renderHook(() => useWrite());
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

test.each<[string, () => Promise<Answer>]>([
  ['done', async () => ({ success: true })],
  ['done', async () => ({ httpStatus: 204 })],
  ['refused', async () => ({ success: false, httpStatus: 200 })],
  ['refused', async () => ({ httpStatus: 500, message: 'Server Error' })],
  ['refused', async () => ({ message: 'Server Error' })],
  ['noAnswer', () => Promise.reject(new Error('No answer'))],
])('tells how a write ended: %s (%#)', async (outcome, send) => {
  const { result } = renderHook(() => useWrite());
  const told = outcomes();
  await act(() => result.current.run(send, told));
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
  expect(told.noAnswer).not.toHaveBeenCalled();
  expect(result.current.busy).toBe(false);
});
