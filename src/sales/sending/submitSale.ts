import { isZraStore, queuedForLater, withSoldAt } from '../../offline/offlineSales';
import { customerOwesFrom, firstSendOutcome, saleFrom } from '../../offline/saleAnswers';
import { runSync } from '../../offline/sender';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { waitingList } from '../../offline/waitingList';
import { isInBackground, onForeground } from '../../platform/appState';
import { DatabaseInUse } from '../../platform/databaseInUse';
import { keepStorage } from '../../platform/keepStorage';
import { logFailure, logs } from '../../platform/log';
import { randomUuid } from '../../platform/random';
import { lookAtTimeZone } from '../../platform/timeZone';
import { apiRequest } from '../../server/apiRequest';
import { type ApiErrors, type ApiResult, asRecord, isAnswered } from '../../server/envelope';
import { noteDelivered } from '../../server/loader/stockLoads';
import { SALE_SEND_TIMEOUT_MS } from '../../server/requestApi';
import type { SaleQueueRow, Store } from '../../state/records';
import { store as appStore } from '../../state/store';
import { newQueueRow } from './queueRow';
import type { SaleSendResult, SaleSubmission } from './submission';

export const NOT_SAVED_MESSAGE =
  'Phone storage problem — the sale was not saved. Please try again.';
export const OTHER_TAB_MESSAGE =
  'The sale was not saved: Pembra Stores is open in another tab. Close that tab, then try again here.';

const REFUSED = 'Could not make the sale. Please try again.';
const CODE_NEEDED = 'This store asks for a code from your email.';

/**
 * Makes a sale. It is written to the phone before anything is sent, and stays there until the service
 * has answered for it, so neither a dead network nor a dead battery can lose it. Never throws.
 */
export async function submitSale(submission: SaleSubmission): Promise<SaleSendResult> {
  const { deriziZudire, offline } = appStore.getState();
  lookAtTimeZone();
  const row = {
    ...newQueueRow(submission, randomUuid(), new Date(), deriziZudire.storesImAssisting),
    wasSent: !offline.isOffline,
  };
  try {
    await waitingList.add(row);
  } catch (error) {
    logFailure('Could not save the sale on this phone', error);
    const message = error instanceof DatabaseInUse ? OTHER_TAB_MESSAGE : NOT_SAVED_MESSAGE;
    return { kind: 'not-saved', message };
  }
  return sendSaved(row, submission.store);
}

/** Sends a held sale once more, under its own id and also while the app is marked offline. */
export async function retryHeldSale(clientSaleId: string, store: Store): Promise<SaleSendResult> {
  const row = await waitingList.get(clientSaleId);
  if (!row) {
    return { kind: 'refused', message: 'This sale is no longer on this phone.', errors: [] };
  }
  await waitingList.update(clientSaleId, { status: 'sending' });
  return sendSaved({ ...row, status: 'sending' }, store, { forceNetwork: true });
}

export async function cancelHeldSale(clientSaleId: string): Promise<void> {
  await waitingList.rememberCancelled(clientSaleId);
  await remove(clientSaleId);
}

const remove = (clientSaleId: string): Promise<void> =>
  unlessGone(clientSaleId, waitingList.remove(clientSaleId));

/** Fails only while the row is still there: a sale counted as kept must really be on the phone. */
async function unlessGone(clientSaleId: string, removal: Promise<void>): Promise<void> {
  try {
    await removal;
  } catch (error) {
    if (await waitingList.get(clientSaleId)) throw error;
    logFailure('Could not refresh the waiting list', error);
  }
}

async function sendSaved(
  row: SaleQueueRow,
  store: Store,
  { forceNetwork = false } = {},
): Promise<SaleSendResult> {
  try {
    const result = await post(row, forceNetwork);
    // A held sale may have reached the service the first time, whatever it says to the second.
    const letGo = forceNetwork ? cancelHeldSale : remove;
    switch (firstSendOutcome(result)) {
      case 'sent':
        return await settleSent(row, store, result);
      case 'store-code':
        return await waitForStoreCode(row, store, result, letGo);
      case 'refused':
        if (await isWithSender(row)) return asQueued(row);
        // The session has ended, and the cart with it. The sign-in screen tells of the sale.
        if (isAnswered(result, 401, 402) && !mayNotWait(row, store)) return await queue(row);
        await letGo(row.clientSaleId);
        return refusal(result, REFUSED);
      case 'unknown':
        return await keepForLater(row, store);
    }
  } catch (error) {
    logFailure('Sending the sale failed; keeping it as not known', error);
    return keepForLater(row, store);
  }
}

async function post(row: SaleQueueRow, forceNetwork: boolean): Promise<ApiResult> {
  if (!forceNetwork && appStore.getState().offline.isOffline) {
    return { kind: 'no-answer', message: 'The app is offline.' };
  }
  return apiRequest('POST', `/store/${row.storeId}/sales/make`, withSoldAt(row.body, row.soldAt), {
    timeoutMs: SALE_SEND_TIMEOUT_MS,
  });
}

async function settleSent(
  row: SaleQueueRow,
  store: Store,
  result: ApiResult,
): Promise<SaleSendResult> {
  const body = result.kind === 'answer' ? result.body : null;
  const sale = saleFrom(body);
  // "Success" without a sale proves nothing. Sent again under the same id, it can't be made twice.
  if (!sale) return keepForLater(row, store);
  await noteUnseen(row);
  try {
    await unlessGone(row.clientSaleId, waitingList.settle(row, sale));
  } catch (error) {
    logFailure('Could not take the sent sale off the waiting list', error);
    // The sale is made, so the cashier must not be asked again. The sender clears the row: the service
    // knows its id and only answers for it.
    await mark(row, 'Could not hand the sent sale over', { status: 'waiting' });
  }
  noteDelivered(row);
  void runSync(true);
  return { kind: 'sent', sale, customerOwes: customerOwesFrom(body) };
}

async function waitForStoreCode(
  row: SaleQueueRow,
  store: Store,
  result: ApiResult,
  letGo: (clientSaleId: string) => Promise<void>,
): Promise<SaleSendResult> {
  storeCodeGate.report(row.storeId);
  if (mayNotWait(row, store)) {
    await letGo(row.clientSaleId);
    return refusal(result, CODE_NEEDED);
  }
  storeCodeGate.pauseSender(row.storeId);
  return queue(row);
}

/** Nobody knows whether the service has the sale: the phone keeps it, under the same id. */
async function keepForLater(row: SaleQueueRow, store: Store): Promise<SaleSendResult> {
  if (mayNotWait(row, store)) {
    await mark(row, 'Could not hold the sale', { status: 'held' });
    return { kind: 'zra-no-answer', clientSaleId: row.clientSaleId };
  }
  const queued = await queue(row);
  void runSync();
  return queued;
}

/** Sales of a store that reports to the tax authority are never left to the background. */
const mayNotWait = (row: SaleQueueRow, store: Store) => row.zra || isZraStore(store);

/** The session has ended during a long send: the new sign-in handed the sale over, and its refusal is out of date. */
const isWithSender = async ({ clientSaleId }: SaleQueueRow): Promise<boolean> =>
  (await waitingList.get(clientSaleId))?.madeOffline === true;

/** While another app is in front, Android may end this one before the cashier sees what became of the sale. */
async function noteUnseen(row: SaleQueueRow): Promise<void> {
  if (!isInBackground()) return;
  const stop = onForeground(() => {
    stop();
    waitingList.savedWasTold(row.clientSaleId).catch(logs('Could not forget what was seen'));
  });
  await waitingList.noteUntold([row]);
}

async function queue(row: SaleQueueRow): Promise<SaleSendResult> {
  await noteUnseen(row);
  await mark(row, 'Could not queue the sale', queuedForLater(row));
  keepStorage();
  return asQueued(row);
}

const asQueued = ({ localSale }: SaleQueueRow): SaleSendResult => ({
  kind: 'queued',
  sale: { ...localSale, offlineStatus: 'waiting' },
});

/** A row that can't be marked is still on the phone, and the next start of the app settles it. */
async function mark(
  { clientSaleId }: SaleQueueRow,
  problem: string,
  changes: Partial<SaleQueueRow>,
): Promise<void> {
  await waitingList
    .update(clientSaleId, changes)
    .catch((error: unknown) => logFailure(problem, error));
}

function refusal(result: ApiResult, fallback: string): SaleSendResult {
  const body = result.kind === 'answer' ? asRecord(result.body) : null;
  return {
    kind: 'refused',
    message: typeof body?.message === 'string' ? body.message : fallback,
    errors: (body?.errors ?? []) as ApiErrors,
  };
}
