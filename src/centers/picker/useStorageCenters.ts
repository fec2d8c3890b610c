import { useCallback, useEffect, useRef, useState } from 'react';
import { logWarning } from '../../platform/log';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter } from '../../state/records';
import { useNetworkStatus } from '../../ui';
import { isArchivedCenter, sortCenters } from '../centerRecords';
import { CENTERS_FEATURE } from '../centerRights';
import { centersAskedFor, keptCentersOf, shouldAskForCenters } from './keptCenters';

const NONE: StorageCenter[] = [];

async function askForCenters(storeId: number): Promise<StorageCenter[] | null> {
  try {
    const { success, data } = await StorageCenterService.list(storeId);
    if (success !== true || !data) return null;
    return sortCenters((data.storageCenters ?? []).filter((center) => !isArchivedCenter(center)));
  } catch (error) {
    logWarning('Failed to load storage centers', error);
    return null;
  }
}

/** Asks again where a center changed meanwhile. */
async function newestCenters(storeId: number): Promise<StorageCenter[] | null> {
  const keep = centersAskedFor(storeId);
  const centers = await askForCenters(storeId);
  return !centers || keep(centers) ? centers : newestCenters(storeId);
}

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
  const allowed = enabled && canUserDo(CENTERS_FEATURE);
  const [loaded, setLoaded] = useState({
    storeId,
    centers: keptCentersOf(storeId)?.centers ?? NONE,
  });
  const [requests, setRequests] = useState(0);
  const openStoreId = useRef(storeId);
  openStoreId.current = storeId;

  const load = useCallback(
    async (force: boolean) => {
      if (!allowed || storeId <= 0) return null;
      const kept = keptCentersOf(storeId);
      if (kept) setLoaded({ storeId, centers: kept.centers });
      const now = Date.now();
      const keptAt = kept?.at;
      if (!shouldAskForCenters({ storeId, allowed, isOffline, keptAt, now, force })) return null;

      setRequests((count) => count + 1);
      const centers = await newestCenters(storeId);
      setRequests((count) => count - 1);
      if (!centers || openStoreId.current !== storeId) return null;
      setLoaded({ storeId, centers });
      return centers;
    },
    [allowed, storeId, isOffline],
  );
  useEffect(() => void load(false), [load]);

  return {
    centers: allowed && storeId > 0 && loaded.storeId === storeId ? loaded.centers : NONE,
    loading: requests > 0,
    reload: useCallback(() => load(true), [load]),
  };
}
