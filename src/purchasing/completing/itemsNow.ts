import { withinTimeLimit } from '../../platform/timeLimit';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import type { RecordId } from '../../state/ids';
import type { BusinessItem } from '../../state/records';
import { readRecord, WAIT_FOR_NEWEST_MS } from '../../ui';

/**
 * Reads items anew: another phone may have changed their prices. That's two at a time, as few requests are sent
 * at once and no sale must wait behind a large purchase's items.
 */
export function itemsNow(storeId: RecordId, ids: readonly number[]) {
  const left = [...ids];
  const items: BusinessItem[] = [];
  const readOn = async () => {
    for (let id = left.shift(); id !== undefined; id = left.shift()) {
      const answer = await BusinessItemService.getBusinessItem(storeId, id);
      items.push(readRecord(answer, 'businessItem', 'The item could not be read.'));
    }
  };
  const reading = Promise.allSettled([readOn(), readOn()]);
  return {
    /** Those that have come, after a short wait for all. */
    come: async (): Promise<readonly BusinessItem[]> => {
      await withinTimeLimit(reading, WAIT_FOR_NEWEST_MS);
      return items;
    },
    stop: () => left.splice(0),
  };
}
