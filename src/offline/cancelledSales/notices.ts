import { logFailure } from '../../platform/log';
import type { Sale } from '../../state/records';
import { addNotices } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { waitingList } from '../waitingList';
import { cancelledNotice } from './rules';

/** A sale given up on this phone may have reached the service all the same; the cashier must know. */
export async function tellOfCancelledSales(sales: Sale[]): Promise<void> {
  const currency = store.getState().deriziZudire.activeStore?.storeCurrency ?? '';
  try {
    const wentThrough = await waitingList.takeCancelledThatWentThrough(sales);
    if (wentThrough.length === 0) return;
    store.dispatch(addNotices(wentThrough.map((sale) => cancelledNotice(sale, currency))));
  } catch (error) {
    logFailure('Could not check cancelled sales', error);
  }
}
