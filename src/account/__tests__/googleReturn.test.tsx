/*
 * Checks that the end of a Google sign-in counts only while its screen is still open. The exchange
 * of the code answers at once, but the user's data is held back until the test releases it. In
 * between the test either does nothing or goes back, and then looks at whether the sign-in was
 * finished.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import type { User } from '../../state/records';
import { useAppNavigation } from '../../ui';
import { renderScreen, SCREEN_BEFORE } from '../../ui/testing/renderScreen';
import { GooglePostLoginHandler } from '../screens/GooglePostLoginHandler';
import { AuthenticationService } from '../session/AuthenticationService';
import { finishSignIn } from '../session/finishSignIn';

jest.mock('../session/finishSignIn');
jest.mock('../session/googleSignIn', () => ({
  exchangeGoogleCode: async () => ({ kind: 'token', accessToken: 't' }),
}));

const Returned = () => (
  <>
    <GooglePostLoginHandler />
    <Text onPress={useAppNavigation().goBack}>Back</Text>
  </>
);

test.each([
  ['signs in whoever waits for it', () => {}, 1],
  ['signs nobody in who has left', () => fireEvent.press(screen.getByText('Back')), 0],
])('the end of a sign-in with Google %s', async (_, meanwhile, times) => {
  let answer = () => {};
  jest.spyOn(AuthenticationService, 'getUserWithAccessToken').mockReturnValue(
    new Promise((resolve) => {
      // The promise runs this function at once, so the real release is in place before the screen
      // is drawn.
      answer = () => resolve({ httpStatus: 200, success: true, data: { user: { id: 7 } as User } });
    }),
  );
  jest.mocked(finishSignIn).mockClear();
  renderScreen('GooglePostLoginHandler', Returned, { provider: 'google', code: 'one' });
  await act(async () => {});
  // Must come before the answer, since leaving while the request is open is the case in question.
  meanwhile();
  await act(async () => answer());
  expect(finishSignIn).toHaveBeenCalledTimes(times);
  expect(screen.queryByText(SCREEN_BEFORE) !== null).toBe(times === 0);
});
