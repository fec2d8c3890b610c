import { unsentSalesOf } from '../../offline/offlineSales';
import type { RecordId } from '../../state/ids';
import type { Sale, SaleQueueRow } from '../../state/records';

/** A store's sales as the cashier knows them: this phone's unsent ones first, the newest on top. */
export function withUnsentSales(
  sales: readonly Sale[],
  rows: readonly SaleQueueRow[],
  storeId: RecordId | undefined,
): Sale[] {
  const unsent = unsentSalesOf(rows, storeId);
  if (unsent.length === 0) return [...sales];
  // The service may have recorded one whose answer never came.
  const recorded = new Set(sales.map(({ saleClientId }) => saleClientId?.toLowerCase()));
  return [
    ...unsent
      .filter(({ clientSaleId }) => !recorded.has(clientSaleId.toLowerCase()))
      .map((row) => ({ ...row.localSale, offlineStatus: row.status, offlineError: row.lastError }))
      .reverse(),
    ...sales,
  ];
}

/** A sale that was opened unsent, as it stands now: by then it may have been sent, or refused. */
export const asItStands = (
  opened: Sale | null,
  sales: readonly Sale[],
  rows: readonly SaleQueueRow[],
): Sale | null => {
  if (!opened?.offlineStatus) return opened;
  const isOpened = ({ saleClientId }: Sale) => saleClientId === opened.saleClientId;
  return withUnsentSales(sales, rows, opened.storeId).find(isOpened) ?? opened;
};
