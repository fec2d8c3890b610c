import { formatQuantity } from '../../centers/centerTexts';
import { useCenterItemStock } from '../../centers/picker/useCenterItemStock';
import { waitingSaleQuantity } from '../../offline/offlineSales';
import { waitingList } from '../../offline/waitingList';
import { asRecord } from '../../server/envelope';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { readNumber } from '../../state/readNumber';
import type { StorageCenter } from '../../state/records';
import { useReading } from '../../ui';
import type { StockedItem } from './stockSaved';

async function readLevel(storeId: number, itemId: number): Promise<string | null> {
  const { success, data } = await BusinessItemService.getBusinessItem(storeId, itemId);
  if (success === false) return null;
  const level = (asRecord(data?.businessItem) ?? asRecord(data))?.stockLevel;
  return level === null || level === undefined || level === '' ? null : String(level);
}

/** An item's stock as it is now, in the store or in another of its storage centers. */
export function useCurrentStock(
  storeId: number,
  item: StockedItem,
  otherCenter: StorageCenter | null,
): { level: number | null; line: string | null } {
  const itemId = Number(item.businessItemId);
  const fresh = useReading({
    question: `${storeId}:${itemId}`,
    read: () => readLevel(storeId, itemId),
    failure: 'Could not read the current stock',
  });
  const inCenter = useCenterItemStock(otherCenter, item);

  const inStore = fresh.loading ? null : (fresh.data ?? item.stockLevel);
  const level = readNumber(otherCenter ? inCenter.stock : inStore);
  const isReading = otherCenter ? inCenter.stock === null && !inCenter.failed : fresh.loading;
  if (level === null && !isReading) return { level, line: null };
  const place = otherCenter ? `At ${otherCenter.storageCenterName}` : 'Current';
  const unit = item.businessItemMeasurementUnit ?? '';
  return {
    level,
    line: `${place}: ${isReading ? '…' : formatQuantity(level)} ${unit}`.trim(),
  };
}

/** How much of an item the sales still hold that this phone hasn't sent, whoever made them. */
export function useUnsentQuantity(storeId: number, item: StockedItem): number {
  const { data } = useReading({
    question: `${storeId}:${item.businessItemId}`,
    read: async () =>
      waitingSaleQuantity(await waitingList.allRows(), storeId, item.businessItemId),
    failure: 'Could not read the waiting list',
  });
  return data ?? 0;
}
