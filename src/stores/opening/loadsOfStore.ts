import { savedCopies } from '../../offline/savedCopies';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { withinTimeLimit } from '../../platform/timeLimit';
import { isFinal } from '../../server/envelope';
import {
  isReached,
  isWorthReading,
  noteEmpty,
  readAgain,
  readDoubting,
} from '../../server/loader/keeper';
import { storeLoads } from '../../server/loader/loads';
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

const comeFirst: readonly StoreLoad[] = [loader.loadStoreNavigation, ...longLoads, ...saleLookups];

/** What the phone keeps no copies of. The tax that a sale needs is in its items and in the store's record. */
export const loadsLackingCopies: readonly StoreLoad[] = Object.values(storeLoads).filter(
  (load) => !comeFirst.includes(load),
);

/** Nobody stands before a closed shop for longer, if the phone knows the store. */
const PATIENCE_MS = 8_000;

/** Whoever gives an opening up on a weak line soon taps the store again, and waits for the rest only. */
const asked = new Map<StoreLoad, { storeId: RecordId; answer: Promise<unknown> }>();
const forget = () => asked.clear();
// The lists are emptied, for another store or when this one is left.
watchActions([resetSalesSlice], forget);
// Some lists come empty while the access code is missing.
storeCodeGate.subscribe(forget);

function askedLately(load: StoreLoad, storeId: RecordId): Promise<unknown> | null {
  const known = asked.get(load);
  if (!known || !sameAsNumbers(known.storeId, storeId) || isWorthReading(load, storeId))
    return null;
  return known.answer;
}

function read(load: StoreLoad, storeId: RecordId): Promise<unknown> {
  // Offline, the copy is there sooner than an answer that may never come.
  const known = isOffline() ? null : askedLately(load, storeId);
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
  const isWanted = () => isShown() || isOpenInDashboard(storeId);

  // An empty list has everything entered again: until the service has answered, each says that it may lack something.
  // Offline, a copy is all there is.
  const empty = wasOffline
    ? loadsLackingCopies
    : [...longLoads, ...saleLookups, ...loadsLackingCopies];
  noteEmpty(storeId, ...empty.filter((load) => !askedLately(load, storeId)));

  /** Whether copies can stand in for the answers that are on their way. Offline, it is copies that are. */
  let haveCopies = !wasOffline;
  /** A lost answer marks the app offline, often wrongly: what the phone has no copy of is asked for once more. */
  const orOnceMore = async (ask: () => Promise<unknown>) => {
    try {
      await ask();
    } catch (error) {
      if (isFinal((error as Error).cause)) throw error;
      haveCopies = false;
      if (!isWanted() || !(await isReached())) throw error;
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
  // Nobody waits for them any more when the next line fails.
  longLists.catch(() => {});
  // Not as asked for earlier: the user may have been dismissed since.
  await orOnceMore(() => loader.loadStoreNavigation(storeId));
  if (!isWanted()) return;

  if (!isOffline())
    noteEmpty(storeId, ...saleLookups.filter((load) => !askedLately(load, storeId)));
  const lookups = saleLookups.map((load) =>
    read(load, storeId).catch((error: Error) => {
      if (!isFinal(error.cause)) noteEmpty(storeId, load);
    }),
  );
  const left = loadsLackingCopies.values();
  const readOn = async () => {
    for (const load of left) {
      if (!isWanted()) return;
      if (!(await isReached())) return void readDoubting(() => readAgain(storeId, load, ...left));
      // The user may have come to the list meanwhile, which has it read as well.
      if (askedLately(load, storeId) || isWorthReading(load, storeId))
        await read(load, storeId).catch(() => {});
    }
  };
  // Browsers hardly send more than five at once: the time limit of a further one would run while it waits.
  const others = Promise.allSettled(
    [...lookups, ...longAnswers].map((answer) => answer.then(readOn)),
  );

  const whole = Promise.all([longLists, wasOffline ? Promise.all(lookups) : others]);
  await withinTimeLimit(whole, opensBy - Date.now());
  await (haveCopies ? savedCopies.showMeanwhile(storeId).catch(() => longLists) : longLists);
}
