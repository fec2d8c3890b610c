import { readCenterStock } from '../../centers/readCenterStock';
import { waitingSaleQuantity } from '../../offline/offlineSales';
import { waitingList } from '../../offline/waitingList';
import { asRecord, refusalOf } from '../../server/envelope';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { readNumber } from '../../state/readNumber';
import type { StorageCenter } from '../../state/records';
import { plainQuantity, useReading } from '../../ui';
import type { StockedItem } from './stockedItem';

const UNREAD = 'Could not read the current stock';

async function readStoreLevel(storeId: number, itemId: number): Promise<number | null> {
  const answer = await BusinessItemService.getBusinessItem(storeId, itemId);
  if (answer.success === false) throw refusalOf(answer, UNREAD);
  const { data } = answer;
  return readNumber((asRecord(data?.businessItem) ?? asRecord(data))?.stockLevel);
}

/** An item's stock as the service has it now, in the store or in another of its storage centers. */
export function useCurrentStock(
  storeId: number,
  item: StockedItem,
  otherCenter: StorageCenter | null,
): { level: number | null; loading: boolean; readAgain: () => Promise<void> } {
  const question = `${storeId}:${otherCenter?.storageCenterId ?? 'store'}:${item.businessItemId}`;
  const { data, loading, error, reload } = useReading({
    question,
    read: async () => ({
      question,
      level: otherCenter
        ? await readCenterStock(storeId, otherCenter.storageCenterId, item)
        : await readStoreLevel(storeId, Number(item.businessItemId)),
    }),
    failure: UNREAD,
  });
  const isCurrent = !loading && !error && data?.question === question;
  return { level: isCurrent ? data.level : null, loading, readAgain: reload };
}

/** "Current: 12 KG", and "Current: …" before the level is known. */
export const currentStockText = (
  level: number | null,
  { businessItemMeasurementUnit: unit }: StockedItem,
  otherCenter: StorageCenter | null,
): string => {
  const place = otherCenter ? `At ${otherCenter.storageCenterName}` : 'Current';
  return `${place}: ${level === null ? '…' : plainQuantity(level)} ${unit ?? ''}`.trim();
};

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
