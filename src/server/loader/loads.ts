import { ASSISTED_STORES_COPY, STORES_COPY } from '../../offline/savedCopies';
import { logFailure } from '../../platform/log';
import type { RecordId } from '../../state/ids';
import { activeProviders } from '../../state/rules';
import { setChats } from '../../state/slices/aiChatSlice';
import { setTopSellingBusinessItems, setUnspscs } from '../../state/slices/businessItemsSlice';
import { setCustomers } from '../../state/slices/customersSlice';
import {
  setActiveStoreStatistics,
  setStores,
  setStoresImAssisting,
} from '../../state/slices/deriziZudireSlice';
import { setExpenses } from '../../state/slices/expensesSlice';
import { setIntegrationEvents } from '../../state/slices/integrationsSlice';
import { setMobileMoneyProviders } from '../../state/slices/mobileMoneyProvidersSlice';
import { setPurchases } from '../../state/slices/purchaseSlice';
import { setPurchasesReturns } from '../../state/slices/purchasesReturnsSlice';
import { setSalesReturns } from '../../state/slices/salesReturnsSlice';
import {
  assistantRolesAnswered,
  setAssistantInvitations,
  setAssistants,
  setMyAssistantInvitations,
} from '../../state/slices/storeAssistantsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { setStoreTypes } from '../../state/slices/storeTypesSlice';
import { setSuppliers } from '../../state/slices/suppliersSlice';
import { setZraReferenceData } from '../../state/slices/zraReferenceSlice';
import { appendSyncLog, setZraStatus } from '../../state/slices/zraSlice';
import { AiChatService } from '../services/AiChatService';
import { BusinessItemService } from '../services/BusinessItemService';
import { CustomerService } from '../services/CustomerService';
import { ExpenseService } from '../services/ExpenseService';
import { IntegrationsService } from '../services/IntegrationsService';
import { MobileMoneyProviderService } from '../services/MobileMoneyProviderService';
import { NavigationService } from '../services/NavigationService';
import { PurchaseService } from '../services/PurchaseService';
import { PurchasesReturnService } from '../services/PurchasesReturnService';
import { SalesReturnService } from '../services/SalesReturnService';
import { StoreService } from '../services/StoreService';
import { StoreTypeService } from '../services/StoreTypeService';
import { SupplierService } from '../services/SupplierService';
import { ZraReferenceService } from '../services/ZraReferenceService';
import { ZraService } from '../services/ZraService';
import { dataOf, fails, loader, successDataOf, successDataOrNothing, warns } from './runLoad';

const listIn = <T>(value: T[] | null | undefined): T[] => (Array.isArray(value) ? value : []);

/** For answers whose `data` is the list itself: anything else, a refusal included, is an empty list. */
const listOf = <T>({ data }: { data?: T[] | null }): T[] => listIn(data);

const userLoads = {
  loadUserStores: loader({
    ask: async () => dataOf(await StoreService.getStores()).stores,
    copy: () => STORES_COPY,
    action: setStores,
    onFailure: fails('Failed to fetch user stores', 'Failed to load user stores'),
  }),
  loadUserStoresAsAssistant: loader({
    ask: async () => dataOf(await StoreService.getStoresAsAssistant()).stores,
    copy: () => ASSISTED_STORES_COPY,
    action: setStoresImAssisting,
    onFailure: fails('Failed to fetch user stores', 'Failed to load user stores'),
  }),
  loadStoreTypes: loader({
    ask: async () => dataOf(await StoreTypeService.getAll()).storeTypes,
    copy: () => 'storeTypes',
    action: setStoreTypes,
    onFailure: fails('Failed to fetch store types', 'Failed to load store types'),
  }),
  loadMyStoreAssistantInvitations: loader({
    ask: async () => listOf(await StoreService.getMyStoreAssistantInvitations()),
    action: setMyAssistantInvitations,
    onFailure: fails('Failed to load my store assistant invitations'),
  }),
  loadZraReference: loader({
    ask: async () => {
      const [units, taxTypes] = await Promise.all([
        ZraReferenceService.getMeasurementUnits(),
        ZraReferenceService.getTaxTypes(),
      ]);
      return {
        measurementUnits: dataOf(units).units ?? [],
        taxTypes: dataOf(taxTypes).taxTypes ?? [],
      };
    },
    action: setZraReferenceData,
    onFailure: warns('Failed to load ZRA reference data (non-blocking)'),
  }),
};

let latestLogRead = 0;

const storeLoads = {
  loadStoreStatistics: loader({
    ask: async (id: RecordId) => dataOf(await StoreService.getStoreStatistics(id)).storeStatistics,
    action: setActiveStoreStatistics,
    onFailure: fails('Failed to load store statistics'),
  }),
  loadStoreNavigation: loader({
    ask: async (id: RecordId) =>
      successDataOf(
        await NavigationService.getNavigation(id, 'mobile'),
        'Failed to load store navigation',
      ),
    copy: (id) => `store:${id}:navigation`,
    action: setStoreNavigation,
    onFailure: (error) => {
      throw error;
    },
  }),
  loadTopSellingBusinessItems: loader({
    ask: async (id: RecordId) =>
      listIn(dataOf(await BusinessItemService.getTopSellingBusinessItems(id)).businessItems),
    action: setTopSellingBusinessItems,
    onFailure: fails('Failed to load top selling business items'),
  }),
  loadClassificationOptions: loader({
    ask: async (id: RecordId) =>
      successDataOrNothing(await BusinessItemService.getClassificationOptions(id))?.unspscs,
    action: setUnspscs,
    onFailure: (error) => logFailure('Failed to load classification options', error),
  }),

  loadSalesReturns: loader({
    ask: async (id: RecordId) => dataOf(await SalesReturnService.getSalesReturns(id)).salesReturns,
    action: setSalesReturns,
    onFailure: fails('Failed to load sales returns'),
  }),
  loadCustomers: loader({
    ask: async (id: RecordId) =>
      successDataOf(await CustomerService.getCustomers(id), 'Failed to load customers').customers ??
      [],
    copy: (id) => `store:${id}:customers`,
    action: setCustomers,
    onFailure: fails('Failed to load customers'),
  }),
  loadMobileMoneyProviders: loader({
    ask: async (id: RecordId) => {
      const { country, providers } = successDataOf(
        await MobileMoneyProviderService.getProviders(id),
        'Failed to load mobile money providers',
      );
      return { country: country ?? null, providers: providers ?? [] };
    },
    copy: (id) => `store:${id}:mobile-money-providers`,
    action: ({ country, providers }) =>
      setMobileMoneyProviders({ country, providers: activeProviders(providers) }),
    onFailure: fails('Failed to load mobile money providers'),
  }),

  loadPurchases: loader({
    ask: async (id: RecordId) => dataOf(await PurchaseService.getPurchases(id)).purchases,
    action: setPurchases,
    onFailure: fails('Failed to load purchases'),
  }),
  loadPurchasesReturns: loader({
    ask: async (id: RecordId) =>
      dataOf(await PurchasesReturnService.getPurchasesReturns(id)).purchasesReturns,
    action: setPurchasesReturns,
    onFailure: fails('Failed to load purchases returns'),
  }),
  loadSuppliers: loader({
    ask: async (id: RecordId) => dataOf(await SupplierService.getSuppliers(id)).suppliers,
    action: setSuppliers,
    onFailure: fails('Failed to load suppliers'),
  }),
  loadExpenses: loader({
    ask: async (id: RecordId) => listIn(dataOf(await ExpenseService.getExpenses(id)).expenses),
    action: setExpenses,
    onFailure: fails('Failed to load expenses'),
  }),
  loadChats: loader({
    ask: async (id: RecordId) => listIn(dataOf(await AiChatService.getStoreChats(id)).chats),
    action: setChats,
    onFailure: fails('Failed to load chats'),
  }),

  loadStoreAssistants: loader({
    ask: async (id: RecordId) => listOf(await StoreService.getStoreAssistants(id)),
    action: setAssistants,
    onFailure: fails('Failed to load store assistants'),
  }),
  loadPendingStoreAssistants: loader({
    ask: async (id: RecordId) => listOf(await StoreService.GetAllStoreAssistantsInvitations(id)),
    action: setAssistantInvitations,
    onFailure: fails('Failed to load pending store assistants'),
  }),
  loadAssistantRoles: loader({
    ask: async (id: RecordId) => {
      const data = successDataOrNothing(await StoreService.getAssistantRoles(id));
      return data?.roles ? data : null;
    },
    action: assistantRolesAnswered,
    onFailure: warns('Failed to load assistant roles (non-blocking)'),
  }),

  loadZraStatus: loader({
    ask: async (id: RecordId) => dataOf(await ZraService.getStatus(id)),
    action: setZraStatus,
    onFailure: fails('Failed to fetch ZRA status', 'Failed to load ZRA status'),
  }),
  loadZraSyncLog: loader({
    ask: async (id: RecordId, page?: number) => {
      latestLogRead += 1;
      const read = latestLogRead;
      const entries = successDataOf(await ZraService.getSyncLog(id, page), 'No sync log');
      if (!Array.isArray(entries)) throw new Error('The sync log is not a list');
      // A further page of the old log must not end up under the first page of a new one.
      return read === latestLogRead ? entries : null;
    },
    action: (entries, _id, page = 1) => appendSyncLog({ entries, page }),
    onFailure: fails('Failed to fetch ZRA sync log', 'Failed to load ZRA sync log'),
  }),
  loadIntegrationEvents: loader({
    ask: async (id: RecordId) =>
      successDataOrNothing(await IntegrationsService.getEvents(id))?.events,
    action: setIntegrationEvents,
    onFailure: warns('Failed to load integration events (non-blocking)'),
  }),
};

/** The loads that do nothing but fill one slice with one answer. */
export const simpleLoads = { ...userLoads, ...storeLoads };
