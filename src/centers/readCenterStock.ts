import { StorageCenterService } from '../server/services/StorageCenterService';
import type { RecordId } from '../state/ids';
import { readNumber } from '../state/readNumber';
import type { BusinessItemInventory } from '../state/records';
import { readData } from '../ui';
import { centerStockOf } from './centerStock';

type WantedItem = Pick<
  BusinessItemInventory,
  'businessItemId' | 'businessItemName' | 'businessItemSku'
>;

/** What a center holds of one item, as the service has it now. */
export async function readCenterStock(
  storeId: number,
  centerId: RecordId,
  { businessItemId, businessItemName, businessItemSku }: WantedItem,
): Promise<number | null> {
  const answer = await StorageCenterService.items(storeId, centerId, {
    search: businessItemSku || businessItemName || '',
    inStock: false,
    businessItemId: Number(businessItemId),
    page: 1,
    perPage: 10,
  });
  const { items = [] } = readData(answer, 'Could not read the current stock');
  return readNumber(centerStockOf(items, businessItemId));
}
