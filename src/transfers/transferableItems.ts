import { finiteNumber } from '../state/money';
import type { BusinessItem } from '../state/records';

export const onHandOf = (item: BusinessItem | undefined): number => finiteNumber(item?.stockLevel);

/** Units are typed by hand in places: "kg" and " KG" are one. */
export function unitsDiffer(
  unit: string | null | undefined,
  other: string | null | undefined,
): boolean {
  const [a, b] = [unit, other].map((text) => text?.trim().toLowerCase());
  return Boolean(a && b && a !== b);
}
