import { SecurityService } from '../../account/emailCodes/SecurityService';
import { removeCachedLoggedInUser } from '../../account/session/cachedUser';
import { probe } from '../../offline/connectivityWatch';
import { savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { logFailure } from '../../platform/log';
import { withinTimeLimit } from '../../platform/timeLimit';
import { accessTokenStore } from '../../server/accessTokenStore';
import { isFinal } from '../../server/envelope';
import { readAgain, readDoubting } from '../../server/loader/keeper';
import { appDataLoader, forgetShiftLoads } from '../../server/loader/useAppDataLoader';
import { APP_BOOTING_STATE, APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { RecordId } from '../../state/ids';
import type { Store } from '../../state/records';
import { setAppInitialRoute, setAppState } from '../../state/slices/appSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { resetNewSaleData } from '../../state/slices/newSaleDataSlice';
import { setCachedStoreIds } from '../../state/slices/offlineSlice';
import { resetShiftsSlice } from '../../state/slices/shiftsSlice';
import { store as appStore } from '../../state/store';
import { accessCodeStep } from '../accessCode/storeCodeRules';
import { currentStore } from '../currentStore';
import { requiresAssistantCode } from '../storeSettings';
import {
  loadLongLists,
  loadSaleLookups,
  loadSavedStore,
  loadShortLists,
  loadsLackingCopies,
} from './loadsOfStore';
import { tellOfOtherTab } from './otherTabNotice';

export type OpeningResult =
  /** The app has gone on to another state, or the user has gone back. */
  | { kind: 'over' }
  /** The assistant must enter the store's access code first. */
  | { kind: 'code'; storeId: number }
  | { kind: 'failed'; savedCopyMissing: boolean };

interface OpeningOptions {
  /** The code has been entered, or the service has said that none is needed. */
  codePassed: boolean;
  /** Whether the user still waits for the store; nothing is opened behind their back. */
  isShown: () => boolean;
  /** An answer got lost in the first one. */
  isSecondTry?: boolean;
}

const over: OpeningResult = { kind: 'over' };

/** Nobody stands before a closed shop for longer, if the phone knows the store. */
const PATIENCE_MS = 8_000;

/** Turns the active store into the open store. */
export async function openActiveStore(options: OpeningOptions): Promise<OpeningResult> {
  const { auth, offline, zraReference } = appStore.getState();
  if (!auth.user) {
    void accessTokenStore.save('');
    void removeCachedLoggedInUser();
    return startAppAgain();
  }
  const store = currentRecordOfActiveStore();
  if (!store || store.storeStatus === 'archived') return startAppAgain();

  // In this order: an answer to an earlier visit must not fill the slice once it is empty.
  forgetShiftLoads();
  appStore.dispatch(resetShiftsSlice());

  if (offline.isOffline) return openFromSavedCopies(store, options);
  const opensBy = Date.now() + PATIENCE_MS;
  if (!options.codePassed && (await asksForCode(store))) return codeOf(store);

  try {
    // Without them, a store would sell with the wrong tax, or to somebody who no longer works there.
    await loadShortLists(store.storeId);
    if (!options.isShown()) return over;
    await longListsOrCopies(store.storeId, opensBy);
  } catch (error) {
    logFailure('Error loading store data', error);
    return afterFailedLoad(store, options, error as Error);
  }
  // What shows these can do without them for a while, so one that hangs doesn't hold up the store.
  void appDataLoader.loadCurrentShift(store.storeId);
  if (store.role === 'Store Owner') void appDataLoader.loadAssistantRoles(store.storeId);
  if (!zraReference.loaded) void appDataLoader.loadZraReference();

  if (!options.isShown()) return over;
  await appDataLoader.recordRecentlyOpenedStore(store);
  const cachedStoreIds = await savedCopies.cachedStoreIds().catch(() => []);
  if (!options.isShown()) return over;
  appStore.dispatch(setCachedStoreIds(cachedStoreIds));
  return showStore();
}

/** Nothing is asked for again: what comes after `opensBy` takes its copy's place. */
async function longListsOrCopies(storeId: RecordId, opensBy: number): Promise<void> {
  const answers = loadLongLists(storeId);
  const settled = Promise.allSettled([answers]);
  const isInTime = await withinTimeLimit(settled, Math.max(0, opensBy - Date.now()));
  // Once the time is over, a failure no longer matters: the lists are read again in the open store.
  await (isInTime ? answers : savedCopies.showMeanwhile(storeId).catch(() => answers));
}

/** The card may have shown an old record of the store, saved when it was last opened. */
function currentRecordOfActiveStore(): Store | null {
  const { activeStore, ...lists } = appStore.getState().deriziZudire;
  if (!activeStore || activeStore.storeStatus === 'archived') return null;
  const current = currentStore(activeStore, lists);
  if (current !== activeStore) appStore.dispatch(setActiveStore(current));
  return current;
}

function startAppAgain(): OpeningResult {
  appStore.dispatch(setAppInitialRoute('AppBootingScreen'));
  appStore.dispatch(setAppState(APP_BOOTING_STATE));
  return over;
}

function showStore(): OpeningResult {
  appStore.dispatch(resetNewSaleData());
  appStore.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  void tellOfOtherTab();
  return over;
}

const codeOf = ({ storeId }: Store): OpeningResult => ({ kind: 'code', storeId: Number(storeId) });

/** Without an answer the loads decide: the service refuses them when the code is missing. */
async function asksForCode({ storeId, role, storeRequireAssistantCode }: Store): Promise<boolean> {
  if (role === 'Store Owner' || !requiresAssistantCode(storeRequireAssistantCode)) return false;
  try {
    const { httpStatus, body } = await SecurityService.getStoreAccess(Number(storeId));
    return accessCodeStep(httpStatus, body) === 'ask';
  } catch {
    return false;
  }
}

async function afterFailedLoad(
  store: Store,
  options: OpeningOptions,
  { cause }: Error,
): Promise<OpeningResult> {
  if (!options.isShown()) return over;
  const refusedForCode = storeCodeGate.snapshot().pending.includes(Number(store.storeId));
  if (!options.codePassed && refusedForCode) return codeOf(store);
  const failed: OpeningResult = { kind: 'failed', savedCopyMissing: false };
  // Whoever was dismissed must not get in by the copies because the line is slow.
  if (isFinal(cause)) return failed;
  if (!(await probe())) return openFromSavedCopies(store, options);
  // Only what is missing is asked for again.
  return options.isSecondTry ? failed : openActiveStore({ ...options, isSecondTry: true });
}

async function openFromSavedCopies(
  store: Store,
  { isShown }: OpeningOptions,
): Promise<OpeningResult> {
  try {
    await loadSavedStore(store.storeId);
  } catch {
    return { kind: 'failed', savedCopyMissing: true };
  }
  await loadSaleLookups(store.storeId);
  await appDataLoader.loadCurrentShift(store.storeId);
  if (!isShown()) return over;
  showStore();
  // Until then these lists are empty, and an empty list has everything entered again.
  void readDoubting(() => readAgain(store.storeId, ...loadsLackingCopies));
  return over;
}
