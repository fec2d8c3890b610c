import { HAS_SEEN_ONBOARDING_KEY } from '../../account/onboarding/onboardingSlides';
import {
  cacheLoggedInUser,
  getCachedLoggedInUser,
  removeCachedLoggedInUser,
} from '../../account/session/cachedUser';
import { tellOfSavedSales } from '../../offline/cancelledSales/notices';
import { forgetSavedCopy, savedCopies } from '../../offline/savedCopies';
import { runSync } from '../../offline/sender';
import { waitingList } from '../../offline/waitingList';
import { logFailure, logs } from '../../platform/log';
import { getPlainItem } from '../../platform/plainStore';
import { accessTokenStore } from '../../server/accessTokenStore';
import { apiRequest } from '../../server/apiRequest';
import { type ApiResult, apiErrorText, asRecord } from '../../server/envelope';
import {
  APP_LOGGED_IN_STATE_MAIN_DASHBOARD,
  APP_LOGGED_OUT_STATE,
  APP_ONBOARDING_STATE,
} from '../../state/appStates';
import type { User } from '../../state/records';
import { resetsForBoot } from '../../state/resets';
import { setAppInitialRoute, setAppState } from '../../state/slices/appSlice';
import { setAccessToken, setUser } from '../../state/slices/authenticationSlice';
import { setCachedStoreIds } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { bootDecision } from './bootDecision';
import { readAhead } from './readAhead';

const PAUSE_BEFORE_LOADS_MS = 2000;
const UNREAD_STORES = "Your stores couldn't be read. Try again in a few minutes.";

/** The loads that a start needs; the screen that starts the app has them from the data loader. */
interface StartLoaders {
  loadUserStores: () => Promise<unknown>;
  loadUserStoresAsAssistant: () => Promise<unknown>;
  loadMyStoreAssistantInvitations: () => Promise<unknown>;
  loadStoreTypes: () => Promise<unknown>;
}

/**
 * "moved": the app has gone on to its next state. "failed": the user may try again. "unreadable": so too, or
 * sign in anew, as some phones never read again what they have saved. Where the service refused, its words say why;
 * the next try may end the same, so that somebody else must be able to sign in.
 */
export type BootResult = 'moved' | 'failed' | 'unreadable' | { refusal: string };

/** Finds out who is signed in and whether the service answers, and moves the app on. */
export async function bootstrapAsync(loaders: StartLoaders, retried = false): Promise<BootResult> {
  for (const reset of resetsForBoot) store.dispatch(reset());

  const token = await accessTokenStore.read().catch(logs('Could not read the access token'));
  if (token === undefined) return 'unreadable';
  if (token === '') {
    forgetSignIn();
    showSignedOutScreens('LandingScreen');
    return 'moved';
  }

  // Read first: a refusal of the next request removes the cached user, whose saved copies must go too.
  const cachedUser = await getCachedLoggedInUser();
  const check = await apiRequest('GET', '/auth/me', undefined, { connectivityCheck: true });
  const decision = bootDecision(check, await hasSavedStores(cachedUser));

  if (decision === 'signed-out') {
    await forgetSavedCopiesOf(cachedUser);
    forgetSignIn();
    showSignedOutScreens();
    return 'moved';
  }
  if (decision === 'needs-internet') return 'failed';
  if (decision === 'failed') return { refusal: wordsOf(check) };

  const online = decision === 'online';
  const user = online ? userOf(check) : cachedUser;
  savedCopies.setUser(user.id);
  store.dispatch(setAccessToken(token));
  store.dispatch(setUser(user));
  if (online) await cacheLoggedInUser(user, token);
  await waitingList
    .recoverAfterRestart(user.id)
    .then(() => tellOfSavedSales(user.id))
    .catch(logs('Could not check the waiting list'));

  // The session may end while the lists load; the signed-out screens then stay.
  const sessionEnded = () => store.getState().auth.accessToken !== token;
  try {
    const pause = new Promise((resolve) => setTimeout(resolve, PAUSE_BEFORE_LOADS_MS));
    readAhead();
    await pause;
    // Nobody needs these to sell, and what fails of them is read again by itself.
    loaders.loadStoreTypes().catch(() => {});
    if (online) loaders.loadMyStoreAssistantInvitations().catch(() => {});
    await Promise.all([loaders.loadUserStores(), loaders.loadUserStoresAsAssistant()]);
    const cachedStoreIds = await savedCopies.cachedStoreIds().catch(() => []);
    const seenOnboarding = await getPlainItem(HAS_SEEN_ONBOARDING_KEY);
    if (sessionEnded()) return 'moved';
    store.dispatch(setCachedStoreIds(cachedStoreIds));
    void runSync(true);
    store.dispatch(
      setAppState(
        seenOnboarding || !online ? APP_LOGGED_IN_STATE_MAIN_DASHBOARD : APP_ONBOARDING_STATE,
      ),
    );
    return 'moved';
  } catch (error) {
    logFailure('Error fetching data', error);
    if (sessionEnded()) return 'moved';
    const lostService = online && store.getState().offline.isOffline;
    if (lostService) return retried ? 'failed' : bootstrapAsync(loaders, true);
    return online ? { refusal: UNREAD_STORES } : 'failed';
  }
}

const wordsOf = (check: ApiResult): string =>
  apiErrorText(
    asRecord(check.kind === 'answer' && check.body),
    "The service didn't accept this sign-in.",
  );

function forgetSignIn(): void {
  void accessTokenStore.save('');
  void removeCachedLoggedInUser();
}

/** Lets anybody sign in. What is saved on the phone stays, unsent sales above all: the next start may go well. */
export function signInAgain(): void {
  savedCopies.setUser(null);
  showSignedOutScreens('LoginScreen');
}

function showSignedOutScreens(initialRoute?: string): void {
  if (initialRoute) store.dispatch(setAppInitialRoute(initialRoute));
  store.dispatch(setAccessToken(null));
  store.dispatch(setUser(null));
  store.dispatch(setAppState(APP_LOGGED_OUT_STATE));
}

async function hasSavedStores(user: User): Promise<boolean> {
  if (user.id <= 0) return false;
  try {
    return await savedCopies.hasCopyFor(user.id);
  } catch (error) {
    logFailure('Could not read the saved copy', error);
    return false;
  }
}

async function forgetSavedCopiesOf(user: User): Promise<void> {
  if (user.id <= 0) return;
  await forgetSavedCopy({
    userId: () => user.id,
    setUser: () => {},
    clearUser: (id) => savedCopies.clearUser(id),
  });
}

/** The decision "online" has already found the user in the answer. */
const userOf = (check: ApiResult): User =>
  asRecord(asRecord(check.kind === 'answer' && check.body)?.data)?.user as User;
