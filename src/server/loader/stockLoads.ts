import type { UnknownAction } from '@reduxjs/toolkit';
import { stockAfterWaitingSales } from '../../offline/offlineSales';
import { savedCopies } from '../../offline/savedCopies';
import { waitingList } from '../../offline/waitingList';
import { logFailure } from '../../platform/log';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import type { SaleQueueRow, SellingPriceUpdate } from '../../state/records';
import { readSavedStockLevels } from '../../state/rules';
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
import { store } from '../../state/store';
import { BusinessItemService } from '../services/BusinessItemService';
import { InventoryService } from '../services/InventoryService';
import {
  type ItemChanges,
  inventoryCopy,
  itemsCopy,
  keepItemChanges,
  type Newest,
  withChangesSince,
} from './itemChanges';
import { askingFor, willAskFor } from './keeper';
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

interface StockLoad<T> {
  copy: (storeId: RecordId) => string;
  shape: Shape;
  ask: (storeId: RecordId, newest: Newest) => Promise<T | null | undefined>;
  /** Only what is `fresh` comes from the service. */
  show: (storeId: RecordId, payload: T, newest: Newest, fresh: boolean) => Promise<void>;
  failure: string;
}

function stockLoad<T>({ copy, shape, ask, show, failure }: StockLoad<T>) {
  const load = (storeId: RecordId): Promise<void> => {
    const question = askingFor(load, storeId);
    return withChangesSince(storeId, async (newest) => {
      const name = copy(storeId);
      const showOne = async (value: T, fresh: boolean) => {
        if (fresh ? !question.answered() : question.isOvertaken()) return;
        await show(storeId, value, newest, fresh);
      };
      const { value, fresh } = await savedCopies.through(
        name,
        shape,
        () => wholeAnswer(name, shape, answeredOrRefused(question, ask(storeId, newest))),
        () => !question.isOvertaken(),
        (saved) => showOne(saved, false),
      );
      await showOne(value, fresh);
    })
      .catch(fails(failure))
      .finally(question.end);
  };
  return load;
}

/** The saved copy keeps the service's own levels, so unsent sales are taken off once, at each load. */
const loadBusinessItems = stockLoad({
  copy: itemsCopy,
  shape: itemRecords,
  ask: async (storeId, newest) =>
    newest.items(dataOf(await BusinessItemService.getBusinessItems(storeId)).businessItems),
  show: async (storeId, items, newest) => {
    const unsent = await unsentSales();
    whileOpen(storeId)(
      setBusinessItems(stockAfterWaitingSales(newest.items(items), unsent, storeId)),
    );
  },
  failure: 'Failed to load business items',
});

const loadBusinessItemsInventory = stockLoad<unknown>({
  copy: inventoryCopy,
  shape: stockLevels,
  ask: async (storeId, newest) => {
    const { productsInventory, stockTotals } = dataOf(await InventoryService.getInventory(storeId));
    return (
      productsInventory && {
        productsInventory: newest.stock(productsInventory),
        stockTotals: stockTotals ?? null,
      }
    );
  },
  show: async (storeId, levels, newest, fresh) => {
    const unsent = await unsentSales();
    const { productsInventory: read, stockTotals } = readSavedStockLevels(levels);
    const productsInventory = newest.stock(read);
    const dispatch = whileOpen(storeId);
    dispatch(setBusinessItemsInventory(productsInventory));
    dispatch(setStockTotals(stockTotals));
    if (!fresh) return;
    dispatch(refreshActiveBusinessItemInventory(productsInventory));
    dispatch(setStockLevels(stockAfterWaitingSales(productsInventory, unsent, storeId)));
  },
  failure: 'Failed to load business items inventory',
});

/** Reads one item anew, for the list and for the screen that shows it. */
const loadBusinessItem = (storeId: RecordId, itemId: RecordId): Promise<void> =>
  withChangesSince(storeId, async (newest) => {
    const { businessItem } = dataOf(await BusinessItemService.getBusinessItem(storeId, itemId));
    const item = newest
      .items([businessItem])
      .find(({ businessItemId }) => sameAsNumbers(businessItemId, itemId));
    if (item) await changeItems(storeId, [updateBusinessItem(item)]);
  }).catch((error) => logFailure('Could not read the item anew', error));

/** The service's stock levels are shown less this phone's unsent sales. */
async function asShown(storeId: RecordId, change: UnknownAction): Promise<UnknownAction> {
  if (setStockLevels.match(change)) {
    return setStockLevels(stockAfterWaitingSales(change.payload, await unsentSales(), storeId));
  }
  if (!updateBusinessItem.match(change)) return change;
  const [item = change.payload] = stockAfterWaitingSales(
    [change.payload],
    await unsentSales(),
    storeId,
  );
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

/** Reloads a store's stock in the background; bursts of calls cost one more reload. Never fails. */
const refreshStock = (storeId: RecordId | null | undefined): Promise<void> => {
  if (storeId != null) willAskFor(storeId, loadBusinessItems, loadBusinessItemsInventory);
  return stockReloads(storeId, async () => {
    if (storeId != null)
      await reloadStock(storeId, { loadBusinessItems, loadBusinessItemsInventory });
  });
};

export const stockLoads = {
  loadBusinessItems,
  loadBusinessItemsInventory,
  loadBusinessItem,
  itemsChanged,
  applySellingPrices,
  refreshStock,
};
