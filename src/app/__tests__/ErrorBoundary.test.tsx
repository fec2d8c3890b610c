import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native-paper';
import { appLightTheme } from '../../ui';
import { ErrorBoundary } from '../ErrorBoundary';

test('what cannot be drawn is logged, and drawn again when the user wants it', () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {});
  let broken = true;
  function Screen() {
    if (broken) throw new Error('no list');
    return <Text>the screen</Text>;
  }
  render(
    <ErrorBoundary theme={appLightTheme}>
      <Screen />
    </ErrorBoundary>,
  );
  expect(log).toHaveBeenCalledWith('The app could not be drawn: no list');
  broken = false;
  fireEvent.press(screen.getByText('Try again'));
  screen.getByText('the screen');
});
