import { stockAfterWaitingSales } from '../../offline/offlineSales';
import { savedCopies } from '../../offline/savedCopies';
import { waitingList } from '../../offline/waitingList';
import { logFailure } from '../../platform/log';
import type { RecordId } from '../../state/ids';
import type { BusinessItem, SaleQueueRow, SellingPriceUpdate } from '../../state/records';
import { readSavedStockLevels, withSellingPrices } from '../../state/rules';
import {
  refreshActiveBusinessItemInventory,
  setBusinessItemsInventory,
  setStockTotals,
} from '../../state/slices/businessItemsInventorySlice';
import {
  setBusinessItems,
  setSellingPrices,
  setStockLevels,
} from '../../state/slices/businessItemsSlice';
import { store } from '../../state/store';
import { BusinessItemService } from '../services/BusinessItemService';
import { InventoryService } from '../services/InventoryService';
import { onceOnline } from './onceOnline';
import { isOpenInDashboard, openStoreId } from './openStore';
import { dataOf, fails, throughCopy } from './runLoad';
import { dispatchWhileOpen, oneStockReloadAtATime, reloadStock } from './stockReload';

const itemsCopy = (storeId: RecordId) => `store:${storeId}:businessItems`;

const whileOpen = (storeId: RecordId) => dispatchWhileOpen(store.dispatch, openStoreId, storeId);

/** Every unsent sale on this phone. Stock is shown unadjusted rather than not at all. */
const unsentSales = (): Promise<SaleQueueRow[]> =>
  waitingList.allRows().catch((error: unknown) => {
    logFailure('Could not read the waiting list', error);
    return [];
  });

/** The saved copy keeps the service's own levels, so unsent sales are taken off once, at each load. */
async function loadBusinessItems(storeId: RecordId): Promise<void> {
  try {
    const { payload } = await throughCopy(
      itemsCopy(storeId),
      async () => dataOf(await BusinessItemService.getBusinessItems(storeId)).businessItems,
    );
    const items = stockAfterWaitingSales(payload, await unsentSales(), storeId);
    whileOpen(storeId)(setBusinessItems(items));
  } catch (error) {
    fails('Failed to load business items')(error);
  }
}

async function loadBusinessItemsInventory(storeId: RecordId): Promise<void> {
  try {
    const { payload, fresh } = await throughCopy<unknown>(
      `store:${storeId}:inventory`,
      async () => {
        const { productsInventory, stockTotals } = dataOf(
          await InventoryService.getInventory(storeId),
        );
        return productsInventory && { productsInventory, stockTotals: stockTotals ?? null };
      },
    );
    const { productsInventory, stockTotals } = readSavedStockLevels(payload);
    const dispatch = whileOpen(storeId);
    dispatch(setBusinessItemsInventory(productsInventory));
    dispatch(setStockTotals(stockTotals));
    if (!fresh) return;
    dispatch(refreshActiveBusinessItemInventory(productsInventory));
    const levels = stockAfterWaitingSales(productsInventory, await unsentSales(), storeId);
    dispatch(setStockLevels(levels));
  } catch (error) {
    fails('Failed to load business items inventory')(error);
  }
}

/** Puts new selling prices on the open store's items and on their saved copy. */
async function applySellingPrices(storeId: RecordId, changes: SellingPriceUpdate[]): Promise<void> {
  if (changes.length === 0) return;
  try {
    const name = itemsCopy(storeId);
    const userId = savedCopies.userId();
    const saved = await savedCopies.read<BusinessItem[]>(name);
    if (Array.isArray(saved) && savedCopies.userId() === userId) {
      await savedCopies.save(name, withSellingPrices(saved, changes));
    }
  } catch (error) {
    logFailure('Could not update the saved item list', error);
  }
  whileOpen(storeId)(setSellingPrices(changes));
}

const stockReloads = oneStockReloadAtATime({ isOpen: isOpenInDashboard });

/** Reloads a store's stock in the background; bursts of calls cost one more reload. Never fails. */
const refreshStock = (storeId: RecordId | null | undefined): Promise<void> =>
  stockReloads(storeId, async () => {
    if (storeId == null) return;
    // Offline this only reads the saved copy, and a lost answer is what marks the app offline.
    onceOnline(storeId, () => void refreshStock(storeId));
    await reloadStock(storeId, { loadBusinessItems, loadBusinessItemsInventory });
  });

export const stockLoads = {
  loadBusinessItems,
  loadBusinessItemsInventory,
  applySellingPrices,
  refreshStock,
};
