import { logFailure, logs } from '../../platform/log';
import type { Sale } from '../../state/records';
import { addNotices } from '../../state/slices/offlineSlice';
import { store } from '../../state/store';
import { savedCopies } from '../savedCopies';
import { waitingList } from '../waitingList';
import {
  cancelledNotice,
  isSaleOf,
  type LeftBehindSale,
  leftBehindNotices,
  savedNotice,
} from './rules';

interface Notice {
  title: string;
  text: string;
  clientSaleId: string;
  /** The service has a sale that this phone didn't count. */
  wentThrough?: true;
}

const CANCELLED_TITLE = 'A cancelled sale went through';

/** What this run of the app has told, by its text. */
const told = new Map<string, Notice>();

export const hasToldOf = (clientSaleId: string): boolean =>
  [...told.values()].some(
    (notice) => notice.clientSaleId.toLowerCase() === clientSaleId.toLowerCase(),
  );

const currencyNow = () => store.getState().deriziZudire.activeStore?.storeCurrency ?? '';

function tell(notices: Notice[]): void {
  const news = notices.filter(({ text }) => !told.has(text));
  if (news.length === 0) return;
  for (const notice of news) told.set(notice.text, notice);
  store.dispatch(addNotices(news.map(({ text }) => text)));
}

function noticeOf(sale: Sale, leftBehind: LeftBehindSale | undefined): Notice {
  const words = leftBehind
    ? leftBehindNotices.recorded(leftBehind, sale, currencyNow())
    : { title: CANCELLED_TITLE, text: cancelledNotice(sale, currencyNow()) };
  return { clientSaleId: String(sale.saleClientId), wentThrough: true, ...words };
}

/** A sale given up on this phone may have reached the service all the same; the cashier must know. */
export async function tellOfCancelledSales(sales: Sale[]): Promise<void> {
  try {
    const found = await waitingList.findCancelled(sales);
    if (found.length === 0) return;
    const leftBehind = await waitingList.leftBehind();
    const known = found.map((sale) => ({
      sale,
      left: leftBehind.find(({ clientSaleId }) => isSaleOf(clientSaleId, sale)),
    }));
    // Only whoever made a sale that was left behind might make it again.
    const own = known.filter(({ left }) => !left || left.userId === savedCopies.userId());
    tell(own.map(({ sale, left }) => noticeOf(sale, left)));
    const cancelled = known.filter(({ left }) => !left);
    await waitingList.settleCancelled(cancelled.map(({ sale }) => String(sale.saleClientId)));
  } catch (error) {
    logFailure('Could not check cancelled sales', error);
  }
}

export const tellOfLeftBehind = (sale: LeftBehindSale, fate: 'notRecorded' | 'unknown'): void =>
  tell([{ clientSaleId: sale.clientSaleId, ...leftBehindNotices[fate](sale, currencyNow()) }]);

/** Of the sales that this user was making when the app ended. Fails where they can't be read. */
export async function tellOfSavedSales(userId: number): Promise<void> {
  const sales = await waitingList.untoldSaved(userId);
  tell(sales.map((sale) => ({ clientSaleId: sale.clientSaleId, ...savedNotice(sale) })));
}

export const wentThrough = (notice: string): boolean => told.get(notice)?.wentThrough === true;

export const noticeTitle = (notice: string): string => told.get(notice)?.title ?? CANCELLED_TITLE;

/** Until then, each start of the app tells of it again. */
export function noticeAnswered(notice: string): void {
  const clientSaleId = told.get(notice)?.clientSaleId;
  if (clientSaleId === undefined) return;
  waitingList
    .forgetCancelled({ saleClientId: clientSaleId })
    .then(() => waitingList.settleCancelled([clientSaleId]))
    .then(() => waitingList.savedWasTold(clientSaleId))
    .catch(logs('Could not forget a cancelled sale'));
}
