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

const allOf = (loads: readonly StoreLoad[]) => (storeId: RecordId) =>
  Promise.all(loads.map((load) => load(storeId)));

/** They reject as soon as one load fails; the others go on and fill their slices. */
export const loadSavedStore = allOf(savedLoads);
export const loadWholeStore = allOf([...savedLoads, ...loadsLackingCopies]);

/** What the checkout offers. A store can sell without it, so it never fails. */
export const loadSaleLookups = (storeId: RecordId) =>
  Promise.allSettled([loader.loadMobileMoneyProviders(storeId), loader.loadCustomers(storeId)]);
