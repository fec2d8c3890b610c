import { savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { withinTimeLimit } from '../../platform/timeLimit';
import { isFinal } from '../../server/envelope';
import { isReached, readAgain, readDoubting, willAskFor } from '../../server/loader/keeper';
import { isOpenInDashboard } from '../../server/loader/openStore';
import { appDataLoader as loader } from '../../server/loader/useAppDataLoader';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import { isOffline } from '../../state/online';
import { resetSalesSlice } from '../../state/slices/saleSlice';
import { watchActions } from '../../state/store';

type StoreLoad = (storeId: RecordId) => Promise<unknown>;

/** In a large shop they take minutes on a slow line, and the phone's copies do meanwhile. */
const longLoads: readonly StoreLoad[] = [
  loader.loadBusinessItems,
  loader.loadBusinessItemsInventory,
  loader.loadSales,
];

/** What the checkout offers. */
const saleLookups: readonly StoreLoad[] = [loader.loadMobileMoneyProviders, loader.loadCustomers];

/** What the phone keeps no copies of. The tax that a sale needs is in its items and in the store's record. */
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

/** Nobody stands before a closed shop for longer, if the phone knows the store. */
const PATIENCE_MS = 8_000;

/** Whoever gives an opening up on a weak line soon taps the store again, and waits for the rest only. */
const asked = new Map<StoreLoad, { storeId: RecordId; answer: Promise<unknown> }>();
const forget = () => asked.clear();
// The lists are emptied, for another store or when this one is left.
watchActions([resetSalesSlice], forget);
// Some lists come empty while the access code is missing.
storeCodeGate.subscribe(forget);

function answerOf(load: StoreLoad, storeId: RecordId): Promise<unknown> | undefined {
  const known = asked.get(load);
  return known && sameAsNumbers(known.storeId, storeId) ? known.answer : undefined;
}

function read(load: StoreLoad, storeId: RecordId): Promise<unknown> {
  const known = answerOf(load, storeId);
  if (known) return known;
  const now = { storeId, answer: load(storeId) };
  asked.set(load, now);
  now.answer.catch(() => asked.get(load) === now && asked.delete(load));
  return now.answer;
}

/**
 * A store opens when the user's rights are known and its long lists have come, or their copies show. All else is
 * waited for while there is patience, and goes on coming in the open store. Rejects when the store can't open; an
 * opening that `isShown` no longer asks for nothing more.
 */
export async function loadStore(storeId: RecordId, isShown: () => boolean): Promise<void> {
  const wasOffline = isOffline();
  const opensBy = Date.now() + PATIENCE_MS;
  const inTime = (work: Promise<unknown>) =>
    withinTimeLimit(work, Math.max(0, opensBy - Date.now()));
  const isWanted = () => isShown() || isOpenInDashboard(storeId);
  // Until the service has answered, the open store calls none of them empty, and reads it again.
  const unread = [...longLoads, ...saleLookups, ...loadsLackingCopies].filter(
    (load) => !answerOf(load, storeId),
  );
  void readDoubting(() => willAskFor(storeId, ...unread));

  let hasCopies = true;
  /** A lost answer marks the app offline, often wrongly: what the phone has no copy of is asked for once more. */
  const orOnceMore = async (ask: () => Promise<unknown>) => {
    try {
      await ask();
    } catch (error) {
      hasCopies = false;
      if (isFinal((error as Error).cause) || !isWanted() || !(await isReached())) throw error;
      await ask();
    }
  };
  const longAnswers = longLoads.map((load) =>
    orOnceMore(() => read(load, storeId)).catch((error: Error) => {
      // Who may not see one list may still sell.
      if (!isFinal(error.cause)) throw error;
    }),
  );
  const longLists = Promise.all(longAnswers);
  const longListsEnd = Promise.allSettled([longLists]);
  // Not as asked for earlier: the user may have been dismissed since.
  await orOnceMore(() => loader.loadStoreNavigation(storeId));

  const left = [...saleLookups, ...loadsLackingCopies].values();
  const readOn = async () => {
    for (const load of left) {
      if (!isWanted()) return;
      if (loadsLackingCopies.includes(load) && !(await isReached()))
        return void readDoubting(() => readAgain(storeId, load, ...left));
      await read(load, storeId).catch(() => {});
    }
  };
  // Browsers hardly send more than five at once: the time limit of a further one would run while it waits.
  const others = Promise.allSettled([
    readOn(),
    readOn(),
    ...longAnswers.map((answer) => answer.then(readOn)),
  ]);

  const isComplete = (await inTime(longListsEnd)) || !hasCopies;
  await (isComplete ? longLists : savedCopies.showMeanwhile(storeId).catch(() => longLists));
  if (!wasOffline) await inTime(others);
}
