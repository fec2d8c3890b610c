/*
 * Runs sign-in and sign-out against a pretend phone, whose stores and service the tests read and
 * set directly. Google sign-in is followed from its start to the exchange of the code, then come
 * saving the token and the user, the questions before leaving, and what sign-out erases. The Redux
 * store is the app's real one, so a test that changes it must leave it fit for the next.
 */
import {
  json,
  plainItems,
  resetPhone,
  savedKeys,
  secureItems,
  secureStore,
  service,
} from '../../app/__tests__/phone';
import { savedCopies } from '../../offline/savedCopies';
import { waitingList } from '../../offline/waitingList';
import { accessTokenStore } from '../../server/accessTokenStore';
import { APP_BOOTING_STATE, APP_LOGGED_OUT_STATE } from '../../state/appStates';
import { setAppInitialRoute, setAppState } from '../../state/slices/appSlice';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { finishSignIn } from '../session/finishSignIn';
import { exchangeGoogleCode, startGoogleLogin } from '../session/googleSignIn';
import { confirmSignOut, signOut } from '../session/signOut';

const mockAlert = jest.fn();
jest.mock('../../platform/alert', () => ({
  systemAlert: (request: unknown) => mockAlert(request),
}));
// The app code gets the same store object that this test imports, so what one writes the other
// sees.
jest.mock(
  '../../platform/secureStore',
  () => jest.requireActual('../../app/__tests__/phone').secureStore,
);
jest.mock(
  '../../platform/plainStore',
  () => jest.requireActual('../../app/__tests__/phone').plainStore,
);
jest.mock('../../offline/offlineStore', () => jest.requireActual('../../app/__tests__/phone'));
// Real hashing and real random bytes, so the challenge and the verifier have the form they have on
// a phone.
jest.mock('../../platform/random', () => {
  const { createHash, randomBytes } = jest.requireActual('node:crypto');
  return {
    randomBytes: async (count: number) => new Uint8Array(randomBytes(count)),
    sha256Base64: async (text: string) => createHash('sha256').update(text).digest('base64'),
  };
});

beforeEach(resetPhone);

/**
 * Signing out may leave work running after its promise is done; this short wait lets that work
 * finish before the checks.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

describe('Google', () => {
  test('a code delivered twice is exchanged once, with the verifier of the start', async () => {
    const start = new URL(await startGoogleLogin());
    // A SHA-256 digest has 32 bytes, which make 43 characters of URL-safe base64 without padding.
    // Only this digest travels in the address; the verifier itself stays in the secure store.
    expect(start.search).toMatch(
      /^\?client=mobile&code_challenge=[\w-]{43}&code_challenge_method=S256$/,
    );
    expect(secureItems.get('googlePkceVerifier')).toMatch(/^[\w-]{64}$/);

    service.answer = () => json(200, { success: true, data: { accessToken: 't' } });
    // Both calls start before either has an answer, as when the phone delivers one link twice. The
    // second must share the first one's result, not send a request of its own.
    const results = await Promise.all([exchangeGoogleCode('one'), exchangeGoogleCode('one')]);
    expect(results).toEqual(Array(2).fill({ kind: 'token', accessToken: 't' }));
    expect(service.requests).toHaveLength(1);

    // The verifier is used up, so another code belongs to no sign-in of this phone.
    await expect(exchangeGoogleCode('two')).rejects.toThrow('was not started on this phone');
    // Still one request: without a verifier the code is turned down before anything is sent.
    expect(service.requests).toHaveLength(1);
  });

  test('the link of a sign-in that is over signs nobody in again', async () => {
    await startGoogleLogin();
    service.answer = () => json(200, { success: true, data: { accessToken: 't' } });
    await exchangeGoogleCode('used');
    await signOut();
    await startGoogleLogin();
    // A new verifier is waiting by now, so its absence cannot stop the old code; the code has to
    // be remembered as used, even across the sign-out.
    await expect(exchangeGoogleCode('used')).rejects.toThrow('This sign-in link has expired.');
    // The sign-in that has just been started can still be finished.
    await expect(exchangeGoogleCode('new')).resolves.toEqual({ kind: 'token', accessToken: 't' });
  });

  // A 401 that asks for the second step is a result, not an error. A success without a token
  // counts as an expired link, and a 500 fails even though its body carries a token.
  test.each([
    [401, { errorCode: 'two_factor_required', challengeId: 'c' }, 'two-factor'],
    [200, { success: true }, 'This sign-in link has expired. Please try again.'],
    [500, { message: 'Server Error', data: { accessToken: 't' } }, 'Server Error'],
  ])('an exchange answered %i %j', async (status, body, outcome) => {
    await startGoogleLogin();
    service.answer = () => json(status, body);
    // Turns both outcomes into one text, the kind of result or the error's message, so that one
    // table can hold them.
    const result = await exchangeGoogleCode(outcome).then(
      ({ kind }) => kind,
      (error: Error) => error.message,
    );
    expect(result).toBe(outcome);
  });
});

// The typed address wins over those of the user. When none was typed, an empty email is skipped
// and emailId comes before emailAddress.
test.each([
  ['typed@x', { email: 'a@x', emailId: 'b@x' }, 'typed@x'],
  [null, { email: '', emailId: 'b@x', emailAddress: 'c@x' }, 'b@x'],
])('a sign-in with the e-mail %s caches the right address', async (typed, user, cached) => {
  await finishSignIn('token', { id: 5, ...user }, typed);
  expect(JSON.parse(secureItems.get('cachedUser') ?? '').email).toBe(cached);
  expect(secureItems.get('accessToken')).toBe('token');
  // Signing in leads back to booting and does not pick a screen itself.
  expect(store.getState().app.appState).toBe(APP_BOOTING_STATE);
});

test('a phone that cannot save the token has its user signed in until the app ends', async () => {
  // Makes each write to the secure store fail, so the token can only be read back from memory.
  const save = jest.spyOn(secureStore, 'setSecureItem').mockRejectedValue(new Error('broken'));
  await finishSignIn('new', { id: 5 });
  expect(mockAlert).toHaveBeenCalledTimes(1);
  expect(await accessTokenStore.read()).toBe('new');
  // Has to come before the next save, which must reach the store again to show that one failure
  // does not last.
  save.mockRestore();
  await accessTokenStore.save('newer');
  expect(secureItems.get('accessToken')).toBe('newer');
});

describe('signing out', () => {
  // null is a question closed without an answer and counts as staying. The shift is asked about
  // only once the user has chosen to leave.
  test.each([
    [1, "1 sale hasn't", 'leave', true],
    [2, "2 sales haven't", 'stay', false],
    [2, "2 sales haven't", null, false],
  ])('with %i unsent sales asks first', async (count, text, answer, goesOn) => {
    jest.spyOn(waitingList, 'countUnsent').mockResolvedValue(count);
    mockAlert.mockResolvedValue(answer);
    const askShift = jest.fn(async () => true);
    expect(await confirmSignOut(5, askShift)).toBe(goesOn);
    expect(mockAlert.mock.lastCall[0].message).toContain(`${text} been sent yet. They stay`);
    expect(askShift).toHaveBeenCalledTimes(goesOn ? 1 : 0);
  });

  test('tells apart what signing in again sends, what it does not, and that it needs the network', async () => {
    jest.spyOn(waitingList, 'countUnsent').mockResolvedValue(0);
    jest.spyOn(waitingList, 'countRefused').mockResolvedValue(2);
    await confirmSignOut(5, async () => true);
    const { message } = mockAlert.mock.lastCall[0];
    expect(message).toMatch(/^2 sales couldn't be sent.*"Try again"\.$/);
    store.dispatch(setOffline('2026-03-05T14:00:00Z'));
    jest.spyOn(waitingList, 'countRefused').mockResolvedValue(0);
    await confirmSignOut(5, async () => true);
    expect(mockAlert.mock.lastCall[0].message).toMatch(/^This phone is offline/);
    // The Redux store outlives this test, so the phone must be set online again for those that
    // follow.
    store.dispatch(setOnline());
  });

  // A count that fails must not lock the user in: no question about sales appears, and the answer
  // about the shift alone decides.
  test('without a countable outbox only the shift is asked about', async () => {
    mockAlert.mockClear();
    jest.spyOn(waitingList, 'countUnsent').mockRejectedValue(new Error('locked'));
    expect(await confirmSignOut(5, async () => false)).toBe(false);
    expect(mockAlert).not.toHaveBeenCalled();
  });

  test('forgets the user on this phone, though the service does not answer', async () => {
    secureItems.set('accessToken', 'token').set('cachedUser', '{"id":5}');
    plainItems.set('hasSeenOnboarding', 'true');
    // 'u55' begins like 'u5', so these two keys show that the deletion matches the whole user
    // number and spares the other user.
    savedKeys.add('u5:stores').add('u55:stores');
    savedCopies.setUser(5);
    store.dispatch(setAppInitialRoute('LoginScreen'));
    store.dispatch(setAppState('APP_LOGGED_IN_STATE_MAIN_DASHBOARD'));
    service.answer = () => Promise.reject(new TypeError('offline'));

    await signOut();
    await settled();

    // The one request still carries the token, so it must be read before the phone forgets it.
    expect(service.requests.map(({ headers }) => headers.get('Authorization'))).toEqual([
      'Bearer token',
    ]);
    expect(secureItems.get('accessToken')).toBe('');
    expect(secureItems.has('cachedUser')).toBe(false);
    expect([...savedKeys]).toEqual(['u55:stores']);
    expect(savedCopies.userId()).toBeNull();
    // Belongs to the phone and not to the user, so it survives the sign-out.
    expect(plainItems.get('hasSeenOnboarding')).toBe('true');
    expect(store.getState().app).toMatchObject({
      appState: APP_LOGGED_OUT_STATE,
      appInitialRoute: 'AppBootingScreen',
    });
  });

  test('a load under way cannot save a copy again behind the deletion', async () => {
    savedCopies.setUser(5);
    const boundDuringDeletion: (number | null)[] = [];
    // Notes which user the copies belong to at the moment of deletion. It must be null already, or
    // a load that ends just then could save a copy under the user being erased.
    jest.spyOn(savedCopies, 'clearUser').mockImplementation(async () => {
      boundDuringDeletion.push(savedCopies.userId());
    });
    await signOut();
    expect(boundDuringDeletion).toEqual([null]);
  });
});
