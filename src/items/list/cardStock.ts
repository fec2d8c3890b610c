import type { Amount } from '../../state/records';

type StoredQuantity = Amount | null | undefined;

/** A stock level as its card shows it, and whether it is time to reorder. */
export function cardStock(
  stock: StoredQuantity,
  warning: StoredQuantity,
): { text: string; low: boolean } {
  if (stock === undefined || stock === null || stock === '') return { text: '—', low: false };
  const reorderAt = Number(warning ?? 0);
  return { text: String(stock), low: reorderAt > 0 && Number(stock) <= reorderAt };
}
