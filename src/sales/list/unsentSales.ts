import { isOfflineSale } from '../../offline/offlineSales';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import type { Sale, SaleQueueRow } from '../../state/records';

/** A store's sales as the cashier knows them: this phone's unsent ones first, the newest on top. */
export const withUnsentSales = (
  sales: readonly Sale[],
  rows: readonly SaleQueueRow[],
  storeId: RecordId | undefined,
): Sale[] => [
  ...rows
    .filter((row) => sameAsNumbers(row.storeId, storeId) && isOfflineSale(row))
    .map((row) => ({ ...row.localSale, offlineStatus: row.status, offlineError: row.lastError }))
    .reverse(),
  ...sales,
];
