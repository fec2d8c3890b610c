import { useEffect } from 'react';
import type { SaleItem, SaleQueueRow } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { holdUnderWay, useSameUnderWay } from '../../ui';

const lineThing = ({ saleItemId }: SaleItem): string => `sale-line:${saleItemId}`;

/** Keeps the lines from being sold again, on whatever screen, until the routine is called that this gives. */
export const holdLines = (lines: readonly SaleItem[]) => holdUnderWay(lines.map(lineThing));

/** The cart's own sale that got no answer, and waits for the cashier's word. */
function heldSaleOf(rows: readonly SaleQueueRow[], cart: readonly SaleItem[]): string | null {
  const things = new Set(cart.map(lineThing));
  const isHeld = ({ status, body }: SaleQueueRow) =>
    status === 'held' && body.saleItems.some((line) => things.has(lineThing(line)));
  return rows.find(isHeld)?.clientSaleId ?? null;
}

/**
 * Android may draw the app anew in the middle of a sale. The sale goes on without its screen, and its cart is
 * there to be sold a second time. Tells whether it is being sold, and calls `onHeld` where it is held.
 */
export function useEarlierSale(
  cart: readonly SaleItem[],
  isOwn: () => boolean,
  onHeld: (clientSaleId: string) => void,
): boolean {
  const heldSaleId = useAppSelector(({ offline }) => heldSaleOf(offline.rows, cart));
  useEffect(() => {
    if (heldSaleId !== null && !isOwn()) onHeld(heldSaleId);
  }, [heldSaleId, isOwn, onHeld]);
  return useSameUnderWay(cart.map(lineThing), isOwn) && !isOwn();
}
