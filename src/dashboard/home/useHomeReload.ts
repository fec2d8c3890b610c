import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';

/** Loads the home's figures each time it gains focus, and when it is pulled down. */
export function useHomeReload(storeId: RecordId | undefined, askIncoming: () => Promise<void>) {
  const loader = useAppDataLoader();
  const [refreshKey, setRefreshKey] = useState(0);
  const [refreshing, setRefreshing] = useState(false);

  const reload = useCallback(async () => {
    if (!storeId) return;
    setRefreshKey((count) => count + 1);
    await Promise.all([
      loader.loadStoreStatistics(storeId),
      loader.loadStoreDashboard(storeId),
      loader.loadTopSellingBusinessItems(storeId),
      loader.refreshStock(storeId),
    ]);
  }, [loader, storeId]);

  useFocusEffect(
    useCallback(() => {
      reload().catch((error) => logFailure('Failed to load home data on focus', error));
    }, [reload]),
  );

  const refresh = async () => {
    setRefreshing(true);
    void askIncoming();
    try {
      await reload();
    } catch (error) {
      logFailure('Failed to refresh home data', error);
    } finally {
      setRefreshing(false);
    }
  };
  return { refreshKey, refreshing, refresh: () => void refresh() };
}
