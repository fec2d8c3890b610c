import { logFailure, logs } from '../../platform/log';
import type { Sale } from '../../state/records';
import { addNotices } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { waitingList } from '../waitingList';
import { cancelledNotice } from './rules';

/** What this run of the app has told, by the notice. */
const told = new Map<string, Sale>();

/** A sale given up on this phone may have reached the service all the same; the cashier must know. */
export async function tellOfCancelledSales(sales: Sale[]): Promise<void> {
  const currency = store.getState().deriziZudire.activeStore?.storeCurrency ?? '';
  try {
    const news = (await waitingList.findCancelled(sales))
      .map((sale) => ({ sale, notice: cancelledNotice(sale, currency) }))
      .filter(({ notice }) => !told.has(notice));
    if (news.length === 0) return;
    for (const { sale, notice } of news) told.set(notice, sale);
    store.dispatch(addNotices(news.map(({ notice }) => notice)));
    await waitingList.settleCancelled(news.map(({ sale }) => String(sale.saleClientId)));
  } catch (error) {
    logFailure('Could not check cancelled sales', error);
  }
}

/** Until then, each start of the app tells of it again. */
export function noticeAnswered(notice: string): void {
  const sale = told.get(notice);
  if (sale) waitingList.forgetCancelled(sale).catch(logs('Could not forget a cancelled sale'));
}
