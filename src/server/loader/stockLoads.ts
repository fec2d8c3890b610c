import type { UnknownAction } from '@reduxjs/toolkit';
import { stockAfterWaitingSales } from '../../offline/offlineSales';
import { savedCopies } from '../../offline/savedCopies';
import { waitingList } from '../../offline/waitingList';
import { logFailure, logs } from '../../platform/log';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import type { SaleQueueRow, SellingPriceUpdate } from '../../state/records';
import { readSavedStockLevels, type StockLevelRow } from '../../state/rules';
import { itemRecords, recordOf, type Shape } from '../../state/shapes';
import {
  refreshActiveBusinessItemInventory,
  setBusinessItemsInventory,
  setStockTotals,
} from '../../state/slices/businessItemsInventorySlice';
import {
  setBusinessItems,
  setSellingPrices,
  setStockLevels,
  updateBusinessItem,
} from '../../state/slices/businessItemsSlice';
import { setSending } from '../../state/slices/offlineSlice';
import { store, watchActions } from '../../state/store';
import { type ApiEnvelope, asRecord } from '../envelope';
import { BusinessItemService } from '../services/BusinessItemService';
import { InventoryService } from '../services/InventoryService';
import {
  type ItemChanges,
  inTurn,
  inventoryCopy,
  itemsCopy,
  keepItemChanges,
  keepLevelsInItems,
  type Newest,
  withChangesSince,
} from './itemChanges';
import { askingFor, noteOwnChange, readOnceRested, willAskFor } from './keeper';
import { isOpenInDashboard, openStoreId } from './openStore';
import { answeredOrRefused, dataOf, fails, wholeAnswer } from './runLoad';
import { dispatchWhileOpen, oneStockReloadAtATime, reloadStock } from './stockReload';

/** A phone may still hold a copy that is a bare list of rows. */
const stockLevels: Shape = (value) =>
  itemRecords(value) || recordOf({ productsInventory: itemRecords })(value);

const whileOpen = (storeId: RecordId) => dispatchWhileOpen(store.dispatch, openStoreId, storeId);

/** Every unsent sale on this phone. Stock is shown unadjusted rather than not at all. */
const unsentSales = (): Promise<SaleQueueRow[]> =>
  waitingList.allRows().catch((error: unknown) => {
    logFailure('Could not read the waiting list', error);
    return [];
  });

const untilSent: (() => void)[] = [];
const isSending = () => store.getState().offline.sending;
watchActions([setSending], () => {
  if (!isSending()) for (const act of untilSent.splice(0)) act();
});

/**
 * While the sales that waited are being sent, every answer may hold some of them, and reading the stock anew would
 * never end: it costs a large shop megabytes each time.
 */
const onceSalesAreSent = (act: () => void) => void (isSending() ? untilSent.push(act) : act());

/** What has the stock shown: an answer of the service, its copy on the phone in place of one, or a sale. */
type Cause = 'answer' | 'copy' | 'sale';

interface StockLoad<Data, T> {
  copy: (storeId: RecordId) => string;
  shape: Shape;
  ask: (storeId: RecordId) => Promise<ApiEnvelope<Data>>;
  take: (data: Data) => T | null | undefined;
  /** The payload with what has changed since it was asked for. */
  changed: (payload: T, newest: Newest) => T;
  show: (storeId: RecordId, payload: T, cause: Cause) => Promise<void>;
  failure: string;
}

let questions = 0;
/** Which question each copy holds the answer to. */
const answeredOf = new Map<string, number>();

/** Both lists hold the items' stock: what was asked for last counts. */
const hasLaterLevels = (storeId: RecordId): boolean =>
  (answeredOf.get(inventoryCopy(storeId)) ?? 0) > (answeredOf.get(itemsCopy(storeId)) ?? 0);

/**
 * What shows is made from the phone's copy each time: the service's levels, less what was sold since it was
 * asked for them. So each sale counts once, whichever answer comes first.
 */
function stockLoad<Data, T>(row: StockLoad<Data, T>) {
  const { copy, shape, ask, take, changed, show, failure } = row;
  const savedIn = (storeId: RecordId) => savedCopies.read<T>(copy(storeId)).catch(() => undefined);

  const showCopy = (storeId: RecordId, newest: Newest, cause: Cause, loaded?: T) =>
    inTurn(async () => {
      if (cause === 'answer' && hasLaterLevels(storeId)) await keepLevelsInItems(storeId);
      const payload = (cause === 'copy' ? undefined : await savedIn(storeId)) ?? loaded;
      if (payload !== undefined) await show(storeId, changed(payload, newest), cause);
    });

  const load = (storeId: RecordId): Promise<void> => {
    const question = askingFor(load, storeId);
    questions += 1;
    const number = questions;
    return withChangesSince(storeId, async (newest) => {
      const name = copy(storeId);
      let beganAt: string | undefined;
      const answer = async () => {
        const envelope = await ask(storeId);
        beganAt = envelope.beganAt;
        return take(dataOf(envelope));
      };
      const levels = async () => {
        const askedAt = new Date().toISOString();
        const answered = await wholeAnswer(name, shape, answeredOrRefused(question, answer()));
        // Only once the phone has looked: what is changed meanwhile must not go missing in the copy.
        const newestAnswer = () => changed(answered, newest);
        const times = { askedAt, beganAt };
        const before = await savedCopies.levelsBeforeSales(name, newestAnswer, times);
        if (!before.isSure)
          onceSalesAreSent(() => {
            question.changedMeanwhile();
            noteOwnChange(load, storeId, 0);
          });
        return before.levels;
      };
      const showOne = async (value: T, fresh: boolean) => {
        if (fresh ? !question.answered(value, beganAt) : question.isOvertaken()) return;
        if (fresh) answeredOf.set(name, number);
        await showCopy(storeId, newest, fresh ? 'answer' : 'copy', value);
      };
      const { value, fresh } = await savedCopies.through(
        name,
        shape,
        levels,
        () => !question.isOvertaken(),
        (saved) => showOne(saved, false),
      );
      await showOne(value, fresh);
    })
      .catch(fails(failure))
      .finally(question.end);
  };
  const showSales = (storeId: RecordId): Promise<void> =>
    withChangesSince(storeId, (newest) => showCopy(storeId, newest, 'sale'));
  return { load, showSales };
}

/** The saved copy keeps the service's own levels, so unsent sales are taken off once, each time. */
const lessUnsent = async <Row extends StockLevelRow>(storeId: RecordId, rows: Row[]) =>
  stockAfterWaitingSales(rows, await unsentSales(), storeId);

const { load: loadBusinessItems, showSales: showSalesInItems } = stockLoad({
  copy: itemsCopy,
  shape: itemRecords,
  ask: (storeId) => BusinessItemService.getBusinessItems(storeId),
  take: ({ businessItems }) => businessItems,
  changed: (items, newest) => newest.items(items),
  show: async (storeId, saved, cause) => {
    const items = await lessUnsent(storeId, saved);
    whileOpen(storeId)(cause === 'sale' ? setStockLevels(items) : setBusinessItems(items));
  },
  failure: 'Failed to load business items',
});

const { load: loadBusinessItemsInventory, showSales: showSalesInInventory } = stockLoad({
  copy: inventoryCopy,
  shape: stockLevels,
  ask: InventoryService.getInventory,
  take: ({ productsInventory, stockTotals }): unknown =>
    productsInventory && { productsInventory, stockTotals: stockTotals ?? null },
  changed: (levels, newest) => ({
    ...asRecord(levels),
    productsInventory: newest.stock(readSavedStockLevels(levels).productsInventory),
  }),
  show: async (storeId, levels, cause) => {
    const { productsInventory, stockTotals } = readSavedStockLevels(levels);
    const itemLevels = await lessUnsent(storeId, productsInventory);
    const dispatch = whileOpen(storeId);
    dispatch(setBusinessItemsInventory(productsInventory));
    dispatch(setStockTotals(stockTotals));
    if (cause !== 'copy') dispatch(refreshActiveBusinessItemInventory(productsInventory));
    if (cause === 'answer' && hasLaterLevels(storeId)) dispatch(setStockLevels(itemLevels));
  },
  failure: 'Failed to load business items inventory',
});

/** Reads one item anew, for the list and for the screen that shows it. */
const loadBusinessItem = (storeId: RecordId, itemId: RecordId): Promise<void> =>
  withChangesSince(storeId, async (newest) => {
    const askedAt = new Date().toISOString();
    const envelope = await BusinessItemService.getBusinessItem(storeId, itemId);
    const { businessItem } = dataOf(envelope);
    const { levels, isSure } = await savedCopies.levelsBeforeSales(
      itemsCopy(storeId),
      () => newest.items([businessItem]),
      { askedAt, beganAt: envelope.beganAt },
    );
    const item = levels.find(({ businessItemId }) => sameAsNumbers(businessItemId, itemId));
    if (!isSure) onceSalesAreSent(() => void loadBusinessItem(storeId, itemId));
    else if (item) await changeItems(storeId, [updateBusinessItem(item)]);
  }).catch(logs('Could not read the item anew'));

/** The service's stock levels are shown less this phone's unsent sales. */
async function asShown(storeId: RecordId, change: UnknownAction): Promise<UnknownAction> {
  if (setStockLevels.match(change))
    return setStockLevels(await lessUnsent(storeId, change.payload));
  if (!updateBusinessItem.match(change)) return change;
  const [item = change.payload] = await lessUnsent(storeId, [change.payload]);
  return updateBusinessItem(item);
}

/** Shows what the service has done to a store's items, and keeps it whatever the next reload brings. */
async function changeItems(storeId: RecordId, changes: ItemChanges): Promise<void> {
  const kept = keepItemChanges(storeId, changes);
  for (const change of changes) whileOpen(storeId)(await asShown(storeId, change));
  await kept;
}

/** As `changeItems`, for changes that can have touched more than the answer tells. */
async function itemsChanged(storeId: RecordId, changes: ItemChanges): Promise<void> {
  await changeItems(storeId, changes);
  await refreshStock(storeId);
}

/** Puts new selling prices on the open store's items and on their saved copy. */
const applySellingPrices = async (storeId: RecordId, prices: SellingPriceUpdate[]) => {
  if (prices.length > 0) await changeItems(storeId, [setSellingPrices(prices)]);
};

const stockReloads = oneStockReloadAtATime({ isOpen: isOpenInDashboard });

/**
 * Reloads a store's stock in the background; bursts of calls cost one more reload. Never fails. Where only a sale
 * of this phone or others may have changed it, it `mayRest`: the sales show at once, and the service is asked when
 * that is worth it.
 */
const refreshStock = async (
  storeId: RecordId | null | undefined,
  { mayRest = false } = {},
): Promise<void> => {
  if (storeId == null) return;
  if (mayRest) {
    readOnceRested(storeId, loadBusinessItems, loadBusinessItemsInventory);
    await Promise.allSettled([showSalesInItems(storeId), showSalesInInventory(storeId)]);
    return;
  }
  willAskFor(storeId, loadBusinessItems, loadBusinessItemsInventory);
  await stockReloads(storeId, () =>
    reloadStock(storeId, { loadBusinessItems, loadBusinessItemsInventory }),
  );
};

/** The stock shows a delivered sale already. Where an answer may hold it as well, nobody knows: it is read again. */
export const noteDelivered = ({ storeId, createdAt }: SaleQueueRow): void =>
  onceSalesAreSent(() => {
    for (const load of [loadBusinessItems, loadBusinessItemsInventory])
      noteOwnChange(load, storeId, Date.parse(createdAt));
  });

export const stockLoads = {
  loadBusinessItems,
  loadBusinessItemsInventory,
  loadBusinessItem,
  itemsChanged,
  applySellingPrices,
  refreshStock,
};
