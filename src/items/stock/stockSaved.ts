import type { BusinessItemInventory } from '../../state/records';
import { doneWhen } from '../../ui';

/** What the stock dialogs need to know of an item: its stock row, or the item itself where there is none. */
export type StockedItem = Pick<
  BusinessItemInventory,
  | 'businessItemId'
  | 'businessItemName'
  | 'businessItemSku'
  | 'businessItemMeasurementUnit'
  | 'stockLevel'
>;

/** An error page may lack `success`, and an old service may leave it out of a clean answer. */
export const judgeStockSave = doneWhen<{ success?: boolean; httpStatus?: number }>(
  ({ success, httpStatus = 0 }) => success !== false && httpStatus >= 200 && httpStatus < 300,
);
