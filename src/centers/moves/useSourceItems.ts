import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { RecordId } from '../../state/ids';
import { useReading } from '../../ui';

const NOTHING: never[] = [];

/** What the source of a move has in stock. */
export function useSourceItems(storeId: number, from: RecordId | null) {
  const asked = from === null ? null : `${storeId}:${from}`;
  const { data, loading, error, reload } = useReading({
    question: asked,
    read: async () => ({
      asked,
      items: await StorageCenterService.allItems(storeId, from ?? 0, true),
    }),
    failure: 'Failed to load the items to move',
    // Sales and deliveries change it meanwhile, and what has just come is often what is to be moved.
    onFocus: true,
  });
  const isCurrent = asked !== null && data?.asked === asked;
  return {
    items: isCurrent ? data.items : NOTHING,
    reading: asked !== null && loading,
    error: asked && error ? 'Could not load what is in that storage center.' : null,
    reload,
  };
}
