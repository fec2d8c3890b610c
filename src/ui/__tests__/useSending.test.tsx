/*
 * Runs the sending hook against requests whose end the tests decide, and reads the result from the
 * callbacks, the shared message and the hook's own state. The message, the user in `savedCopies`
 * and the things under way outlive a single hook, so they carry over from one mount to the next:
 * `beforeEach` hides the message, and tests that set a user set null again at their end. A request
 * that must stay open is started without awaiting `run`, and ended later inside `act`. Fake timers
 * let a test pass the 45 seconds after which the hook stops holding the user.
 */
import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { savedCopies } from '../../offline/savedCopies';
import { Button } from '../buttons/Button';
import { PickField } from '../choosing/PickField';
import { KeyboardAwareDialog } from '../dialogs/KeyboardAwareDialog';
import { judgeOnceOnly } from '../feedback/judgeAnswers';
import { currentMessage, hideMessage, showMessage } from '../feedback/messages';
import { type Sending, useSending } from '../feedback/useSending';
import { TextField } from '../forms/TextField';
import { useAppNavigation } from '../navigation/appRoutes';
import { Screen } from '../surfaces/Screen';
import { renderScreen } from '../testing/renderScreen';

/**
 * Each field is optional, so that a case can give just the part of the answer its outcome turns
 * on.
 */
type Answer = { success?: boolean; httpStatus?: number; message?: string; errorCode?: string };

/**
 * Makes new mocks on each call, so that calls counted in one test don't show in another. `lost`
 * holds the parts of a sentence, not a whole one: 'The stock has been added' comes out as "may
 * have been added" in LOST, and `look` follows after the colon.
 */
const outcomes = () => ({
  done: jest.fn(),
  refused: 'The stock was not added.',
  lost: { happened: 'The stock has been added', look: 'look at the level' } as const,
  lookAgain: jest.fn(),
  log: 'Could not add the stock',
});

/** A request that ends when the test says so. */
function request() {
  let end = { answer: (_: Answer) => {}, fail: () => {} };
  const sent = new Promise<Answer>((answer, reject) => {
    end = { answer, fail: () => reject(new Error('Network request failed')) };
  });
  // Each call of `send` gives the same promise, and the mock counts the calls, which shows whether
  // a second press got through.
  return { send: jest.fn(() => sent), end };
}

// The message lives outside the components, so one left by an earlier test would break the checks
// that nothing was said.
beforeEach(() => {
  hideMessage();
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => jest.useRealTimers());

const LOST =
  "The answer didn't come. The stock may have been added: look at the level before you try again.";

// A null answer stands for a request that fails, and a null text for silence. The rows with status
// 500 and 'unreadable' stay open although an answer came: the words 'Server Error' aren't shown,
// and `success: false` doesn't make the unreadable one a refusal.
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
  // With no message the optional chain gives undefined, which `toBe(null)` would not accept.
  expect(currentMessage()?.text ?? null).toBe(said);
  expect(told.done).toHaveBeenCalledTimes(outcome === 'done' ? 1 : 0);
  expect(told.lookAgain).toHaveBeenCalledTimes(said === LOST ? 1 : 0);
});

test('what may safely be sent again is said to be so, also after a server error', async () => {
  const { result } = renderHook(() => useSending());
  const again = "Press Save again: it won't be recorded twice.";
  const send = async () => ({ httpStatus: 502 });
  // With `again` in place of `happened` and `look`, the text is shown as it stands, and nobody is
  // sent to look.
  await act(() => result.current.run(send, { ...outcomes(), lost: { again } }));
  expect(currentMessage()?.text).toBe(again);
});

test('whoever may not look where a lost answer shows is told to ask', async () => {
  const { result } = renderHook(() => useSending());
  // No user with this right is set up here, so "look at the level" becomes "ask somebody who may
  // see the level".
  const lost = { ...outcomes().lost, right: 'inventory.view' };
  const send = () => Promise.reject(new Error('No answer'));
  await act(() => result.current.run(send, { ...outcomes(), lost }));
  expect(currentMessage()?.text).toBe(LOST.replace('look at', 'ask somebody who may see'));
});

test('the same thing is never on its way twice, not even from a screen opened anew; other things are free', async () => {
  const first = request();
  const left = renderHook(() => useSending({ things: ['stock:1:7'] }));
  // `void` drops the promise of `run`: it can't end before the test answers, so awaiting it here
  // would hang.
  act(() => void left.result.current.run(first.send, outcomes()));
  // Only the hook goes away. The request still holds 'stock:1:7', which the next mount finds busy.
  left.unmount();

  const again = renderHook(() => useSending({ things: ['stock:1:7'] }));
  const other = renderHook(() => useSending({ things: ['stock:1:8'] }));
  expect(again.result.current.busy).toBe(true);
  expect(other.result.current.busy).toBe(false);
  const second = request();
  // This `run` can be awaited, although the first request is still open, because it ends without
  // sending.
  await act(() => again.result.current.run(second.send, outcomes()));
  expect(second.send).not.toHaveBeenCalled();

  // The answer belongs to a hook that is gone, yet it frees the one now mounted for the same
  // thing.
  await act(async () => first.end.answer({ success: true }));
  expect(again.result.current.busy).toBe(false);
});

test('a button that an earlier request holds says why, for as long as that takes', async () => {
  const first = request();
  const left = renderHook(() => useSending({ things: ['stock:1:7'] }));
  act(() => void left.result.current.run(first.send, outcomes()));
  // The hook that started the request says nothing about it; only one mounted later, which finds
  // its thing held, explains why.
  expect(currentMessage()).toBeNull();
  left.unmount();

  renderHook(() => useSending({ things: ['stock:1:7'] }));
  expect(currentMessage()?.text).toMatch(
    /^An earlier request for the same thing has no answer yet/,
  );
  // The refusal comes after its form has gone, so the service's 'Too much.' is put behind a
  // sentence that names what wasn't done.
  await act(async () => first.end.answer({ success: false, message: 'Too much.' }));
  expect(currentMessage()?.text).toBe('The stock has not been added. Too much.');
});

// Both forms must end in the same text: 'Stock added' alone wouldn't tell a user who is already in
// another form which request it means.
test.each([
  ['says nothing', () => {}],
  ['has words that would fit the next form as well', () => showMessage('Stock added')],
])('whoever has left is told by name what was done, when the form %s', async (_, done) => {
  const { result, unmount } = renderHook(() => useSending());
  const { send, end } = request();
  act(() => void result.current.run(send, { ...outcomes(), done }));
  unmount();
  await act(async () => end.answer({ success: true }));
  expect(currentMessage()?.text).toBe(
    'An earlier request has been answered. The stock has been added.',
  );
});

test('what was typed during a save stays on the screen, which says that it was not saved', async () => {
  const { result } = renderHook(() => useSending());
  const { send, end } = request();
  const close = jest.fn();
  // `showsSent` reads this when it is called, so the change to 'more' below makes it return false
  // by the time the answer comes.
  let typed = 'sent';
  act(
    () =>
      void result.current.run(send, {
        ...outcomes(),
        // Says its message and asks to leave as any form would. Since the form no longer shows
        // what was sent, the message is replaced by the longer one and `close` isn't called.
        done: () => {
          showMessage('Stock added');
          return result.current.leave(close);
        },
        showsSent: () => typed === 'sent',
      }),
  );
  typed = 'more';
  await act(async () => end.answer({ success: true }));
  expect(currentMessage()?.text).toBe('The stock was added, without what you have typed since.');
  expect(close).not.toHaveBeenCalled();
});

/**
 * Gives the dialog the same props as Screen, so that one test can draw either as its frame.
 */
const InDialog = ({ children, sending }: { children: ReactNode; sending: Sending }) => (
  <KeyboardAwareDialog visible sending={sending}>
    {children}
  </KeyboardAwareDialog>
);

test.each([
  ['screen', Screen],
  ['dialog', InDialog],
])('while an answer can be expected, all that is on the %s is shut', async (_, Frame) => {
  const { send, end } = request();
  renderScreen('NewStoreScreen', () => {
    const sending = useSending();
    // Neither field is given `disabled` here: what shuts them can only come down from the frame,
    // through `sending`.
    return (
      <Frame sending={sending}>
        <TextField label="Name" value="" />
        <PickField label="Unit" icon="scale" title="kg" onPress={() => {}} />
        <Button onPress={() => void sending.run(send, outcomes())}>Save</Button>
      </Frame>
    );
  });
  // Looks the elements up anew on each call, because their props change with each drawing. The
  // text field tells it by `editable`, the picker by its accessibility state.
  const isShut = () => [
    !screen.getByLabelText('Name').props.editable,
    screen.getByRole('button', { name: /Unit/ }).props.accessibilityState.disabled,
  ];
  expect(isShut()).toEqual([false, false]);
  fireEvent.press(screen.getByText('Save'));
  expect(isShut()).toEqual([true, true]);
  await act(async () => end.answer({ success: true }));
  expect(isShut()).toEqual([false, false]);
});

test.each<[string, (end: ReturnType<typeof request>['end']) => void]>([
  ['success', ({ answer }) => answer({ success: true })],
  ['refusal', ({ answer }) => answer({ success: false, message: 'No.' })],
  ['lost answer', ({ fail }) => fail()],
])("a late %s of one user doesn't reach the next", async (_, finish) => {
  savedCopies.setUser(5);
  const { result } = renderHook(() => useSending());
  // `refused` is a function here instead of a text, so that the test can see whether it was asked
  // for its words.
  const told = { ...outcomes(), refused: jest.fn(() => 'No.') };
  const { send, end } = request();
  act(() => void result.current.run(send, told));
  savedCopies.setUser(9);
  // The 45 seconds run out under user 9, so the word that no answer came must stay unsaid too, not
  // only the answer itself.
  await act(() => jest.advanceTimersByTimeAsync(45_000));
  await act(async () => finish(end));
  for (const outcome of [told.done, told.refused, told.lookAgain])
    expect(outcome).not.toHaveBeenCalled();
  expect(currentMessage()).toBeNull();
  expect(result.current.busy).toBe(false);
  // The user is shared by the tests of this file, so the next one would otherwise start as user 9.
  savedCopies.setUser(null);
});

test('what one user has under way shuts no button of the next, but still their own', async () => {
  savedCopies.setUser(5);
  const things = ['stock:1:2'];
  const first = renderHook(() => useSending({ things }));
  const { send, end } = request();
  act(() => void first.result.current.run(send, outcomes()));
  first.unmount();
  // Mounts a new hook after each change of user, since `busy` is to be judged as that user would
  // find it on opening the form.
  const isBusyFor = (userId: number) => {
    savedCopies.setUser(userId);
    const { result, unmount } = renderHook(() => useSending({ things }));
    const { busy } = result.current;
    unmount();
    return busy;
  };
  expect([9, 5].map(isBusyFor)).toEqual([false, true]);
  // The check above ended with user 5. The answer has to arrive while user 9 is set, and still
  // free the thing for user 5.
  savedCopies.setUser(9);
  await act(async () => end.answer({ success: true }));
  expect(isBusyFor(5)).toBe(false);
  savedCopies.setUser(null);
});

// With `inPlace` the words are read from the hook's `problem` instead of the shared message. After
// 45 seconds `keepsUser` turns false while `busy` stays true, so the user may go but can't send
// again; the late answer then calls `done` as usual.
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

test('what turns out to be done frees the button, and its late answer leaves the next request alone', async () => {
  const { result } = renderHook(() => useSending({ things: ['stock:1:7'], inPlace: true }));
  const [first, second] = [request(), request()];
  const told = outcomes();
  act(() => void result.current.run(first.send, told));
  await act(() => jest.advanceTimersByTimeAsync(45_000));
  // Ends the wait without an answer, when it is known by other means that the thing was done. The
  // same key can then be sent again at once.
  act(() => result.current.settled());
  expect(result.current).toMatchObject({ busy: false, problem: null });

  act(() => void result.current.run(second.send, outcomes()));
  // The first answer arrives while the second request is open. It must neither call its own `done`
  // nor end the second one's wait.
  await act(async () => first.end.answer({ success: true }));
  expect(told.done).not.toHaveBeenCalled();
  expect(result.current).toMatchObject({ busy: true, keepsUser: true });
});

test('what was said of the last try goes when the next one starts', async () => {
  const { result } = renderHook(() => useSending());
  await act(() => result.current.run(() => Promise.reject(new Error('No answer')), outcomes()));
  expect(currentMessage()?.text).toBe(LOST);
  // This `done` says nothing itself, so the null below shows that the start of the try removed the
  // old text.
  await act(() => result.current.run(async () => ({ success: true }), outcomes()));
  expect(currentMessage()).toBeNull();
});

test('a second press while a request is under way sends nothing', async () => {
  const { result } = renderHook(() => useSending());
  const { send, end } = request();
  const told = outcomes();
  // Both presses use the `run` of one drawing, so the second can't be stopped by a `busy` that
  // only a new drawing would bring.
  const { run } = result.current;
  await act(async () => {
    void run(send, told);
    void run(send, told);
  });
  await act(async () => end.answer({ success: true }));
  expect(send).toHaveBeenCalledTimes(1);
  expect(told.done).toHaveBeenCalledTimes(1);
});

test('a fault while dealing with the answer is no missing answer, and frees the button', async () => {
  const { result } = renderHook(() => useSending());
  const told = outcomes();
  told.done.mockImplementation(() => {
    throw new Error('fault');
  });
  // The rejection has to be caught inside `act`, otherwise it would fail the test. The error of
  // `done` comes out of `run` unchanged instead of being taken for a lost answer.
  await act(async () => {
    await expect(result.current.run(async () => ({ success: true }), told)).rejects.toThrow(
      'fault',
    );
  });
  expect(currentMessage()).toBeNull();
  expect(result.current.busy).toBe(false);
});

// Only a clear answer counts: 201 with success is done and 422 is refused. A `success: false` with
// status 200, or a `success: true` with 302, contradicts itself and stays unknown. The `%#` in the
// title numbers the rows, as 'unknown' comes up more than once.
test.each<[string, Answer]>([
  ['done', { success: true, httpStatus: 201 }],
  ['refused', { success: false, httpStatus: 422 }],
  ['unknown', { success: false, httpStatus: 502 }],
  ['unknown', { success: false, httpStatus: 200 }],
  ['unknown', { success: true, httpStatus: 302 }],
  ['unknown', { errorCode: 'unreadable', httpStatus: 404 }],
])('calls %s what must not be recorded twice (%#)', (outcome, answer) => {
  expect(judgeOnceOnly(answer)).toBe(outcome);
});

/**
 * Kept outside the component because `renderScreen` is handed the component alone; the test puts a
 * new request here before it draws the screen.
 */
let saving = request();

/**
 * `stay` is the text shown when the user tries to go back during the request. `done` goes back
 * through `leave`, not directly, so the hook can let its own way out pass.
 */
function SavingScreen() {
  const navigation = useAppNavigation();
  const { run, leave } = useSending({ stay: 'Saving, please wait.' });
  const done = () => leave(navigation.goBack, 500);
  return (
    <>
      <Text onPress={() => void run(saving.send, { ...outcomes(), done })}>Save</Text>
      <Text onPress={navigation.goBack}>Back</Text>
    </>
  );
}

test('keeps the user on the screen until the request is done, then goes back', async () => {
  saving = request();
  renderScreen('AddExpenseScreen', SavingScreen);
  fireEvent.press(screen.getByText('Save'));
  fireEvent.press(screen.getByText('Back'));
  expect(currentMessage()?.text).toBe('Saving, please wait.');
  expect(screen.queryByText('Save')).not.toBeNull();
  await act(async () => saving.end.answer({ success: true }));
  // Fake timers don't move by themselves, so the time that leaving takes has to be passed by hand
  // before the screen is gone.
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(screen.queryByText('Save')).toBeNull();
});
