import { SecurityService } from '../../account/emailCodes/SecurityService';
import { removeCachedLoggedInUser } from '../../account/session/cachedUser';
import { savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { logFailure } from '../../platform/log';
import { accessTokenStore } from '../../server/accessTokenStore';
import { isFinal } from '../../server/envelope';
import { readAgain } from '../../server/loader/keeper';
import { appDataLoader, forgetShiftLoads } from '../../server/loader/useAppDataLoader';
import { APP_BOOTING_STATE, APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import { isOffline } from '../../state/online';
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
import { loadStore } from './loadsOfStore';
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
}

const over: OpeningResult = { kind: 'over' };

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

  const needsCode = !offline.isOffline && !options.codePassed && (await asksForCode(store));
  if (needsCode) return codeOf(store);
  try {
    if (options.isShown()) await loadStore(store.storeId, options.isShown);
  } catch (error) {
    logFailure('Error loading store data', error);
    const refusedForCode = storeCodeGate.snapshot().pending.includes(Number(store.storeId));
    if (!options.codePassed && refusedForCode) return codeOf(store);
    return { kind: 'failed', savedCopyMissing: isOffline() && !isFinal((error as Error).cause) };
  }
  if (!options.isShown()) return over;
  // New and imported items need it, also where a lost answer has marked the app offline just now.
  if (!zraReference.loaded) readAgain(undefined, appDataLoader.loadZraReference);
  // What shows these can do without them for a while, so one that hangs doesn't hold up the store.
  const shift = appDataLoader.loadCurrentShift(store.storeId);
  if (isOffline()) {
    // It comes from the phone. Without it, the till would ask for a shift although one is open.
    await shift;
  } else {
    if (store.role === 'Store Owner') void appDataLoader.loadAssistantRoles(store.storeId);
    await appDataLoader.recordRecentlyOpenedStore(store);
  }
  // Also where the line was lost meanwhile: else the store's card would take no taps until it is back.
  const cachedStoreIds = await savedCopies.cachedStoreIds().catch(() => []);
  if (!options.isShown()) return over;
  appStore.dispatch(setCachedStoreIds(cachedStoreIds));
  appStore.dispatch(resetNewSaleData());
  appStore.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  void tellOfOtherTab();
  return over;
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
