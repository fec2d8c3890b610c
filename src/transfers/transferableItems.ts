import { finiteNumber } from '../state/money';
import type { BusinessItem } from '../state/records';

/** A store's items by their ids: looking through 20,000 of them for each line makes typing slow. */
export type ItemsById = ReadonlyMap<number, BusinessItem>;

export const itemsById = (items: readonly BusinessItem[]): ItemsById =>
  new Map(items.map((item) => [Number(item.businessItemId), item]));

export const onHandOf = (item: BusinessItem | undefined): number => finiteNumber(item?.stockLevel);

/** Units are typed by hand in places: "kg" and " KG" are one. */
export function unitsDiffer(
  unit: string | null | undefined,
  other: string | null | undefined,
): boolean {
  const [a, b] = [unit, other].map((text) => text?.trim().toLowerCase());
  return Boolean(a && b && a !== b);
}
