import { withinTimeLimit } from '../../platform/timeLimit';
import {
  isInDoubt,
  onDoubtChange,
  readAgain,
  readDoubting,
  readNow,
} from '../../server/loader/keeper';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { store } from '../../state/store';
import { arriveNoMore, justCancelled, waitingList } from '../waitingList';
import { cancelledThatWentThrough } from './rules';

const { loadSales } = appDataLoader;

/** A request that the phone has given up may still reach the service for so long. */
const ARRIVES_WITHIN_MS = 60_000;
/** A service that stays silent must not keep a shop from selling. */
const CHECK_LIMIT_MS = 8_000;

const MADE = 'The sale you cancelled went through, so this one was not sent.';
const UNKNOWN =
  'The sale you cancelled may have gone through: look at your sales before you try again.';

/** Whoever reads the sales tells the cashier of those that were cancelled and went through. */
function readSales(storeId: RecordId): void {
  void readDoubting(() => readAgain(storeId, loadSales));
  readNow(loadSales);
}

const untilSalesAreRead = () =>
  new Promise<void>((resolve) => {
    const check = () => {
      if (isInDoubt(loadSales)) return;
      stop();
      resolve();
    };
    const stop = onDoubtChange(check);
    check();
  });

const someWentThrough = (clientSaleIds: string[]) =>
  cancelledThatWentThrough(store.getState().sales.sales, clientSaleIds).length > 0;

/** Finds out whether the service has a sale that was given up here. */
export function lookForCancelledSale(storeId: RecordId, clientSaleId: string): void {
  readSales(storeId);
  setTimeout(() => {
    arriveNoMore.add(clientSaleId);
    if (!someWentThrough([clientSaleId])) readSales(storeId);
  }, ARRIVES_WITHIN_MS);
}

/**
 * Keeps the cart of a sale that was just cancelled from being sold a second time, until it is known what
 * became of the first. Holds the cashier once: the next press sells.
 */
export async function holdForCancelledSale(
  storeId: RecordId,
): Promise<{ askToOpen: false; text: string } | null> {
  // Another tab may have left one. While it holds the database, the sale itself says so.
  await waitingList.settleOtherTab().catch(() => {});
  const cancelled = [...justCancelled];
  if (cancelled.length === 0) return null;
  // An answer from before may be too old to hold it.
  if (isInDoubt(loadSales)) readNow(loadSales);
  else readSales(storeId);
  await withinTimeLimit(untilSalesAreRead(), CHECK_LIMIT_MS);
  justCancelled.clear();
  if (someWentThrough(cancelled)) return { askToOpen: false, text: MADE };
  return isInDoubt(loadSales) ? { askToOpen: false, text: UNKNOWN } : null;
}
