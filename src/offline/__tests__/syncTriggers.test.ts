import { apiRequest } from '../../server/apiRequest';
import type { ApiResult } from '../../server/envelope';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { lineIsBack, runSync } from '../sender';
import { installSyncTriggers } from '../syncTriggers';

let mockReport: (connected: boolean | null) => void;
jest.mock('../../platform/network', () => ({
  onNetworkReport: (listener: typeof mockReport) => {
    mockReport = listener;
  },
}));
jest.mock('../../server/apiRequest', () => ({ apiRequest: jest.fn() }));
jest.mock('../sender', () => ({ runSync: jest.fn(), lineIsBack: jest.fn() }));

test('sends every minute, and at once when the service answers again', async () => {
  const timers = new Map<number, () => void>();
  const repeat = (task: () => void, everyMs: number) => timers.set(everyMs, task);
  installSyncTriggers(repeat);
  installSyncTriggers(() => {
    throw new Error('installed twice');
  });
  jest.mocked(apiRequest).mockImplementation(async () => {
    store.dispatch(setOnline());
    return { kind: 'answer', status: 404, body: null } satisfies ApiResult;
  });

  timers.get(30_000)?.();
  mockReport(true);
  expect(apiRequest).not.toHaveBeenCalled();

  mockReport(false);
  expect(store.getState().offline.isOffline).toBe(true);
  expect(apiRequest).not.toHaveBeenCalled();
  expect(lineIsBack).not.toHaveBeenCalled();

  timers.get(30_000)?.();
  expect(apiRequest).toHaveBeenCalledWith('GET', '/auth/me', undefined, {
    connectivityCheck: true,
  });
  expect(jest.mocked(lineIsBack).mock.calls).toEqual([[true]]);

  // One lost request marks the app offline as well.
  store.dispatch(setOffline('2026-03-05T14:00:00Z'));
  timers.get(30_000)?.();
  expect(jest.mocked(lineIsBack).mock.calls).toEqual([[true], [false]]);

  timers.get(60_000)?.();
  expect(jest.mocked(runSync).mock.calls).toEqual([[]]);
});
