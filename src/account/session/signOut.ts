/*
 * Holds the two halves of leaving: confirmSignOut only asks and changes nothing, while signOut
 * does the work and asks nothing. The caller has to join them, going on to signOut when the answer
 * is true. The questions read the waiting list and the online state; the work clears the saved
 * copy, the session and the store's slices, and switches the app's state at the end.
 */
import { forgetSavedCopy, savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { waitingList } from '../../offline/waitingList';
import { systemAlert } from '../../platform/alert';
import { accessTokenStore } from '../../server/accessTokenStore';
import { APP_LOGGED_OUT_STATE } from '../../state/appStates';
import { isOffline } from '../../state/online';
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
  // A count that rejects becomes 0, and without a user id the list isn't asked. The functions are
  // handed over without their object, so they must not rely on `this`.
  const count = async (of: (userId: number) => Promise<number>) =>
    userId ? of(userId).catch(() => 0) : 0;
  const unsent = await count(waitingList.countUnsent);
  const refused = await count(waitingList.countRefused);
  const warnings = [
    ...(unsent > 0 ? [unsentText(unsent)] : []),
    ...(refused > 0 ? [refusedText(refused)] : []),
    ...(isOffline() ? [SHUT_UNTIL_ONLINE] : []),
  ];
  // Only the title ranks the warnings; the message holds them all. With 2 unsent and 1 refused
  // sale the title is "Sales waiting", and both texts follow. The last title shows only when being
  // offline is the sole warning.
  const title = unsent > 0 ? 'Sales waiting' : refused > 0 ? 'Sales not sent' : "You're offline";
  // Without warnings no dialog opens. The shift question comes only after the user has accepted
  // the warnings.
  if (warnings.length > 0 && !(await confirmLeaving(title, warnings))) return false;
  return confirmShiftClosed();
}

const SHUT_UNTIL_ONLINE =
  'This phone is offline. Until it is online again, nobody can sign in here, not even you.';

const unsentText = (count: number): string =>
  `${count} ${count === 1 ? "sale hasn't" : "sales haven't"} been sent yet. They stay on this phone and send the next time you sign in here.`;

const refusedText = (count: number): string =>
  count === 1
    ? '1 sale couldn\'t be sent. It stays on this phone until you open it here and press "Try again".'
    : `${count} sales couldn't be sent. They stay on this phone until you open each here and press "Try again".`;

async function confirmLeaving(title: string, warnings: string[]): Promise<boolean> {
  const answer = await systemAlert({
    title,
    message: warnings.join('\n\n'),
    choices: [
      { key: 'stay', label: 'Stay signed in' },
      { key: 'leave', label: 'Sign out anyway', destructive: true },
    ],
    dismissible: true,
  });
  // Closing the dialog without a choice counts as staying, since nothing but 'leave' passes.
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
  // Neither removal is awaited, so the signed-out screens don't wait for the phone's storage.
  void accessTokenStore.save('');
  void removeCachedLoggedInUser();

  for (const reset of resetsForSignOut) store.dispatch(reset());
  // The signed-out screens have no such route, so they open on their first one.
  store.dispatch(setAppInitialRoute('AppBootingScreen'));
  // Comes after the resets, so the signed-out screens don't start on the last user's slices.
  store.dispatch(setAppState(APP_LOGGED_OUT_STATE));
}
