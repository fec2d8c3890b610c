import { runSync } from '../offline/sender';
import { waitingList } from '../offline/waitingList';
import { type RecordId, sameAsNumbers } from '../state/ids';
import { store } from '../state/store';
import { SHIFT_REQUIRED_ERROR } from './shiftBeforeSale';

/**
 * Sends what was sold offline in a shift that had been closed elsewhere, or by itself: the service has refused it
 * for want of a shift, and takes it once one is open.
 */
export async function sendSalesWithoutShift(storeId: RecordId): Promise<void> {
  const refused = store
    .getState()
    .offline.rows.filter(
      (row) =>
        row.status === 'failed' &&
        row.lastError === SHIFT_REQUIRED_ERROR &&
        sameAsNumbers(row.storeId, storeId),
    );
  for (const { clientSaleId } of refused) await waitingList.retryFailed(clientSaleId);
  if (refused.length > 0) await runSync(true);
}
