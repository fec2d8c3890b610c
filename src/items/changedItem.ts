import { stockAfterWaitingSales } from '../offline/offlineSales';
import { waitingList } from '../offline/waitingList';
import { logFailure } from '../platform/log';
import { dispatchForStore } from '../server/loader/openStore';
import { type RecordId, sameAsNumbers } from '../state/ids';
import type { BusinessItem, SaleQueueRow } from '../state/records';
import { setActiveBusinessItem, updateBusinessItem } from '../state/slices/businessItemsSlice';
import { store } from '../state/store';

const unsentSales = (): Promise<SaleQueueRow[]> =>
  waitingList.allRows().catch((error: unknown) => {
    logFailure('Could not read the waiting list', error);
    return [];
  });

/**
 * Puts an item as the service has just sent it into the list, and on screen if it is the one shown there:
 * by the time an answer comes, the user may have opened another.
 */
export async function showChangedItem(storeId: RecordId, sent: BusinessItem): Promise<void> {
  const [item = sent] = stockAfterWaitingSales([sent], await unsentSales(), storeId);
  dispatchForStore(storeId, updateBusinessItem(item));
  const shown = store.getState().businessItems.activeBusinessItem;
  if (sameAsNumbers(shown?.businessItemId, item.businessItemId)) {
    dispatchForStore(storeId, setActiveBusinessItem(item));
  }
}
