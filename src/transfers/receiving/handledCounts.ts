import type { StockTransferRow } from '../../state/records';
import { draftsToWarnOf, endDraft } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';

/** How the names begin of all that was counted for a transfer. */
export const countsOf = (stockTransferId: number): string =>
  `${draftsToWarnOf.transfer}${stockTransferId}:`;

/** Ends what was counted of transfers that no longer wait: they were handled elsewhere, or by what got no answer. */
export function endHandledCounts(waiting: readonly StockTransferRow[]): void {
  const stillCounted = waiting.map(({ stockTransferId }) => countsOf(stockTransferId));
  const counts = Object.keys(store.getState().drafts.touched).filter((name) =>
    name.startsWith(draftsToWarnOf.transfer),
  );
  for (const name of counts)
    if (!stillCounted.some((start) => name.startsWith(start))) store.dispatch(endDraft(name));
}
