import { storeCodeGate } from '../../offline/storeCodeGate';
import { accessTokenStore } from '../../server/accessTokenStore';
import { APP_BOOTING_STATE } from '../../state/appStates';
import type { User } from '../../state/records';
import { setAppState, setSessionEndedMessage } from '../../state/slices/appSlice';
import type { AppDispatch } from '../../state/store';
import { cacheLoggedInUser } from './cachedUser';

/** The end of every sign-in: the app starts anew, now with the user's token. */
export async function finishSignIn(
  dispatch: AppDispatch,
  accessToken: string,
  user: User,
  email?: string | null,
): Promise<void> {
  const address = email || user.email || user.emailId || user.emailAddress;
  await accessTokenStore.save(accessToken);
  await cacheLoggedInUser({ ...user, email: address }, accessToken);
  storeCodeGate.clear();
  dispatch(setSessionEndedMessage(null));
  dispatch(setAppState(APP_BOOTING_STATE));
}
