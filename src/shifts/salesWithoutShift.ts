import { runSync } from '../offline/sender';
import { waitingList } from '../offline/waitingList';
import { type RecordId, sameAsNumbers } from '../state/ids';
import { linesTotal, roundToHundredths } from '../state/money';
import type { SaleQueueRow } from '../state/records';
import { store } from '../state/store';
import { SALE_METHOD_CASH, SALE_METHOD_CASH_CREDIT } from '../ui';
import { SHIFT_REQUIRED_ERROR } from './shiftBeforeSale';

/** Sold offline in a shift that had been closed elsewhere, or by itself: the service has refused them for want of one. */
const refusedIn = (rows: readonly SaleQueueRow[], storeId: RecordId | undefined) =>
  rows.filter(
    (row) =>
      row.status === 'failed' &&
      row.lastError === SHIFT_REQUIRED_ERROR &&
      sameAsNumbers(row.storeId, storeId),
  );

/** The service takes them once a shift is open. */
export async function sendSalesWithoutShift(storeId: RecordId): Promise<void> {
  const refused = refusedIn(store.getState().offline.rows, storeId);
  for (const { clientSaleId } of refused) await waitingList.retryFailed(clientSaleId);
  if (refused.length > 0) await runSync(true);
}

/** Their cash. The shift that is opened next expects it on top of its opening cash. */
export const cashWithoutShift = (
  rows: readonly SaleQueueRow[],
  storeId: RecordId | undefined,
): number =>
  roundToHundredths(
    refusedIn(rows, storeId)
      .filter(({ body }) =>
        [SALE_METHOD_CASH, SALE_METHOD_CASH_CREDIT].includes(body.paymentMethod),
      )
      // The rest was change, or is owed.
      .reduce(
        (sum, { body }) => sum + Math.min(Number(body.amountPaid), linesTotal(body.saleItems)),
        0,
      ),
  );
