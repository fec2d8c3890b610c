import { isFinal } from '../../server/envelope';
import { readAgain, readDoubting, willAskFor } from '../../server/loader/keeper';
import { canWait } from '../../server/loader/runLoad';
import { appDataLoader as loader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { type StoreLoad, unlessAskedLately } from './askedLately';

/** In a large shop they take minutes on a slow line, and the phone's copies do meanwhile. */
const longLoads: readonly StoreLoad[] = [
  loader.loadBusinessItems,
  loader.loadBusinessItemsInventory,
  loader.loadSales,
];

/** What the checkout offers. A store can sell without it. */
const saleLookups: readonly StoreLoad[] = [loader.loadMobileMoneyProviders, loader.loadCustomers];

/** What the phone keeps no copies of. */
export const loadsLackingCopies: readonly StoreLoad[] = [
  loader.loadStoreStatistics,
  loader.loadTopSellingBusinessItems,
  loader.loadClassificationOptions,
  loader.loadSalesReturns,
  loader.loadExpenses,
  loader.loadPurchases,
  loader.loadPurchasesReturns,
  loader.loadSuppliers,
  loader.loadStoreAssistants,
  loader.loadChats,
  loader.loadPendingStoreAssistants,
  loader.loadZraStatus,
];

/**
 * For a store that may open without it. It is read again there; until then its list may be empty, which has
 * everything entered again.
 */
function tolerating(load: StoreLoad, mayBeMissing: (error: Error) => boolean): StoreLoad {
  const read = unlessAskedLately(load);
  return (storeId) =>
    read(storeId).catch((error: Error) => {
      if (!mayBeMissing(error)) throw error;
      if (!isFinal(error.cause)) void readDoubting(() => readAgain(storeId, load));
    });
}

const shortLoads: readonly StoreLoad[] = [
  // The user's rights may have changed since an earlier try.
  loader.loadStoreNavigation,
  ...loadsLackingCopies.map((load) => tolerating(load, canWait)),
  ...saleLookups.map((load) => tolerating(load, () => true)),
];

/** Browsers hardly send more at once: the time limit of a further request would run while it waits for its turn. */
const AT_ONCE = 5;

/** Rejects as soon as one load fails; the others go on and fill their slices. */
export async function loadShortLists(storeId: RecordId): Promise<void> {
  const left = shortLoads.values();
  const readOn = async () => {
    for (const load of left) await load(storeId);
  };
  await Promise.all(Array.from({ length: AT_ONCE }, readOn));
}

const longReads = longLoads.map((load) =>
  unlessAskedLately((storeId) => {
    // Until it has been answered, it says that it may be out of date.
    void readDoubting(() => willAskFor(storeId, load));
    return load(storeId);
  }),
);

export const loadLongLists = (storeId: RecordId) =>
  Promise.all(longReads.map((read) => read(storeId)));

/** What an open store stands on; each of them can be had from the phone's saved copies. */
export const loadSavedStore = (storeId: RecordId) =>
  Promise.all([loader.loadStoreNavigation, ...longLoads].map((load) => load(storeId)));

/** Never fails. */
export const loadSaleLookups = (storeId: RecordId) =>
  Promise.allSettled(saleLookups.map((load) => load(storeId)));
