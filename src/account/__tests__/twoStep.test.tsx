/*
 * Checks that a slow first reading of the two-step setting cannot undo a change made after it. The
 * reading is held open while the user turns the setting on with a code, and it is released only
 * then, with the outdated value.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider, Text } from 'react-native-paper';
import { SecurityService } from '../emailCodes/SecurityService';
import { useTwoStepSignIn } from '../emailCodes/useTwoStepSignIn';

/**
 * Shows the hook's state as text and draws its dialog, which is as much of a screen as the hook
 * needs.
 */
function Setting() {
  const { enabled, toggle, element } = useTwoStepSignIn();
  return (
    <>
      <Text onPress={() => toggle(true)}>{enabled ? 'It is on' : 'It is off'}</Text>
      {element}
    </>
  );
}

test('a reading from before the change that comes after it does not turn the switch back', async () => {
  const answer = (data: object) => ({ httpStatus: 200, body: { success: true, data } });
  let arrive = (_late: ReturnType<typeof answer>) => {};
  // The promise hands its resolve function to arrive, so the test decides when the reading ends.
  jest
    .spyOn(SecurityService, 'getTwoFactor')
    .mockReturnValue(new Promise((resolve) => (arrive = resolve)));
  jest.spyOn(SecurityService, 'requestTwoFactorCode').mockResolvedValue(answer({}));
  jest.spyOn(SecurityService, 'enableTwoFactor').mockResolvedValue(answer({ enabled: true }));
  render(
    <PaperProvider>
      <Setting />
    </PaperProvider>,
  );
  await act(async () => fireEvent.press(screen.getByText('It is off')));
  fireEvent.changeText(screen.getByLabelText('Code from your email'), '123456');
  await act(async () => fireEvent.press(screen.getByText('Turn on')));
  expect(screen.getByText('It is on')).toBeTruthy();
  // This answer says off, but it was asked for before the change, so the switch must stay on.
  await act(async () => arrive(answer({ enabled: false })));
  expect(screen.getByText('It is on')).toBeTruthy();
});
