import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useStockRefreshOnFocus } from '../../items/stockRefresh';
import { logFailure } from '../../platform/log';
import { keepInSight, type ListLoad, readAgain } from '../../server/loader/keeper';
import { appDataLoader as loader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { useToday } from '../../ui';
import { onDelivered } from '../useDeliveredSales';

const figures = [
  loader.loadStoreStatistics,
  loader.loadStoreDashboard,
  loader.loadTopSellingBusinessItems,
] as const;
const isFigure = (load: ListLoad) => figures.some((figure) => figure === load);

/**
 * Loads the home's figures each time it gains focus, when it is pulled down, when a new day begins over
 * it, when sales that waited for the network have been delivered, and now and then while it stays open.
 */
export function useHomeReload(storeId: RecordId | undefined, askIncoming: () => Promise<void>) {
  const [refreshKey, setRefreshKey] = useState(0);
  const [refreshing, setRefreshing] = useState(false);

  const reload = useCallback(async () => {
    if (!storeId) return;
    setRefreshKey((count) => count + 1);
    await Promise.all(figures.map((load) => load(storeId)));
  }, [storeId]);
  useStockRefreshOnFocus();

  const today = useToday();
  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: another day has other figures
    useCallback(() => {
      reload().catch((error) => logFailure('Failed to load home data on focus', error));
    }, [reload, today]),
  );

  useFocusEffect(useCallback(() => keepInSight(isFigure), []));

  // Out of sight there is no hurry: the home loads them when it comes back.
  useFocusEffect(
    useCallback(
      () =>
        onDelivered(() => {
          if (!storeId) return;
          setRefreshKey((count) => count + 1);
          readAgain(storeId, ...figures);
        }),
      [storeId],
    ),
  );

  const refresh = async () => {
    setRefreshing(true);
    void askIncoming();
    try {
      await Promise.all([reload(), loader.refreshStock(storeId)]);
    } catch (error) {
      logFailure('Failed to refresh home data', error);
    } finally {
      setRefreshing(false);
    }
  };
  return { refreshKey, refreshing, refresh: () => void refresh() };
}
