import { appDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { store } from '../../state/store';

/**
 * For an item that the till has just refused for want of stock: a delivery may have come in on another phone, long
 * before the whole list is worth reading again. The next try then finds it.
 */
export function readStockAnew(itemId: RecordId): void {
  const { deriziZudire, offline } = store.getState();
  const storeId = deriziZudire.activeStore?.storeId;
  // The service's level may hold a sale that got no answer, which would be taken off it once more.
  const isInDoubt = offline.rows.some(({ wasSent, status }) => wasSent && status !== 'failed');
  if (storeId !== undefined && !isInDoubt) void appDataLoader.loadBusinessItem(storeId, itemId);
}
