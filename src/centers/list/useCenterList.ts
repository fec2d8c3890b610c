import { useCallback } from 'react';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { readData, useReading } from '../../ui';
import { sortCenters } from '../centerRecords';

export type CenterStatus = 'active' | 'archived' | 'all';

/** A store's centers of one status, read each time the screen comes into sight and the app is online. */
export function useCenterList(storeId: number, status: CenterStatus, mayAsk: boolean) {
  const asked = `${storeId}:${status}`;
  const { data, error, loading, reload } = useReading({
    question: mayAsk && storeId > 0 ? asked : null,
    read: async () => {
      const askedAt = Date.now();
      const answer = await StorageCenterService.list(storeId, status);
      const { storageCenters = [] } = readData(answer, 'Could not load the storage centers.');
      return { asked, askedAt, centers: sortCenters(storageCenters) };
    },
    failure: 'Failed to load storage centers',
    onFocus: true,
  });
  return {
    /** Null until they are known: those of another status or store never stand in. */
    centers: data?.asked === asked ? data.centers : null,
    /** When the centers were asked for: what was made later isn't among them. */
    askedAt: data?.askedAt ?? 0,
    error,
    loading,
    load: useCallback(async () => {
      if (mayAsk && storeId > 0) await reload();
    }, [mayAsk, storeId, reload]),
  };
}
