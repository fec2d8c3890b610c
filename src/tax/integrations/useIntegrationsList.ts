import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { logFailure } from '../../platform/log';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { useRefresh } from '../../ui';
import { say } from '../say';

const FORBIDDEN = 403;

/** Keeps the open store's integrations up to date while their list is in sight. */
export function useIntegrationsList(storeId: RecordId) {
  const { loadIntegrations, loadIntegrationEvents } = useAppDataLoader();
  const [isFirstLoad, setIsFirstLoad] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);

  const load = useCallback(async () => {
    let failed = true;
    try {
      const { success, httpStatus, message } = await loadIntegrations(storeId);
      failed = success !== true && httpStatus !== FORBIDDEN;
      if (failed) say(message || 'Could not load integrations.');
      await loadIntegrationEvents(storeId);
    } catch (error) {
      logFailure('Failed to load integrations', error);
      say('Could not load integrations. Please check your connection.');
    } finally {
      setIsFirstLoad(false);
      setHasFailed(failed);
    }
  }, [storeId, loadIntegrations, loadIntegrationEvents]);

  useFocusEffect(useCallback(() => void load(), [load]));

  return { isFirstLoad, hasFailed, ...useRefresh(load) };
}
