import { savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { BASE_URL_V3 } from '../../server/address';
import { installOfflineFetch } from '../../server/connectivityWrapper';
import { APP_LOGGED_IN_STATE_MAIN_DASHBOARD, APP_LOGGED_OUT_STATE } from '../../state/appStates';
import { setAppState } from '../../state/slices/appSlice';
import { setUser } from '../../state/slices/authenticationSlice';
import { setOffline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { installDeviceFetch } from '../deviceLayer';
import { SESSION_ENDED_MESSAGE } from '../session/endSession';
import { installSessionExpiryHandler } from '../session/sessionWatch';
import { json, resetPhone, savedKeys, secureItems, service } from './phone';

jest.mock('../../platform/secureStore', () => jest.requireActual('./phone').secureStore);
jest.mock('../../platform/plainStore', () => jest.requireActual('./phone').plainStore);
jest.mock('../../platform/random', () => ({ randomUuid: () => '0123456789abcdef' }));
jest.mock('../../offline/offlineStore', () => jest.requireActual('./phone'));

const dispatch = jest.spyOn(store, 'dispatch');

beforeAll(() => {
  resetPhone();
  for (let i = 0; i < 2; i++) {
    installDeviceFetch();
    installSessionExpiryHandler();
    installOfflineFetch();
  }
});

beforeEach(() => {
  secureItems.set('accessToken', 'current');
  savedKeys.add('u5:stores').add('u55:stores');
  savedCopies.setUser(5);
  store.dispatch(setUser({ id: 5 }));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_MAIN_DASHBOARD));
  service.requests = [];
  dispatch.mockClear();
});

const ask = (token: string, path = '/stores/mine') =>
  fetch(BASE_URL_V3 + path, { headers: { Authorization: token } });

const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

test('ten refusals of the saved token end the session once', async () => {
  service.answer = () => json(401, {});
  const answers = await Promise.all(Array.from({ length: 10 }, () => ask('Bearer current')));
  expect(answers.map(({ status }) => status)).toEqual(Array(10).fill(401));
  await settled();

  expect(store.getState().app).toEqual({
    appState: APP_LOGGED_OUT_STATE,
    appInitialRoute: 'LoginScreen',
    sessionEndedMessage: SESSION_ENDED_MESSAGE,
  });
  const ends = dispatch.mock.calls.filter(([{ type }]) => type === 'auth/logoutUser');
  expect(ends).toHaveLength(1);
  expect(store.getState().auth.user).toBeNull();
  expect(secureItems.get('accessToken')).toBe('');
  expect([...savedKeys]).toEqual(['u55:stores']);
});

test.each([
  ['an older token', 401, 'Bearer older'],
  ['no token', 401, 'Bearer '],
  ['another scheme', 401, 'Basic current'],
  ['a refusal of another kind', 403, 'Bearer current'],
])('%s ends nothing', async (_name, status, token) => {
  service.answer = () => json(status, {});
  await ask(token);
  await settled();
  expect(dispatch).not.toHaveBeenCalled();
});

test('a request passes each layer once, and the store-code report comes before the answer', async () => {
  store.dispatch(setOffline('2025-01-01T00:00:00.000Z'));
  service.answer = () => json(403, { errorCode: 'store_code_required' });
  const answer = await ask('Bearer current', '/store/12/sales');
  expect(storeCodeGate.snapshot().pending).toEqual([12]);
  expect(await answer.json()).toEqual({ errorCode: 'store_code_required' });
  expect(store.getState().offline.isOffline).toBe(false);

  await ask('Bearer current', '/store/13/shifts/mine/open');
  expect(storeCodeGate.snapshot().pending).toEqual([12]);

  await fetch('https://elsewhere.invalid/');
  const ids = service.requests.map(({ headers }) => headers.get('X-Device-Id'));
  expect(ids).toEqual(['0123456789abcdef', '0123456789abcdef', null]);
});
