import { HAS_SEEN_ONBOARDING_KEY } from '../../account/onboarding/onboardingSlides';
import { runSync } from '../../offline/sender';
import {
  APP_BOOTING_STATE,
  APP_LOGGED_IN_STATE_MAIN_DASHBOARD,
  APP_LOGGED_OUT_STATE,
  APP_ONBOARDING_STATE,
} from '../../state/appStates';
import { setAppState } from '../../state/slices/appSlice';
import { logoutUser } from '../../state/slices/authenticationSlice';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { bootstrapAsync } from '../boot/bootstrap';
import {
  json,
  plainItems,
  resetPhone,
  savedKeys,
  secureItems,
  secureStore,
  service,
} from './phone';

jest.mock('../../platform/secureStore', () => jest.requireActual('./phone').secureStore);
jest.mock('../../platform/plainStore', () => jest.requireActual('./phone').plainStore);
jest.mock('../../offline/offlineStore', () => jest.requireActual('./phone'));
jest.mock('../../offline/sender', () => ({ runSync: jest.fn(async () => {}) }));
jest.mock('../../offline/waitingList', () => ({
  waitingList: { recoverAfterRestart: jest.fn(async () => {}), untoldSaved: async () => [] },
}));

const loaders = {
  loadUserStores: jest.fn(async () => {}),
  loadUserStoresAsAssistant: jest.fn(async () => {}),
  loadMyStoreAssistantInvitations: jest.fn(async () => {}),
  loadStoreTypes: jest.fn(async () => {}),
};

const known = () => json(200, { success: true, data: { user: { id: 5, firstName: 'Ada' } } });
/** The session watch, which sees the same refusal, may have removed the user before the boot goes on. */
const refused = () => {
  secureItems.delete('cachedUser');
  return json(401, {});
};
const noAnswer = () => Promise.reject(new Error('no network'));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  resetPhone();
  secureItems.set('accessToken', 'token');
  secureItems.set('cachedUser', '{"id":5,"firstName":"Ada"}');
  store.dispatch(setAppState(APP_BOOTING_STATE));
  store.dispatch(logoutUser());
  store.dispatch(setOnline());
});

afterEach(() => jest.useRealTimers());

async function boot() {
  const run = bootstrapAsync(loaders);
  await jest.advanceTimersByTimeAsync(10_000);
  return { result: await run, state: store.getState().app.appState };
}

test.each([
  ['first start online', known, [], 'moved', APP_ONBOARDING_STATE, 5],
  ['later start online', known, ['seen'], 'moved', APP_LOGGED_IN_STATE_MAIN_DASHBOARD, 5],
  ['no network, lists saved', noAnswer, ['copy'], 'moved', APP_LOGGED_IN_STATE_MAIN_DASHBOARD, 5],
  [
    'failing service, lists saved',
    () => json(503, {}),
    ['copy'],
    'moved',
    APP_LOGGED_IN_STATE_MAIN_DASHBOARD,
    5,
  ],
  ['no network, nothing saved', noAnswer, [], 'failed', APP_BOOTING_STATE, undefined],
  [
    'a closed account',
    () => json(403, { success: false, message: 'Closed.' }),
    ['copy'],
    { refusal: 'Closed.' },
    APP_BOOTING_STATE,
    undefined,
  ],
  [
    'an answer without a user',
    () => json(200, {}),
    ['copy'],
    { refusal: "The service didn't accept this sign-in." },
    APP_BOOTING_STATE,
    undefined,
  ],
  ['a refused token', refused, ['copy'], 'moved', APP_LOGGED_OUT_STATE, undefined],
] as const)('%s', async (_name, answer, has: readonly string[], result, state, userId) => {
  service.answer = answer;
  if (has.includes('copy')) savedKeys.add('u5:stores');
  if (has.includes('seen')) plainItems.set(HAS_SEEN_ONBOARDING_KEY, 'true');

  expect(await boot()).toEqual({ result, state });
  expect(store.getState().auth.user?.id).toBe(userId);
  expect(jest.mocked(runSync).mock.calls).toEqual(userId ? [[true]] : []);
  const signedOut = state === APP_LOGGED_OUT_STATE;
  expect(secureItems.get('accessToken')).toBe(signedOut ? '' : 'token');
  if (signedOut) expect(savedKeys.size).toBe(0);
});

test('only the lists of stores are waited for', async () => {
  loaders.loadMyStoreAssistantInvitations.mockRejectedValueOnce(new Error('500'));
  loaders.loadStoreTypes.mockReturnValueOnce(new Promise(() => {}));
  expect((await boot()).result).toBe('moved');
});

test('without a saved token the landing screen opens and nothing is asked', async () => {
  secureItems.set('accessToken', '');
  expect((await boot()).state).toBe(APP_LOGGED_OUT_STATE);
  expect(store.getState().app.appInitialRoute).toBe('LandingScreen');
  expect(service.requests).toHaveLength(0);
});

test('a token that cannot be read for the moment signs nobody out', async () => {
  savedKeys.add('u5:stores');
  const read = jest.spyOn(secureStore, 'getSecureItem').mockRejectedValue(new Error('locked'));
  expect(await boot()).toEqual({ result: 'unreadable', state: APP_BOOTING_STATE });
  // Readable at first, but no more when the session is checked: the service must not be asked as nobody.
  read.mockResolvedValueOnce('token');
  expect(await boot()).toEqual({ result: 'moved', state: APP_LOGGED_IN_STATE_MAIN_DASHBOARD });
  read.mockRestore();
  expect(service.requests).toHaveLength(0);
  expect(secureItems.get('accessToken')).toBe('token');
  expect(secureItems.has('cachedUser')).toBe(true);
});

test('losing the service while the lists load starts once more, from the saved copies', async () => {
  service.answer = known;
  savedKeys.add('u5:stores');
  loaders.loadUserStores.mockImplementationOnce(async () => {
    service.answer = noAnswer;
    store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
    throw new Error('Failed to fetch user stores');
  });
  expect((await boot()).state).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
  expect(loaders.loadUserStores).toHaveBeenCalledTimes(2);
});

test('a session that ends while the lists load stays ended', async () => {
  service.answer = known;
  loaders.loadStoreTypes.mockImplementationOnce(async () => {
    store.dispatch(logoutUser());
    store.dispatch(setAppState(APP_LOGGED_OUT_STATE));
  });
  expect((await boot()).state).toBe(APP_LOGGED_OUT_STATE);
});
