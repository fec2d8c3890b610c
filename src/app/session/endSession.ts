import { removeCachedLoggedInUser } from '../../account/session/cachedUser';
import { forgetSavedCopy, savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { accessTokenStore } from '../../server/accessTokenStore';
import { APP_LOGGED_OUT_STATE } from '../../state/appStates';
import { resetsForSessionEnd } from '../../state/resets';
import {
  setAppInitialRoute,
  setAppState,
  setSessionEndedMessage,
} from '../../state/slices/appSlice';
import { logoutUser } from '../../state/slices/authenticationSlice';
import { store } from '../../state/store';

export const SESSION_ENDED_MESSAGE = 'Your session has ended. Please sign in again.';

/** Signs the user out on this phone. Unsent sales stay, for the user's next sign-in here. */
export async function endSession(): Promise<void> {
  // The user goes first: what ends with the token must not speak to the next one.
  const copiesForgotten = forgetSavedCopy(savedCopies);
  await accessTokenStore.save('');
  await copiesForgotten;
  await removeCachedLoggedInUser();
  storeCodeGate.clear();
  store.dispatch(logoutUser());
  for (const reset of resetsForSessionEnd) store.dispatch(reset());
  store.dispatch(setSessionEndedMessage(SESSION_ENDED_MESSAGE));
  store.dispatch(setAppInitialRoute('LoginScreen'));
  store.dispatch(setAppState(APP_LOGGED_OUT_STATE));
}
