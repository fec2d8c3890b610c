import { logFailure } from '../platform/log';
import { apiRequest } from '../server/apiRequest';
import type { ApiResult } from '../server/envelope';
import { type OwesQuestion, owesAskedFor } from '../server/loader/customerOwes';
import { readAgain } from '../server/loader/keeper';
import { simpleLoads } from '../server/loader/loads';
import { noteDelivered } from '../server/loader/stockLoads';
import { SALE_SEND_TIMEOUT_MS } from '../server/requestApi';
import { sameAsNumbers } from '../state/ids';
import { isOffline } from '../state/online';
import type { SaleQueueRow } from '../state/records';
import { setNeedsSignIn, setSending } from '../state/slices/offlineSlice';
import { addSale } from '../state/slices/saleSlice';
import { store } from '../state/store';
import { withSoldAt } from './offlineSales';
import { customerOwesFrom, refusalReason, saleFrom, senderStep } from './saleAnswers';
import { savedCopies } from './savedCopies';
import { retryDelayMs, senderMayStart, senderUserMatches } from './senderStart';
import { storeCodeGate } from './storeCodeGate';
import { waitingDebts } from './waitingDebts';
import { waitingList } from './waitingList';

/** So often in vain: the service may fail at this very sale, which must not keep the later ones from it. */
const GOES_LAST_AFTER = 3;

type OnSent = (storeId: number) => void;

/** Delivers the sales that wait in the outbox, one pass at a time. */
export function createSender(clock: () => number = Date.now) {
  let running = false;
  let lastPass: Promise<void> = Promise.resolve();
  let stopsInARow = 0;
  let nextTryAt = 0;
  let lastStopWasServerError = false;
  let onSent: OnSent | null = null;

  function backOff(result: ApiResult): void {
    stopsInARow += 1;
    nextTryAt = clock() + retryDelayMs(stopsInARow);
    lastStopWasServerError = result.kind === 'answer';
  }

  function endBackOff(): void {
    stopsInARow = 0;
    nextTryAt = 0;
    lastStopWasServerError = false;
  }

  /** Sends one row and settles it; false when the pass must end with it. */
  async function deliver(row: SaleQueueRow, delivered: Set<number>): Promise<boolean> {
    const { clientSaleId, storeId, userId } = row;
    const owes = owesAskedFor(storeId, row.body.customerId);
    const result = await apiRequest(
      'POST',
      `/store/${storeId}/sales/make`,
      withSoldAt(row.body, row.soldAt),
      { timeoutMs: SALE_SEND_TIMEOUT_MS },
    );
    const attempts = row.attempts + 1;
    switch (senderStep(result)) {
      case 'sent':
        await settle(row, result, owes);
        delivered.add(storeId);
        endBackOff();
        return true;
      case 'wait-store-code':
        await waitingList.update(clientSaleId, { status: 'waiting', attempts });
        if (!stillSignedIn(userId)) return false;
        storeCodeGate.pauseSender(storeId);
        storeCodeGate.report(storeId);
        return true;
      case 'failed':
        await waitingList.update(clientSaleId, {
          status: 'failed',
          lastError: refusalReason(result),
          attempts,
        });
        return true;
      case 'stop-signed-out':
        await waitingList.update(clientSaleId, { status: 'waiting', attempts });
        if (stillSignedIn(userId)) store.dispatch(setNeedsSignIn(true));
        return false;
      case 'stop-retry-later':
        await waitingList.update(clientSaleId, { status: 'waiting', attempts });
        backOff(result);
        return false;
    }
  }

  /** True when nothing stopped the pass before its last row. */
  async function sendWaiting(userId: number, delivered: Set<number>): Promise<boolean> {
    await waitingList.settleOtherTab();
    const rows = (await waitingList.forUser(userId)).filter(({ status }) => status === 'waiting');
    const goesLast = ({ attempts }: SaleQueueRow) => attempts >= GOES_LAST_AFTER;
    for (const row of [...rows.filter((one) => !goesLast(one)), ...rows.filter(goesLast)]) {
      if (!storeCodeGate.senderMaySend(row.storeId)) continue;
      await waitingList.update(row.clientSaleId, { status: 'sending', wasSent: true });
      // The request is signed with the token of whoever is signed in at this moment.
      if (!stillSignedIn(userId)) {
        await waitingList.update(row.clientSaleId, { status: 'waiting' });
        return false;
      }
      if (!(await deliver(row, delivered))) return false;
    }
    return true;
  }

  async function runPass(userId: number): Promise<void> {
    running = true;
    store.dispatch(setSending(true));
    const delivered = new Set<number>();
    try {
      if (await sendWaiting(userId, delivered)) {
        endBackOff();
        store.dispatch(setNeedsSignIn(false));
      }
    } catch (error) {
      logFailure('The sender stopped', error);
    }
    running = false;
    store.dispatch(setSending(false));
    for (const storeId of delivered) onSent?.(storeId);
  }

  const sender = {
    /**
     * One pass over the signed-in user's waiting sales, oldest first, or the rest of the one that runs. A forced
     * pass also runs while the app is marked offline. Never fails.
     */
    async runSync(force = false): Promise<void> {
      if (running) return lastPass;
      const backOff = { now: clock(), nextTryAt, stopsInARow, lastStopWasServerError };
      if (!senderMayStart({ force, isOffline: isOffline(), ...backOff })) return;
      const userId = savedCopies.userId();
      if (userId === null || !stillSignedIn(userId)) return;

      lastPass = runPass(userId);
      await lastPass;
    },

    /**
     * The app is online again. A lost send marks it offline, and the service then often answers at once,
     * even before the pass has ended: the sale is tried again. When that fails as well, the line isn't to
     * blame, and the back-off holds until the line `wasAway`.
     */
    async lineIsBack(wasAway: boolean): Promise<void> {
      if (wasAway && !lastStopWasServerError) endBackOff();
      await lastPass;
      if (!isOffline()) await sender.runSync(stopsInARow < 2);
    },

    /** The one listener that is told, after a pass, of each store whose sales were delivered. */
    setOnSent(listener: OnSent | null): void {
      onSent = listener;
    },
  };
  return sender;
}

export const { runSync, lineIsBack, setOnSent } = createSender();

function stillSignedIn(userId: number): boolean {
  return senderUserMatches(userId, savedCopies.userId(), store.getState().auth.user?.id);
}

/** Takes a delivered sale off the outbox and shows it, where its store is open. */
async function settle(row: SaleQueueRow, result: ApiResult, owes: OwesQuestion): Promise<void> {
  const body = result.kind === 'answer' ? result.body : null;
  const sale = saleFrom(body);
  await waitingList.settle(row, sale ?? row.localSale);
  if (!sameAsNumbers(store.getState().deriziZudire.activeStore?.storeId, row.storeId)) return;
  noteDelivered(row);
  if (sale) store.dispatch(addSale(sale));
  else readAgain(row.storeId, simpleLoads.loadSales);
  owes.changed(customerOwesFrom(body), row.wasSent, waitingDebts([row]));
}
