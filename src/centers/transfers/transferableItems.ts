import { stockTrackingOn } from '../../items/businessItem';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import { finiteNumber } from '../../state/money';
import type { BusinessItem } from '../../state/records';

const SERVICE = '3';

/** Services hold no stock, whatever their tracking says. */
export const sourceTracksStock = (item: BusinessItem): boolean =>
  stockTrackingOn(item.businessItemStockTrackingEnabled) &&
  String(item.businessItemType) !== SERVICE;

export const findSourceItem = (
  items: readonly BusinessItem[],
  id: RecordId | null,
): BusinessItem | undefined => items.find((item) => sameAsNumbers(item.businessItemId, id));

export const onHandOf = (item: BusinessItem | undefined): number => finiteNumber(item?.stockLevel);

/** Units are typed by hand in places: "kg" and " KG" are one. */
export function unitsDiffer(
  unit: string | null | undefined,
  other: string | null | undefined,
): boolean {
  const [a, b] = [unit, other].map((text) => text?.trim().toLowerCase());
  return Boolean(a && b && a !== b);
}
