import { appDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { store } from '../../state/store';

/**
 * For an item that the till has just refused for want of stock: a delivery may have come in on another phone, long
 * before the whole list is worth reading again. The next try then finds it.
 */
export function readStockAnew(itemId: RecordId): void {
  const storeId = store.getState().deriziZudire.activeStore?.storeId;
  if (storeId !== undefined) void appDataLoader.loadBusinessItem(storeId, itemId);
}
