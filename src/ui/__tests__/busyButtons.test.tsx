import { fireEvent, render, screen } from '@testing-library/react-native';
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
  // Whoever taps on gets nowhere, but pressing elsewhere does, and so does a pause.
  const presses = [press(805, 1000), press(795, 1000), press(400, 100), press(800, 2000)];
  expect(presses).toEqual([0, 0, 1, 2]);
});
