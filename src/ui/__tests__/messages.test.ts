import {
  currentMessage,
  pressNextToMessage as press,
  screenChanged,
  showMessage,
} from '../feedback/messages';

const wait = (ms: number) => () => jest.advanceTimersByTime(ms);

beforeEach(() => jest.useFakeTimers());

test.each([
  ['a screen that closes by itself leaves its result behind', false, [screenChanged], true],
  ['a screen that the user leaves takes its message along', false, [press, screenChanged], false],
  ['a message just shown outlives a press', false, [press], true],
  ['one that could be read goes with the next press', false, [wait(2000), press], false],
  ['a lasting one stays', true, [press, screenChanged, wait(2000), press], true],
])('%s', (_, lasting, events, stays) => {
  showMessage('Something', { lasting });
  for (const happen of events) happen();
  expect(currentMessage() !== null).toBe(stays);
});
