import { logFailure, logs } from '../platform/log';
import { type RecordId, sameAsNumbers } from '../state/ids';
import type { Sale, SaleQueueRow } from '../state/records';
import { setOtherUsersWaiting, setRows, setWaitingDebts } from '../state/slices/offlineSlice';
import { store } from '../state/store';
import { CANCELLED_SALE_IDS, UNSETTLED_CANCELLED, UNTOLD_SAVED } from './database/facts';
import {
  type CancelledSale,
  cancelledThatWentThrough,
  isLeftBehind,
  isOfflineSale,
  type LeftBehindSale,
  queuedForLater,
  recoveryAction,
  type SavedSale,
  withoutIdsOf,
} from './offlineSales';
import { offlineStore } from './offlineStore';
import { savedCopies } from './savedCopies';
import { turns } from './turns';
import { waitingDebts } from './waitingDebts';

/**
 * Changes read before they write. One at a time, so that none brings a sale back that was removed
 * in between: it would be sent again.
 */
const inTurn = turns();

const readList = async <T>(fact: string): Promise<T[]> =>
  (await (await offlineStore()).metaGet<T[]>(fact)) ?? [];

/** Takes these sales off a list of sales. */
const dropFrom = (fact: string, clientSaleIds: string[]): Promise<void> =>
  inTurn(async () => {
    const sales = await readList<{ clientSaleId: string }>(fact);
    const dropped = new Set(clientSaleIds.map((id) => id.toLowerCase()));
    const left = sales.filter(({ clientSaleId }) => !dropped.has(clientSaleId.toLowerCase()));
    if (left.length < sales.length) await (await offlineStore()).metaPut(fact, left);
  });

const isRefusedSale = (row: SaleQueueRow) => isOfflineSale(row) && row.status === 'failed';
const goesOutByItself = (row: SaleQueueRow) => isOfflineSale(row) && row.status !== 'failed';

/** Whose sales the start could not settle, as another tab held the database. */
let unsettledUser: number | null = null;

/** One at a time: a sale of this run would pass for one left behind, and be sent twice at once. */
const settlingInTurn = turns();

async function settleLeftBehind(userId: number): Promise<void> {
  unsettledUser = userId;
  const rows = await waitingList.forUser(userId);
  unsettledUser = null;
  await waitingList.noteUntold(
    rows.filter((row) => recoveryAction(row) === 'offline' && !row.madeOffline),
  );
  for (const row of rows) {
    const action = recoveryAction(row);
    if (action === 'cancel') {
      await waitingList.rememberCancelled(row.clientSaleId, 'app end');
      await waitingList.remove(row.clientSaleId);
    } else if (action === 'offline') {
      await waitingList.update(row.clientSaleId, queuedForLater(row));
    }
  }
  await waitingList.refresh();
}

/** The outbox: every sale stands here, on the phone, before its first send and until it is settled. */
export const waitingList = {
  async add(row: SaleQueueRow): Promise<void> {
    await waitingList.settleOtherTab();
    await inTurn(async () => (await offlineStore()).queuePut(row));
    await waitingList.refresh().catch(logs('Could not refresh the waiting list'));
  },

  get: async (clientSaleId: string): Promise<SaleQueueRow | undefined> =>
    (await offlineStore()).queueGet(clientSaleId),

  /** Does nothing when the row is gone. */
  async update(clientSaleId: string, changes: Partial<SaleQueueRow>): Promise<void> {
    const found = await inTurn(async () => {
      const offline = await offlineStore();
      const row = await offline.queueGet(clientSaleId);
      if (row) await offline.queuePut({ ...row, ...changes });
      return row !== undefined;
    });
    if (found) await waitingList.refresh();
  },

  async remove(clientSaleId: string): Promise<void> {
    await inTurn(async () => (await offlineStore()).queueDelete(clientSaleId));
    await waitingList.refresh();
  },

  /**
   * The service has the sale: it is never sent again. It stays noted for as long as the saved copies of
   * its store may be from before.
   */
  async settle(row: SaleQueueRow, sale: Sale): Promise<void> {
    const { clientSaleId, userId, storeId, body, createdAt } = row;
    const noted = { clientSaleId, userId, storeId, body, createdAt, sale };
    await inTurn(async () => {
      const offline = await offlineStore();
      try {
        // Of a user who has signed out, nothing is left but what is unsent.
        if (savedCopies.userId() === userId) {
          await offline.deliveredPut({ ...noted, deliveredAt: new Date().toISOString() });
          return;
        }
      } catch (error) {
        logFailure('Could not note the delivered sale', error);
      }
      await offline.queueDelete(clientSaleId);
    });
    await waitingList.refresh();
    // Nobody waits for it.
    savedCopies.forgetDelivered(userId, storeId).catch(logs('Could not forget delivered sales'));
  },

  forUser: async (userId: number): Promise<SaleQueueRow[]> =>
    (await offlineStore()).queueForUser(userId),

  async forCurrentUser(): Promise<SaleQueueRow[]> {
    const userId = savedCopies.userId();
    return userId === null ? [] : waitingList.forUser(userId);
  },

  allRows: async (): Promise<SaleQueueRow[]> => (await offlineStore()).queueAll(),

  /** The user's sales that go out by themselves. */
  countUnsent: async (userId: number): Promise<number> =>
    (await waitingList.forUser(userId)).filter(goesOutByItself).length,

  countAllUnsent: async (): Promise<number> =>
    (await waitingList.allRows()).filter(goesOutByItself).length,

  /** Everybody's sales that the service has refused, or one user's: each waits for its "Try again". */
  countRefused: async (userId?: number): Promise<number> =>
    (await waitingList.allRows()).filter(
      (row) => isRefusedSale(row) && (userId === undefined || row.userId === userId),
    ).length,

  retryFailed: (clientSaleId: string): Promise<void> =>
    waitingList.update(clientSaleId, { status: 'waiting', lastError: null }),

  /** Settles what the last run of the app left half-way. */
  recoverAfterRestart: (userId: number): Promise<void> =>
    settlingInTurn(() => settleLeftBehind(userId)),

  /** The next start of the app tells of these sales, unless `savedWasTold` comes before it. Never fails. */
  noteUntold: (rows: SaleQueueRow[]): Promise<void> =>
    inTurn(async () => {
      if (rows.length === 0) return;
      const news = rows.map(({ clientSaleId, userId, soldAt, body: { saleItems } }) => ({
        clientSaleId,
        userId,
        soldAt,
        saleItems,
      }));
      const others = await readList<SavedSale>(UNTOLD_SAVED);
      await (await offlineStore()).metaPut(UNTOLD_SAVED, [...others, ...news]);
    }).catch(logs('Could not note what to tell of a sale')),

  /** The user's sales that an app didn't live to call saved. */
  untoldSaved: async (userId: number): Promise<SavedSale[]> =>
    (await readList<SavedSale>(UNTOLD_SAVED)).filter((sale) => sale.userId === userId),

  savedWasTold: (clientSaleId: string): Promise<void> => dropFrom(UNTOLD_SAVED, [clientSaleId]),

  /**
   * Settles what another tab left half-way, once that tab is closed; fails until then. To be called before
   * this run has a sale of its own half-way.
   */
  settleOtherTab: (): Promise<void> =>
    settlingInTurn(async () => {
      await offlineStore();
      if (unsettledUser === null) return;
      await settleLeftBehind(unsettledUser).catch(logs('Could not check the waiting list'));
      unsettledUser = null;
    }),

  /** The sale is given up here, though it may have reached the service, or still be on its way there. */
  rememberCancelled: (clientSaleId: string, by: 'cashier' | 'app end' = 'cashier'): Promise<void> =>
    inTurn(async () => {
      const offline = await offlineStore();
      const ids = await readList<string>(CANCELLED_SALE_IDS);
      if (ids.includes(clientSaleId)) return;
      const row = await offline.queueGet(clientSaleId);
      const others = await readList<CancelledSale>(UNSETTLED_CANCELLED);
      // The app may have ended in the middle of this: whoever cancelled the sale did so all the same.
      if (row && !others.some((other) => other.clientSaleId === clientSaleId)) {
        const { userId, storeId, soldAt, body } = row;
        const { saleItems } = body;
        const itemNames = saleItems.map(({ businessItemName }) => businessItemName);
        const sale: CancelledSale = {
          clientSaleId,
          userId,
          storeId,
          itemNames,
          cancelledMs: Date.now(),
          ...(by === 'app end' && { leftBehind: { soldAt, saleItems } }),
        };
        await offline.metaPut(UNSETTLED_CANCELLED, [...others, sale]);
      }
      // Last, so that an app that ends in between remembers it at its next start.
      await offline.metaPut(CANCELLED_SALE_IDS, [...ids, clientSaleId]);
    }),

  /** The user's sales from that store that were given up, and of which nobody knows what became. */
  async unsettledCancelled(store: RecordId): Promise<CancelledSale[]> {
    const sales = await readList<CancelledSale>(UNSETTLED_CANCELLED);
    return sales.filter(
      ({ userId, storeId }) => userId === savedCopies.userId() && sameAsNumbers(storeId, store),
    );
  },

  /** Sales of any user that the app's end left behind, until they have been told of. */
  leftBehind: async (): Promise<LeftBehindSale[]> =>
    (await readList<CancelledSale>(UNSETTLED_CANCELLED)).filter(isLeftBehind),

  settleCancelled: (clientSaleIds: string[]): Promise<void> =>
    dropFrom(UNSETTLED_CANCELLED, clientSaleIds),

  /** The given-up sales that the service has after all, until somebody has been told of them. */
  findCancelled: async (sales: Sale[]): Promise<Sale[]> =>
    cancelledThatWentThrough(sales, await readList<string>(CANCELLED_SALE_IDS)),

  forgetCancelled: (sale: Pick<Sale, 'saleClientId'>): Promise<void> =>
    inTurn(async () => {
      const ids = await readList<string>(CANCELLED_SALE_IDS);
      await (await offlineStore()).metaPut(CANCELLED_SALE_IDS, withoutIdsOf([sale], ids));
    }),

  /** Mirrors the outbox into the app's state: the user's own rows, and of the others' no more than it shows. */
  async refresh(): Promise<void> {
    const rows = await waitingList.allRows();
    const userId = savedCopies.userId();
    const isOwn = (row: SaleQueueRow) => row.userId === userId;
    const others = rows.filter((row) => !isOwn(row));
    store.dispatch(setRows(rows.filter(isOwn)));
    store.dispatch(setOtherUsersWaiting(others.filter(isOfflineSale).length));
    store.dispatch(setWaitingDebts(waitingDebts(rows, isOwn)));
  },
};
