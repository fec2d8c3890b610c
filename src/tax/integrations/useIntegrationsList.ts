/*
 * Loads the integrations and then their events when the screen gains focus, and again on a
 * refresh. The lists go through the loader; what comes back from here is whether the first load is
 * over, whether it failed, and the refresh controls.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { logFailure } from '../../platform/log';
import { lacksRight } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { useRefresh } from '../../ui';
import { say } from '../say';

/** Keeps the open store's integrations up to date while their list is in sight. */
export function useIntegrationsList(storeId: RecordId) {
  const { loadIntegrations, loadIntegrationEvents } = useAppDataLoader();
  const [isFirstLoad, setIsFirstLoad] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);

  const load = useCallback(async () => {
    // Starts as true, so that an exception before any answer counts as a failure.
    let failed = true;
    try {
      const answer = await loadIntegrations(storeId);
      // A refusal for lack of rights is an answer, not a failed load, so it raises no message
      // here.
      failed = answer.success !== true && !lacksRight(answer);
      if (failed) say(answer.message || 'Could not load integrations.');
      await loadIntegrationEvents(storeId);
    } catch (error) {
      logFailure('Failed to load integrations', error);
      say('Could not load integrations. Please check your connection.');
    } finally {
      // Runs after success and failure alike, so the first-load state ends even without a
      // connection.
      setIsFirstLoad(false);
      setHasFailed(failed);
    }
  }, [storeId, loadIntegrations, loadIntegrationEvents]);

  useFocusEffect(useCallback(() => void load(), [load]));

  return { isFirstLoad, hasFailed, ...useRefresh(load) };
}
