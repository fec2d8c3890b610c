import { appDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { store } from '../../state/store';

/** Each digit of a quantity that is too large asks once more, and a bad line carries only a few questions at a time. */
const awaited = new Set<RecordId>();

/**
 * For an item that the till has just refused for want of stock: a delivery may have come in on another phone, long
 * before the whole list is worth reading again. The next try then finds it.
 */
export function readStockAnew(itemId: RecordId): void {
  const storeId = store.getState().deriziZudire.activeStore?.storeId;
  if (storeId === undefined || awaited.has(itemId)) return;
  awaited.add(itemId);
  void appDataLoader.loadBusinessItem(storeId, itemId).finally(() => awaited.delete(itemId));
}
