/*
 * Holds a table of the loads that fill the app's state from the service, one row for each. In a
 * row, `ask` calls the service and takes the wanted part out of its envelope, `shape` describes
 * the form of that part, and `action` turns it into what is dispatched. `changedBy` names the
 * other actions that touch the same data, and `copy`, where there is one, names the saved copy.
 * `loader` makes each row into a function, and the three groups end up merged in one object. Rows
 * share no state of their own, except that reads of the sync log are numbered by a common counter.
 */
import { tellOfCancelledSales } from '../../offline/cancelledSales/notices';
import { ASSISTED_STORES_COPY, STORES_COPY } from '../../offline/savedCopies';
import { logs, warns } from '../../platform/log';
import { dayNow } from '../../state/calendar';
import type { RecordId } from '../../state/ids';
import { activeProviders } from '../../state/rules';
import { anything, itemRecords, listOf, recordOf, records, text } from '../../state/shapes';
import { addChat, deleteChat, setChats } from '../../state/slices/aiChatSlice';
import { setTopSellingBusinessItems, setUnspscs } from '../../state/slices/businessItemsSlice';
import {
  removeCustomer,
  saveCustomer,
  setCustomers,
  updateCustomer,
} from '../../state/slices/customersSlice';
import {
  addStore,
  archiveStore,
  setActiveStoreStatistics,
  setStores,
  setStoresImAssisting,
  updateStore,
} from '../../state/slices/deriziZudireSlice';
import { deleteExpense, saveExpense, setExpenses } from '../../state/slices/expensesSlice';
import { setIntegrationEvents } from '../../state/slices/integrationsSlice';
import { setMobileMoneyProviders } from '../../state/slices/mobileMoneyProvidersSlice';
import { addPurchase, setPurchases, updatePurchase } from '../../state/slices/purchaseSlice';
import { addPurchasesReturn, setPurchasesReturns } from '../../state/slices/purchasesReturnsSlice';
import { addSale, setSales } from '../../state/slices/saleSlice';
import { addSalesReturn, setSalesReturns } from '../../state/slices/salesReturnsSlice';
import {
  addAssistantInvitation,
  assistantRolesAnswered,
  removeMyStoreAssistantInvitation,
  removeStoreAssistant,
  removeStoreAssistantInvitation,
  setAssistantInvitations,
  setAssistants,
  setMyAssistantInvitations,
  updateAssistant,
} from '../../state/slices/storeAssistantsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { setStoreTypes } from '../../state/slices/storeTypesSlice';
import { saveSupplier, setSuppliers } from '../../state/slices/suppliersSlice';
import { setZraReferenceData } from '../../state/slices/zraReferenceSlice';
import {
  appendSyncLog,
  setZraStatus,
  setZraStatusValueOnly,
  setZraTaxProfile,
} from '../../state/slices/zraSlice';
import { type ApiEnvelope, failsForNow, refusalOf } from '../envelope';
import { AiChatService } from '../services/AiChatService';
import { BusinessItemService } from '../services/BusinessItemService';
import { CustomerService } from '../services/CustomerService';
import { ExpenseService } from '../services/ExpenseService';
import { IntegrationsService } from '../services/IntegrationsService';
import { MobileMoneyProviderService } from '../services/MobileMoneyProviderService';
import { NavigationService } from '../services/NavigationService';
import { PurchaseService } from '../services/PurchaseService';
import { PurchasesReturnService } from '../services/PurchasesReturnService';
import { SaleService } from '../services/SaleService';
import { SalesReturnService } from '../services/SalesReturnService';
import { StoreService } from '../services/StoreService';
import { StoreTypeService } from '../services/StoreTypeService';
import { SupplierService } from '../services/SupplierService';
import { ZraReferenceService } from '../services/ZraReferenceService';
import { ZraService } from '../services/ZraService';
import { dataOf, fails, loader, successDataOf, successDataOrNothing } from './runLoad';
import { customersWithoutUnsent } from './unsettledDebts';

/** For answers whose `data` is the list itself: anything else, a refusal included, is an empty list. */
function listIn<T>(answer: ApiEnvelope<T[]>): T[] {
  // Has to come before the test for a list: a failure that may pass soon would otherwise turn into
  // an empty list, and the screen would show that there is nothing where the service merely
  // couldn't answer.
  if (failsForNow(answer.httpStatus)) return dataOf(answer);
  return Array.isArray(answer.data) ? answer.data : [];
}

const stores = listOf(recordOf({ storeName: text }));

/**
 * Store 12 gives `store:12:navigation`. The id keeps the copies of different stores apart, and the
 * export lets other code name the same copy without spelling out the key again. With another
 * wording, copies saved under this one would no longer be found.
 */
export const navigationCopyName = (storeId: RecordId): string => `store:${storeId}:navigation`;
/**
 * Used twice by `loadCustomers`, as the row's `copy` and inside its `ask`; both must name the same
 * copy, which is why the key is built in one place.
 */
const customersCopyName = (storeId: RecordId): string => `store:${storeId}:customers`;

const storeNavigation = recordOf({
  features: listOf(text),
  sections: listOf(recordOf({ items: listOf(recordOf({ target: recordOf() })) })),
});

/**
 * None of these asks takes a store id, so the names of their copies are constants instead of being
 * built from an id.
 */
const userLoads = {
  loadUserStores: loader({
    ask: async () => dataOf(await StoreService.getStores()).stores,
    shape: stores,
    copy: () => STORES_COPY,
    action: setStores,
    changedBy: [addStore, updateStore, archiveStore],
    followed: ({ deriziZudire }) => deriziZudire.stores,
    onFailure: fails('Failed to fetch user stores', 'Failed to load user stores'),
  }),
  loadUserStoresAsAssistant: loader({
    ask: async () => dataOf(await StoreService.getStoresAsAssistant()).stores,
    shape: stores,
    copy: () => ASSISTED_STORES_COPY,
    action: setStoresImAssisting,
    changedBy: [],
    onFailure: fails('Failed to fetch user stores', 'Failed to load user stores'),
  }),
  loadStoreTypes: loader({
    ask: async () => dataOf(await StoreTypeService.getAll()).storeTypes,
    shape: records,
    copy: () => 'storeTypes',
    action: setStoreTypes,
    changedBy: [],
    onFailure: fails('Failed to fetch store types', 'Failed to load store types'),
  }),
  loadMyStoreAssistantInvitations: loader({
    ask: async () => listIn(await StoreService.getMyStoreAssistantInvitations()),
    shape: records,
    action: setMyAssistantInvitations,
    changedBy: [removeMyStoreAssistantInvitation],
    onFailure: fails('Failed to load my store assistant invitations'),
  }),
  loadZraReference: loader({
    ask: async () => {
      // Both requests run at once, and if either call rejects, so does the whole `ask`. The units
      // and the tax types reach the state in a single action, so one half is never stored without
      // the other.
      const [units, taxTypes] = await Promise.all([
        ZraReferenceService.getMeasurementUnits(),
        ZraReferenceService.getTaxTypes(),
      ]);
      // A list that the service left out becomes an empty one, so the action gets both fields in
      // any case.
      return {
        measurementUnits: dataOf(units).units ?? [],
        taxTypes: dataOf(taxTypes).taxTypes ?? [],
      };
    },
    shape: recordOf({ measurementUnits: records, taxTypes: listOf(anything) }),
    action: setZraReferenceData,
    changedBy: [],
    onFailure: warns('Failed to load ZRA reference data (non-blocking)'),
  }),
};

/** What an open store shows: each of them is read when it opens. */
export const storeLoads = {
  loadStoreStatistics: loader({
    ask: async (id: RecordId) => {
      // Noted before the request goes out: statistics asked for at 23:59 and answered at 00:01
      // belong to the day that has just ended, not to the new one.
      const askedOn = dayNow();
      const { storeStatistics } = dataOf(await StoreService.getStoreStatistics(id));
      // When the answer has no statistics, the empty value itself is passed on. A record with
      // nothing but `askedOn` would look like an answer with content.
      return storeStatistics && { storeStatistics, askedOn };
    },
    shape: recordOf({ storeStatistics: recordOf() }),
    // `askedOn` comes after the spread, so the day noted here wins over a field of that name in
    // the statistics.
    action: ({ storeStatistics, askedOn }) =>
      setActiveStoreStatistics({ ...storeStatistics, askedOn }),
    changedBy: [],
    onFailure: fails('Failed to load store statistics'),
  }),
  loadStoreNavigation: loader({
    ask: async (id: RecordId) => {
      const answer = await NavigationService.getNavigation(id, 'mobile');
      // There are three cases. An explicit false is a refusal and is thrown, with the text here at
      // hand for it. True gives the data. An answer without `success` is neither, and gives null
      // below, so that a malformed answer isn't taken for a loss of rights.
      if (answer.success === false) throw refusalOf(answer, 'No rights in this store');
      return answer.success ? answer.data : null;
    },
    shape: storeNavigation,
    copy: navigationCopyName,
    refusalCounts: true,
    action: setStoreNavigation,
    changedBy: [],
    onFailure: fails('Failed to load store navigation'),
  }),
  loadTopSellingBusinessItems: loader({
    ask: async (id: RecordId) =>
      dataOf(await BusinessItemService.getTopSellingBusinessItems(id)).businessItems,
    shape: itemRecords,
    action: setTopSellingBusinessItems,
    changedBy: [],
    onFailure: fails('Failed to load top selling business items'),
  }),
  loadClassificationOptions: loader({
    // Without success data the chain ends in undefined instead of throwing at this point.
    ask: async (id: RecordId) =>
      successDataOrNothing(await BusinessItemService.getClassificationOptions(id))?.unspscs,
    shape: listOf(anything),
    action: setUnspscs,
    changedBy: [],
    onFailure: logs('Failed to load classification options'),
  }),

  loadSales: loader({
    // `shown` in this row takes the function imported from the offline notices, not the private
    // one of the same name in loadSales.ts.
    ask: async (id: RecordId) => dataOf(await SaleService.getSales(id)).sales,
    shape: listOf(recordOf({ saleItems: itemRecords, customer: recordOf({ customerName: text }) })),
    // The same key that loadSales.ts gives to `throughCopy`, such as `store:7:sales`. Change both
    // together, or the two will no longer name one copy.
    copy: (id) => `store:${id}:sales`,
    action: setSales,
    changedBy: [addSale],
    wholeWithChanges: true,
    followed: ({ sales }) => sales.sales,
    shown: tellOfCancelledSales,
    onFailure: fails('Failed to load sales'),
  }),
  loadSalesReturns: loader({
    ask: async (id: RecordId) => dataOf(await SalesReturnService.getSalesReturns(id)).salesReturns,
    shape: listOf(recordOf({ salesReturnItems: itemRecords })),
    action: setSalesReturns,
    changedBy: [addSalesReturn],
    onFailure: fails('Failed to load sales returns'),
  }),
  loadCustomers: loader({
    // The service's list goes through `customersWithoutUnsent` first, so the state gets what that
    // function returns and not the raw answer. It is told the store and the name of its saved
    // copy. A missing list goes in as an empty one.
    ask: async (id: RecordId) =>
      customersWithoutUnsent(
        id,
        successDataOf(await CustomerService.getCustomers(id), 'Failed to load customers')
          .customers ?? [],
        customersCopyName(id),
      ),
    shape: listOf(recordOf({ customerName: text, customerPhone: text, customerEmail: text })),
    copy: customersCopyName,
    action: setCustomers,
    changedBy: [saveCustomer, updateCustomer, removeCustomer],
    followed: ({ customers }) => customers.customers,
    onFailure: fails('Failed to load customers'),
  }),
  loadMobileMoneyProviders: loader({
    ask: async (id: RecordId) => {
      const { country, providers } = successDataOf(
        await MobileMoneyProviderService.getProviders(id),
        'Failed to load mobile money providers',
      );
      // A missing country becomes null and missing providers an empty list, so the action below
      // can filter without a check.
      return { country: country ?? null, providers: providers ?? [] };
    },
    shape: recordOf({ providers: records }),
    copy: (id) => `store:${id}:mobile-money-providers`,
    // The providers are narrowed down here and not in `ask`, which hands on everything that the
    // service sent. Moving the filter there would take the others out of the load's result as
    // well.
    action: ({ country, providers }) =>
      setMobileMoneyProviders({ country, providers: activeProviders(providers) }),
    changedBy: [],
    onFailure: fails('Failed to load mobile money providers'),
  }),

  loadPurchases: loader({
    ask: async (id: RecordId) => dataOf(await PurchaseService.getPurchases(id)).purchases,
    shape: listOf(
      recordOf({
        supplierName: text,
        purchaseItems: itemRecords,
        receipts: listOf(
          recordOf({ storageCenterName: text, receivedByName: text, lines: itemRecords }),
        ),
      }),
    ),
    action: setPurchases,
    changedBy: [addPurchase, updatePurchase],
    onFailure: fails('Failed to load purchases'),
  }),
  loadPurchasesReturns: loader({
    ask: async (id: RecordId) =>
      dataOf(await PurchasesReturnService.getPurchasesReturns(id)).purchasesReturns,
    shape: listOf(
      recordOf({ supplierName: text, storageCenterName: text, purchasesReturnItems: itemRecords }),
    ),
    action: setPurchasesReturns,
    changedBy: [addPurchasesReturn],
    onFailure: fails('Failed to load purchases returns'),
  }),
  loadSuppliers: loader({
    ask: async (id: RecordId) => dataOf(await SupplierService.getSuppliers(id)).suppliers,
    shape: listOf(recordOf({ supplierName: text, supplierPhone: text })),
    action: setSuppliers,
    changedBy: [saveSupplier],
    onFailure: fails('Failed to load suppliers'),
  }),
  loadExpenses: loader({
    ask: async (id: RecordId) => dataOf(await ExpenseService.getExpenses(id)).expenses,
    shape: records,
    action: setExpenses,
    changedBy: [saveExpense, deleteExpense],
    onFailure: fails('Failed to load expenses'),
  }),
  loadChats: loader({
    ask: async (id: RecordId) => dataOf(await AiChatService.getStoreChats(id)).chats,
    shape: listOf(recordOf({ messages: records })),
    action: setChats,
    changedBy: [addChat, deleteChat],
    onFailure: fails('Failed to load chats'),
  }),

  loadStoreAssistants: loader({
    // The list is `data` itself, not a field of it, hence `listIn` here and for the pending
    // invitations below.
    ask: async (id: RecordId) => listIn(await StoreService.getStoreAssistants(id)),
    shape: listOf(recordOf({ assignedFeatures: records })),
    action: setAssistants,
    changedBy: [updateAssistant, removeStoreAssistant],
    onFailure: fails('Failed to load store assistants'),
  }),
  loadPendingStoreAssistants: loader({
    ask: async (id: RecordId) => listIn(await StoreService.GetAllStoreAssistantsInvitations(id)),
    shape: records,
    action: setAssistantInvitations,
    changedBy: [addAssistantInvitation, removeStoreAssistantInvitation],
    onFailure: fails('Failed to load pending store assistants'),
  }),

  loadZraStatus: loader({
    // No field is picked: the whole of `data` is the status, with the tax profile inside it.
    ask: async (id: RecordId) => dataOf(await ZraService.getStatus(id)),
    shape: recordOf({ taxProfile: recordOf({ allowedTaxCodes: listOf(text) }) }),
    action: setZraStatus,
    changedBy: [setZraStatusValueOnly, setZraTaxProfile],
    onFailure: fails('Failed to fetch ZRA status', 'Failed to load ZRA status'),
  }),
};

/**
 * The number of the sync log read begun last. It is shared by all stores and pages and is never
 * set back, so each read gets a number of its own.
 */
let latestLogRead = 0;

/** Read for the few who come to their screens. */
const screenLoads = {
  loadAssistantRoles: loader({
    ask: async (id: RecordId) => {
      const data = successDataOrNothing(await StoreService.getAssistantRoles(id));
      // An answer without `roles` counts as nothing, even if it brings features. An empty list of
      // roles is still a list and passes.
      return data?.roles ? data : null;
    },
    shape: recordOf({
      roles: listOf(recordOf({ defaultFeatures: listOf(text) })),
      features: records,
    }),
    action: assistantRolesAnswered,
    changedBy: [],
    onFailure: warns('Failed to load assistant roles (non-blocking)'),
  }),
  loadZraSyncLog: loader({
    ask: async (id: RecordId, page?: number) => {
      // Counted up before the request, so a read is overtaken as soon as a newer one begins, not
      // when that one is answered.
      latestLogRead += 1;
      // This read's own number, kept across the wait while the shared one may move on. Say page 3
      // is read as number 4 and a refresh starts number 5: when page 3 arrives, 4 is no longer the
      // latest and null is given, while the refresh finds 5 equal to 5 and hands over its entries.
      const read = latestLogRead;
      const entries = successDataOf(await ZraService.getSyncLog(id, page), 'No sync log');
      // A further page of the old log must not end up under the first page of a new one.
      return read === latestLogRead ? entries : null;
    },
    shape: records,
    // A call without a page is filed as page 1, although `ask` passes the missing page on as it
    // is. This holds only as long as the service answers such a call with the first page.
    action: (entries, _id, page = 1) => appendSyncLog({ entries, page }),
    changedBy: [],
    onFailure: fails('Failed to fetch ZRA sync log', 'Failed to load ZRA sync log'),
  }),
  loadIntegrationEvents: loader({
    ask: async (id: RecordId) =>
      successDataOrNothing(await IntegrationsService.getEvents(id))?.events,
    shape: recordOf(),
    action: setIntegrationEvents,
    changedBy: [],
    onFailure: warns('Failed to load integration events (non-blocking)'),
  }),
};

/** The loads that `loader` makes of a row each. */
export const simpleLoads = { ...userLoads, ...storeLoads, ...screenLoads };
