import type { RecordId } from '../../state/ids';
import type { BusinessItemInventory, StorageCenter } from '../../state/records';

/** What the stock dialogs need to know of an item: its stock row, or the item itself where there is none. */
export type StockedItem = Pick<
  BusinessItemInventory,
  | 'businessItemId'
  | 'businessItemName'
  | 'businessItemSku'
  | 'businessItemMeasurementUnit'
  | 'stockLevel'
>;

/** The name of an item's stock in one place, while a change of it is on its way. */
export const stockThing = (
  storeId: RecordId,
  { businessItemId }: StockedItem,
  center: StorageCenter | null,
): string => `stock:${storeId}:${center?.storageCenterId ?? 'store'}:${businessItemId}`;
