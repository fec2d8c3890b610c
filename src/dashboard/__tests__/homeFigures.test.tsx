/*
 * Checks that the home figures of one day or month aren't shown as those of the next. Figures are
 * loaded two minutes before midnight through the real loader and store, then a slow second answer
 * carries the fake clock past it. The same steps run for a change of day and for a change of
 * month, which differ only in whether the month's totals survive.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { Store } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { store } from '../../state/store';
import { useHomeFigures } from '../home/useHomeFigures';
import { useReadingOfToday } from '../home/useReadingOfToday';

const STORE = 12;
const MONTH = { totalSalesAmountThisMonth: '900.00', totalSalesThisMonth: 7 };

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const InStore = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

/**
 * Both hooks run in one component, so one result shows the loaded figures and the separate reading
 * side by side.
 */
const useHome = () => ({
  ...useHomeFigures(STORE),
  made: useReadingOfToday({ question: '1', read: async () => 24, failure: 'Not read' }).data,
});

test.each([
  { from: '2026-01-30T23:58:00', to: 'the next day', isSameMonth: true },
  { from: '2026-01-31T23:58:00', to: 'the next month', isSameMonth: false },
])('figures asked for on $from never pass for those of $to', async ({ from, isSameMonth }) => {
  // A date and time without a zone is read as local time, so this is two minutes before midnight
  // wherever the test runs.
  jest.setSystemTime(new Date(from));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(setActiveStore({ storeId: STORE } as Store));
  jest.spyOn(StoreService, 'getStoreDashboard').mockResolvedValue({
    success: true,
    data: { dashboard: { stats: { todaySales: { value: 50 } } } },
  });
  const answer = { success: true, data: { storeStatistics: { ...MONTH, totalProducts: 3 } } };
  const statistics = jest.spyOn(StoreService, 'getStoreStatistics').mockResolvedValueOnce(answer);

  const { result } = renderHook(useHome, { wrapper: InStore });
  await act(async () => {
    await appDataLoader.loadStoreDashboard(STORE);
    await appDataLoader.loadStoreStatistics(STORE);
  });
  expect(result.current).toMatchObject({ statistics: MONTH, isOfToday: true, made: 24 });
  expect(result.current.dashboard?.stats.todaySales.value).toBe(50);

  // An answer that comes after midnight may have been counted before.
  statistics.mockImplementationOnce(async () => {
    // The answer takes three minutes: asked for at 23:58, it arrives at 00:01.
    await new Promise((resolve) => setTimeout(resolve, 3 * 60_000));
    return answer;
  });
  // Not awaited yet, because the answer waits on a fake timer. Awaiting it before the clock is
  // moved would never end.
  const asked = appDataLoader.loadStoreStatistics(STORE);
  await act(() => jest.advanceTimersByTimeAsync(3 * 60_000));
  await act(() => asked);
  // The day's figures and the reading of 24 are dropped, since they belong to the day before.
  expect(result.current).toMatchObject({ dashboard: null, isOfToday: false, made: null });
  // The number of products isn't tied to a date and stays. The month's count of 7 stays from 30 to
  // 31 January but goes on 1 February, as the late answer may still have counted January.
  expect(result.current.statistics).toMatchObject({ totalProducts: 3 });
  expect(result.current.statistics?.totalSalesThisMonth).toBe(isSameMonth ? 7 : undefined);
});
