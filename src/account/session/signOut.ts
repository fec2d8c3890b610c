import { forgetSavedCopy, savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { waitingList } from '../../offline/waitingList';
import { systemAlert } from '../../platform/alert';
import { accessTokenStore } from '../../server/accessTokenStore';
import { APP_LOGGED_OUT_STATE } from '../../state/appStates';
import { resetsForSignOut } from '../../state/resets';
import { setAppInitialRoute, setAppState } from '../../state/slices/appSlice';
import { resetOfflineSlice } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { AuthenticationService } from './AuthenticationService';
import { removeCachedLoggedInUser } from './cachedUser';

/** Asks what could speak against signing out; true when the user goes on. */
export async function confirmSignOut(
  userId: number | undefined,
  confirmShiftClosed: () => Promise<boolean>,
): Promise<boolean> {
  const unsent = userId ? await waitingList.countUnsent(userId).catch(() => 0) : 0;
  if (unsent > 0 && !(await confirmLeavingSales(unsent))) return false;
  return confirmShiftClosed();
}

async function confirmLeavingSales(unsent: number): Promise<boolean> {
  const sales = unsent === 1 ? "sale hasn't" : "sales haven't";
  const answer = await systemAlert({
    title: 'Sales waiting',
    message: `${unsent} ${sales} been sent yet. They stay on this phone and send the next time you sign in here.`,
    choices: [
      { key: 'stay', label: 'Stay signed in' },
      { key: 'leave', label: 'Sign out anyway', destructive: true },
    ],
    dismissible: true,
  });
  return answer === 'leave';
}

/**
 * Signs the user out on this phone, whatever the service says. Unsent sales stay in the outbox,
 * bound to their user.
 */
export async function signOut(): Promise<void> {
  await forgetSavedCopy(savedCopies);
  store.dispatch(resetOfflineSlice());
  storeCodeGate.clear();

  // The request takes the token along before it is blanked.
  await AuthenticationService.logout();
  void accessTokenStore.save('');
  void removeCachedLoggedInUser();

  for (const reset of resetsForSignOut) store.dispatch(reset());
  // The signed-out screens have no such route, so they open on their first one.
  store.dispatch(setAppInitialRoute('AppBootingScreen'));
  store.dispatch(setAppState(APP_LOGGED_OUT_STATE));
}
