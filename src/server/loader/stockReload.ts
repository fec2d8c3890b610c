/*
 * Runs stock reloads store by store and guards what they dispatch. Each store gets one entry that
 * lives as long as the returned function and holds the newest reload; its `request` decides when
 * that reload runs. Whether the store is open is checked when a run starts, not when it is asked
 * for.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { warns } from '../../platform/log';
import { withinTimeLimit } from '../../platform/timeLimit';
import { idAsNumber, type RecordId } from '../../state/ids';
import { runOneAtATime } from '../runOneAtATime';

const STOCK_RELOAD_CAP_MS = 60_000;

type Reload = () => Promise<unknown>;
type Dispatch = (action: UnknownAction) => unknown;
type MaybeId = RecordId | null | undefined;

/** A dispatch that lets actions through only while the store is the open one. */
export const dispatchWhileOpen =
  (
    dispatch: Dispatch,
    openStoreId: () => MaybeId,
    storeId: RecordId,
  ): ((a: UnknownAction) => void) =>
  (action) => {
    // Read at each dispatch, so a dispatch kept across a wait stops working once another store is
    // open.
    const openId = idAsNumber(openStoreId());
    if (openId !== null && openId > 0 && openId === idAsNumber(storeId)) dispatch(action);
  };

const logProblem = warns('Could not reload the stock');

interface StoreReloads {
  /** The one to run next. */
  reload: Reload;
  request: () => Promise<void>;
}

interface StockReloadOptions {
  isOpen?: (storeId: number) => boolean;
  capMs?: number;
}

/** Keeps the reloads of each store to one at a time; the newest reload asked for is the one that runs. */
export function oneStockReloadAtATime({
  isOpen = () => true,
  capMs = STOCK_RELOAD_CAP_MS,
}: StockReloadOptions = {}): (storeId: MaybeId, reload: Reload) => Promise<void> {
  const stores = new Map<number, StoreReloads>();

  function addStore(storeId: number, reload: Reload): StoreReloads {
    // `request` looks up `entry.reload` only when it runs, so replacing that field changes what a
    // waiting run will do. A failed reload is logged and counts as done.
    const entry: StoreReloads = {
      reload,
      request: runOneAtATime(
        () => isOpen(storeId) && withinTimeLimit(entry.reload().catch(logProblem), capMs),
        logProblem,
        { joinSameTurn: true },
      ),
    };
    stores.set(storeId, entry);
    return entry;
  }

  return async (storeId, reload) => {
    const id = idAsNumber(storeId);
    if (id === null || id <= 0) return;
    const entry = stores.get(id) ?? addStore(id, reload);
    // Must come before the request. If B and then C are asked for while A runs, C overwrites B and
    // the next run to start takes C.
    entry.reload = reload;
    await entry.request();
  };
}

interface StockLoads {
  loadBusinessItems: (storeId: RecordId) => Promise<unknown>;
  loadBusinessItemsInventory: (storeId: RecordId) => Promise<unknown>;
}

export async function reloadStock(storeId: RecordId, loads: StockLoads): Promise<void> {
  // Both loads start together, and a rejection of one neither stops the other nor reaches the
  // caller.
  await Promise.allSettled([
    loads.loadBusinessItems(storeId),
    loads.loadBusinessItemsInventory(storeId),
  ]);
}
