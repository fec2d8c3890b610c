/*
 * Saves a fresh token and its user, clears the store code gate and the session-ended message, and
 * then puts the app into its booting state. That dispatch comes last, so whatever reacts to it
 * runs after both save attempts are over.
 */
import { storeCodeGate } from '../../offline/storeCodeGate';
import { systemAlert } from '../../platform/alert';
import { accessTokenStore } from '../../server/accessTokenStore';
import { APP_BOOTING_STATE } from '../../state/appStates';
import type { User } from '../../state/records';
import { setAppState, setSessionEndedMessage } from '../../state/slices/appSlice';
import { store } from '../../state/store';
import { cacheLoggedInUser } from './cachedUser';

const NOT_KEPT = {
  title: 'Signed in for now',
  message:
    "This phone couldn't save your sign-in, so it lasts until the app closes. Restarting the phone may help.",
};

/** The end of every sign-in: the app starts anew, now with the user's token. */
export async function finishSignIn(
  accessToken: string,
  user: User,
  email?: string | null,
): Promise<void> {
  // The first non-empty value wins, so an empty string counts as missing too.
  const address = email || user.email || user.emailId || user.emailAddress;
  // A failed save doesn't stop the sign-in, and the start doesn't wait for the alert to be
  // answered.
  if (!(await accessTokenStore.save(accessToken))) void systemAlert(NOT_KEPT);
  await cacheLoggedInUser({ ...user, email: address }, accessToken);
  storeCodeGate.clear();
  store.dispatch(setSessionEndedMessage(null));
  store.dispatch(setAppState(APP_BOOTING_STATE));
}
