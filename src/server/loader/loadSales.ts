import { cancelledNotice } from '../../offline/offlineSales';
import { waitingList } from '../../offline/waitingList';
import { logFailure } from '../../platform/log';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import type { Sale } from '../../state/records';
import { itemRecords, listOf, recordOf, text } from '../../state/shapes';
import { addNotices } from '../../state/slices/offlineSlice';
import { setSales } from '../../state/slices/saleSlice';
import { store } from '../../state/store';
import { SaleService } from '../services/SaleService';
import { anotherStoreIsOpen } from './openStore';
import { dataOf, fails, throughCopy } from './runLoad';

/** A sale given up on this phone may have reached the service all the same; the cashier must know. */
async function tellOfCancelledSales(sales: Sale[], currency: string): Promise<void> {
  try {
    const wentThrough = await waitingList.takeCancelledThatWentThrough(sales);
    if (wentThrough.length === 0) return;
    store.dispatch(addNotices(wentThrough.map((sale) => cancelledNotice(sale, currency))));
  } catch (error) {
    logFailure('Could not check cancelled sales', error);
  }
}

/** A copy is older than the sales made since: those that the open store shows already stay. */
function withNewerSales(storeId: RecordId, copy: Sale[]): Sale[] {
  const copied = new Set(copy.map(({ saleId }) => String(saleId)));
  const shown = store.getState().sales.sales;
  const made = shown.filter(
    (sale) => sameAsNumbers(sale.storeId, storeId) && !copied.has(String(sale.saleId)),
  );
  return [...copy, ...made];
}

export async function loadSales(storeId: RecordId): Promise<void> {
  const currency = store.getState().deriziZudire.activeStore?.storeCurrency ?? '';
  try {
    const { payload, fresh } = await throughCopy(
      `store:${storeId}:sales`,
      listOf(recordOf({ saleItems: itemRecords, customer: recordOf({ customerName: text }) })),
      async () => dataOf(await SaleService.getSales(storeId)).sales,
    );
    // The cancelled sales stay remembered, and are told when this store's sales are next loaded.
    if (anotherStoreIsOpen(storeId)) return;
    store.dispatch(setSales(fresh ? payload : withNewerSales(storeId, payload)));
    if (fresh) await tellOfCancelledSales(payload, currency);
  } catch (error) {
    fails('Failed to load sales')(error);
  }
}
