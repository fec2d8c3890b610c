import { logs } from '../../platform/log';
import { withinTimeLimit } from '../../platform/timeLimit';
import { isCodePutOff } from '../../server/loader/keeper';
import { dispatchForStore, isOpenInDashboard } from '../../server/loader/openStore';
import { SaleService } from '../../server/services/SaleService';
import { selectAccessControl } from '../../state/accessRights';
import type { RecordId } from '../../state/ids';
import { addSale } from '../../state/slices/saleSlice';
import { store } from '../../state/store';
import { msLeft } from '../../state/waits';
import { whileSameUser } from '../sameUser';
import { waitingList } from '../waitingList';
import { hasToldOf, tellOfCancelledSales, tellOfLeftBehind } from './notices';
import { type CancelledSale, cancelledThatWentThrough, isLeftBehind } from './rules';

/*
 * Nobody knows of a cancelled sale whether it was made until the service has been asked: by whoever may see the
 * sales, as others are given none. That it lacks the sale proves something only once its request can't arrive
 * any more.
 */

/** A request that the phone has given up may still reach the service for so long. */
const ARRIVES_WITHIN_MS = 60_000;
/** Meanwhile the customer may still be there, so the next look is taken soon. */
const LOOKS_AGAIN_AFTER_MS = 10_000;
/** A service that stays silent must not keep a shop from selling. */
const CHECK_LIMIT_MS = 8_000;

const MADE = 'went through, so this one was not sent.';
const UNKNOWN = 'may have gone through: look at your sales before you try again.';
const ASK_FIRST =
  'An earlier sale got no answer and may have gone through: ask somebody who may see the sales before you try again.';

const maySeeSales = (): boolean => selectAccessControl(store.getState()).canUserDo('sale.list');

/** Tells the cashier if so. Fails without an answer. */
async function wasMade({ clientSaleId, storeId, itemNames }: CancelledSale): Promise<boolean> {
  // A shop's whole list is megabytes. The longest name is the one that the fewest sales hold.
  const [name = ''] = [...itemNames].sort((one, other) => other.length - one.length);
  const { success, data } = await SaleService.findSales(storeId, name);
  if (!success || !Array.isArray(data?.sales)) throw new Error('The sales could not be searched');
  const made = cancelledThatWentThrough(data.sales, [clientSaleId]);
  for (const sale of made) dispatchForStore(storeId, addSale(sale));
  await tellOfCancelledSales(made);
  return made.length > 0;
}

/** Those that have held the cashier once. */
const heldFor = new Set<string>();

/** The lines that stood in the cart when a sale was cancelled: they stay there, one press from being sold again. */
const cancelledCarts = new Map<string, unknown[]>();

const linesInCart = (): unknown[] =>
  store.getState().newSaleDataSlice.saleItems.map(({ saleItemId }) => saleItemId);

export const noteCancelledCart = (clientSaleId: string): void =>
  void cancelledCarts.set(clientSaleId, linesInCart());

/** The cancelled sale that went through, as the cashier has read, and whose goods are about to be sold again. */
function soldAgain(): string | undefined {
  const lines = linesInCart();
  return [...cancelledCarts.keys()].find(
    (id) =>
      cancelledCarts.get(id)?.some((line) => lines.includes(line)) &&
      !heldFor.has(id) &&
      hasToldOf(id),
  );
}

async function lookFor(sale: CancelledSale): Promise<void> {
  const { clientSaleId, storeId } = sale;
  const isSameUser = whileSameUser();
  const isStillOpen = () => isSameUser() && isOpenInDashboard(storeId) && !isCodePutOff();
  if (isLeftBehind(sale) && isStillOpen() && !maySeeSales()) {
    heldFor.add(clientSaleId);
    tellOfLeftBehind(sale, 'unknown');
  }
  while (isStillOpen() && maySeeSales()) {
    const leftMs = msLeft(sale.cancelledMs, ARRIVES_WITHIN_MS, Date.now());
    const made = await wasMade(sale).catch(() => null);
    if (made || (made === false && leftMs === 0)) {
      if (!isLeftBehind(sale)) await waitingList.settleCancelled([clientSaleId]);
      else if (!made && isStillOpen()) tellOfLeftBehind(sale, 'notRecorded');
      return;
    }
    const waitMs = leftMs > 0 ? Math.min(leftMs, LOOKS_AGAIN_AFTER_MS) : ARRIVES_WITHIN_MS;
    await new Promise((passed) => setTimeout(passed, waitMs));
  }
}

const lookedFor = new Set<string>();

/** Finds out what became of the sales that were given up here. Never fails. */
export async function lookForCancelledSales(storeId: RecordId): Promise<void> {
  for (const sale of await waitingList.unsettledCancelled(storeId).catch(() => [])) {
    const { clientSaleId } = sale;
    if (lookedFor.has(clientSaleId)) continue;
    lookedFor.add(clientSaleId);
    lookFor(sale)
      .catch(logs('Could not look for a cancelled sale'))
      .finally(() => lookedFor.delete(clientSaleId));
  }
}

/**
 * Keeps the cart of a sale that was cancelled from being sold a second time, until it is known what became of
 * the first. Holds the cashier once: the next press sells.
 */
export async function holdForCancelledSale(
  storeId: RecordId,
): Promise<{ askToOpen: false; text: string } | null> {
  // Another tab may have left one. While it holds the database, the sale itself says so.
  await waitingList.settleOtherTab().catch(() => {});
  const again = soldAgain();
  if (again) {
    heldFor.add(again);
    return { askToOpen: false, text: `The sale you cancelled ${MADE}` };
  }
  const cancelled = (await waitingList.unsettledCancelled(storeId).catch(() => [])).filter(
    ({ clientSaleId }) => !heldFor.has(clientSaleId),
  );
  if (cancelled.length === 0) return null;
  void lookForCancelledSales(storeId);
  const mayLook = maySeeSales();
  const answers =
    mayLook && (await withinTimeLimit(Promise.all(cancelled.map(wasMade)), CHECK_LIMIT_MS));
  for (const { clientSaleId } of cancelled) heldFor.add(clientSaleId);
  const givenUp = cancelled.filter((sale) => !isLeftBehind(sale));
  await waitingList
    .settleCancelled(givenUp.map(({ clientSaleId }) => clientSaleId))
    .catch(logs('Could not settle the cancelled sales'));
  if (!mayLook) return { askToOpen: false, text: ASK_FIRST };
  const earlier = givenUp.length > 0 ? 'The sale you cancelled' : 'An earlier sale';
  if (!answers) return { askToOpen: false, text: `${earlier} ${UNKNOWN}` };
  return answers.includes(true) ? { askToOpen: false, text: `${earlier} ${MADE}` } : null;
}
