import { orLater } from '../../server/loader/runLoad';
import { appDataLoader as loader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';

type StoreLoad = (storeId: RecordId) => Promise<unknown>;

/** What an open store stands on; each of them can be had from the phone's saved copies. */
const savedLoads: readonly StoreLoad[] = [
  loader.loadStoreNavigation,
  loader.loadBusinessItems,
  loader.loadBusinessItemsInventory,
  loader.loadSales,
];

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

/** They reject as soon as one load fails; the others go on and fill their slices. */
export const loadSavedStore = (storeId: RecordId) =>
  Promise.all(savedLoads.map((load) => load(storeId)));
export const loadWholeStore = (storeId: RecordId) =>
  Promise.all([
    loadSavedStore(storeId),
    ...loadsLackingCopies.map((load) => orLater(load(storeId))),
  ]);

/** What the checkout offers. A store can sell without it, so it never fails. */
export const loadSaleLookups = (storeId: RecordId) =>
  Promise.allSettled([loader.loadMobileMoneyProviders(storeId), loader.loadCustomers(storeId)]);
