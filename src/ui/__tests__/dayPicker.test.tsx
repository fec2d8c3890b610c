import { fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { DayPickerDialog } from '../forms/DayPickerDialog';

test('a typed day is read with the day first, and stays when its screen is drawn again', () => {
  const onPick = jest.fn();
  const dialog = () => (
    <PaperProvider>
      <DayPickerDialog visible day={new Date(2026, 11, 27)} onPick={onPick} onDismiss={jest.fn()} />
    </PaperProvider>
  );
  const { rerender } = render(dialog());
  fireEvent.press(screen.getByLabelText('Type in date'));
  fireEvent.changeText(screen.getByDisplayValue('27/12/2026'), '05/03/2026');
  rerender(dialog());
  fireEvent.press(screen.getByText('Save'));
  expect(onPick).toHaveBeenCalledWith(new Date(2026, 2, 5));
});
