import { act, render, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { PaperProvider } from 'react-native-paper';
import { Provider } from 'react-redux';
import type { SaleQueueRow, Store } from '../../state/records';
import { addNotices } from '../../state/slices/offlineSlice';
import { createAppStore, store } from '../../state/store';
import { SyncStatus } from '../banners/SyncStatus';

const NOW = new Date(2025, 2, 4, 10, 5).getTime();
const HOUR_MS = 3_600_000;
const sale = (status: SaleQueueRow['status']) => ({ status }) as SaleQueueRow;

const show = (shownStore: typeof store) =>
  render(
    <Provider store={shownStore}>
      <PaperProvider>
        <SyncStatus />
      </PaperProvider>
    </Provider>,
  );

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

const since = (hours: number) => new Date(NOW - hours * HOUR_MS).toISOString();

test.each([
  ["You're offline", { isOffline: true, offlineSince: since(1) }],
  [
    "You're offline · 1 sale waiting",
    { isOffline: true, offlineSince: since(1), rows: [sale('waiting')] },
  ],
  [
    'Offline since Mon 09:05 — prices may be out of date',
    { isOffline: true, offlineSince: since(25) },
  ],
  [
    "1 sale couldn't be sent",
    { isOffline: true, offlineSince: since(1), rows: [sale('failed'), sale('waiting')] },
  ],
  ['Sending 2 sales…', { sending: true, rows: [sale('waiting'), sale('sending')] }],
])('says "%s"', (title, offline) => {
  show(createAppStore({ offline: { ...store.getState().offline, ...offline } }));
  expect(screen.getByText(title)).toBeTruthy();
  const subtitle = screen.queryByText('Sales, products and making sales work offline');
  expect(subtitle !== null).toBe('isOffline' in offline);
});

test('tells of a refused sale only in the store whose list offers to send it again', () => {
  const { offline, deriziZudire } = store.getState();
  const inStore = (storeId: number) =>
    createAppStore({
      offline: { ...offline, rows: [{ ...sale('failed'), storeId: 3 }] },
      deriziZudire: { ...deriziZudire, activeStore: { storeId } as Store },
    });
  const { unmount } = show(inStore(3));
  expect(screen.getByText("1 sale couldn't be sent")).toBeVisible();
  unmount();
  show(inStore(4));
  expect(screen.queryByText(/1 sale/)).toBeNull();
});

test('shows every notice once, the next only after the one before was answered', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
  const shown = () => alert.mock.calls.map(([, message]) => message);
  show(store);
  await act(async () => {
    store.dispatch(addNotices(['first', 'second']));
  });
  expect(store.getState().offline.notices).toEqual([]);
  expect(shown()).toEqual(['first']);
  await act(async () => alert.mock.calls[0]?.[2]?.[0]?.onPress?.());
  expect(shown()).toEqual(['first', 'second']);
});
