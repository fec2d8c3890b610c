import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { useAppSelector } from '../../state/store';
import { useAppNavigation, useToday } from '../../ui';

/**
 * Loads the home's figures each time it gains focus, when it is pulled down, when a new day begins over
 * it, and when it has been offline.
 */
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

  const reloadQuietly = useCallback(() => {
    reload().catch((error) => logFailure('Failed to load home data on focus', error));
  }, [reload]);

  const today = useToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another day has other figures
  useFocusEffect(useCallback(() => reloadQuietly(), [reloadQuietly, today]));

  // A phone that wakes up on a new day often has no network yet, so that day's first load fails. The
  // sales that waited are sent first: they belong to the figures.
  const navigation = useAppNavigation();
  const isOffline = useAppSelector(({ offline }) => offline.isOffline);
  const isSending = useAppSelector(({ offline }) => offline.sending);
  const wasOffline = useRef(false);
  useEffect(() => {
    if (isOffline) wasOffline.current = true;
    if (isOffline || isSending || !wasOffline.current) return;
    wasOffline.current = false;
    if (navigation.isFocused()) reloadQuietly();
  }, [isOffline, isSending, navigation, reloadQuietly]);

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
