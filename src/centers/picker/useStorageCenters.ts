import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { readAgain } from '../../server/loader/keeper';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter } from '../../state/records';
import { useNetworkStatus } from '../../ui';
import { CENTERS_FEATURE } from '../centerRights';
import { areFresh, keptCentersOf, loadCenters, onCentersRead } from './keptCenters';

const NONE: StorageCenter[] = [];

/** The open store's active centers, shared by every screen for a minute. */
export function useStorageCenters(enabled = true): {
  centers: StorageCenter[];
  loading: boolean;
  /** Asks the service now; gives what it answered, or null. */
  reload: () => Promise<StorageCenter[] | null>;
} {
  const storeId = useOpenStoreId();
  const { isOffline } = useNetworkStatus();
  const { canUserDo } = useAppAccessControl();
  const mayAsk = enabled && canUserDo(CENTERS_FEATURE) && storeId > 0;
  const [requests, setRequests] = useState(0);
  const newest = useSyncExternalStore(onCentersRead, () => keptCentersOf(storeId));
  // What is forgotten stays in sight until there is something newer.
  const shown = useRef(newest);
  if (newest) shown.current = newest;
  const latest = useRef({ storeId, isOffline });
  latest.current = { storeId, isOffline };

  const reload = useCallback(async () => {
    if (!mayAsk || latest.current.isOffline) return null;
    setRequests((count) => count + 1);
    const centers = await loadCenters(storeId);
    setRequests((count) => count - 1);
    return latest.current.storeId === storeId ? centers : null;
  }, [mayAsk, storeId]);
  useEffect(() => {
    if (!areFresh(keptCentersOf(storeId))) void reload();
  }, [reload, storeId]);
  useEffect(() => {
    if (mayAsk && isOffline) readAgain(storeId, loadCenters);
  }, [mayAsk, isOffline, storeId]);

  const isOwn = mayAsk && shown.current?.storeId === storeId;
  return {
    centers: (isOwn && shown.current?.centers) || NONE,
    loading: requests > 0,
    reload,
  };
}
