import { fireEvent, render, screen } from '@testing-library/react-native';
import { unlessHurried } from '../buttons/doubleTap';
import { SoftActionButton } from '../buttons/SoftActionButton';

const at = (pageY: number) => ({ nativeEvent: { pageX: 200, pageY } });

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('taps that began on a busy button press nothing that takes its place', () => {
  const save = jest.fn();
  const { rerender } = render(<SoftActionButton icon="check" label="Next" busy onPress={save} />);
  screen.getByRole('button').props.onStartShouldSetResponderCapture(at(800));
  rerender(<SoftActionButton icon="check" label="Save" onPress={save} />);
  const press = (pageY: number, afterMs: number) => {
    jest.advanceTimersByTime(afterMs);
    fireEvent.press(screen.getByText('Save'), at(pageY));
    return save.mock.calls.length;
  };
  // Whoever hammers on gets nowhere, but pressing elsewhere does.
  const hurried = Array.from({ length: 6 }, () => press(805, 400));
  expect([...hurried, press(400, 100)]).toEqual([0, 0, 0, 0, 0, 0, 1]);
  // A press that is repeated because it did nothing counts in the end, even without a longer pause.
  expect(press(795, 800)).toBe(2);
});

test('taps that began on a busy button leave the warning open that comes up over it', () => {
  const close = jest.fn();
  render(<SoftActionButton icon="check" label="Save" busy onPress={close} />);
  screen.getByRole('button').props.onStartShouldSetResponderCapture(at(800));
  const tapBeside = unlessHurried(close);
  for (const pause of [400, 1400, 400]) {
    jest.advanceTimersByTime(pause);
    tapBeside();
  }
  expect(close).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1600);
  tapBeside();
  expect(close).toHaveBeenCalledTimes(1);
});
