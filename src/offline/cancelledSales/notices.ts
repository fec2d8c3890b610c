import { logFailure, logs } from '../../platform/log';
import type { Sale } from '../../state/records';
import { addNotices } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { waitingList } from '../waitingList';
import { cancelledNotice } from './rules';

/** What nobody has answered yet in this run of the app, by the notice. */
const unanswered = new Map<string, Sale>();

/** A sale given up on this phone may have reached the service all the same; the cashier must know. */
export async function tellOfCancelledSales(sales: Sale[]): Promise<void> {
  const currency = store.getState().deriziZudire.activeStore?.storeCurrency ?? '';
  try {
    const news = (await waitingList.findCancelled(sales))
      .map((sale) => ({ sale, notice: cancelledNotice(sale, currency) }))
      .filter(({ notice }) => !unanswered.has(notice));
    if (news.length === 0) return;
    for (const { sale, notice } of news) unanswered.set(notice, sale);
    await waitingList.settleCancelled(news.map(({ sale }) => String(sale.saleClientId)));
    store.dispatch(addNotices(news.map(({ notice }) => notice)));
  } catch (error) {
    logFailure('Could not check cancelled sales', error);
  }
}

/** Until then an app that ends tells of it again. */
export function noticeAnswered(notice: string): void {
  const sale = unanswered.get(notice);
  if (!sale) return;
  waitingList
    .forgetCancelled(sale)
    .then(() => unanswered.delete(notice))
    .catch(logs('Could not forget a cancelled sale'));
}
