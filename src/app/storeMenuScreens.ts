/*
 * Maps the keys of the store menu to the screens of several features. The map is handed to the
 * store dashboard in dashboards.tsx, so that the dashboard gets its screens as a prop. Its Record
 * type ties it to StoreMenuKey: a new key without a screen, or an entry with an unknown key, does
 * not compile.
 */
import { StoreAssistantsScreen } from '../assistants/screens/StoreAssistantsScreen';
import { StorageCentersScreen } from '../centers/screens/StorageCentersScreen';
import { StorageCenterTransfersScreen } from '../centers/screens/StorageCenterTransfersScreen';
import { CustomersScreen } from '../customers/screens/CustomersScreen';
import { ChatsScreen } from '../dashboard/screens/chat/ChatsScreen';
import { ExpensesScreen } from '../dashboard/screens/expenses/ExpensesScreen';
import { HomeScreen } from '../dashboard/screens/HomeScreen';
import { ReportsScreen } from '../dashboard/screens/ReportsScreen';
import { BusinessItemsScreen } from '../items/screens/BusinessItemsScreen';
import { StockLevelsScreen } from '../items/screens/StockLevelsScreen';
import { PurchasesReturnsScreen } from '../purchasing/screens/PurchasesReturnsScreen';
import { PurchasesScreen } from '../purchasing/screens/PurchasesScreen';
import { SuppliersScreen } from '../purchasing/screens/SuppliersScreen';
import { SalesReturnsScreen } from '../sales/screens/SalesReturnsScreen';
import { SalesScreen } from '../sales/screens/SalesScreen';
import { ShiftsScreen } from '../shifts/screens/ShiftsScreen';
import { IntegrationsScreen } from '../tax/screens/IntegrationsScreen';
import { ZraSmartInvoiceScreen } from '../tax/screens/ZraSmartInvoiceScreen';
import { StockTransferScreen } from '../transfers/screens/StockTransferScreen';
import type { StoreMenuKey } from '../ui/navigation/appRoutes';
import type { RouteEntry } from '../ui/navigation/routeEntry';

/** The screens of an open store's menu. The service names them by these keys, and picks and orders them. */
export const storeMenuScreens: Record<StoreMenuKey, RouteEntry['getComponent']> = {
  // Each value is a function that returns the component, not the component itself. The import is
  // read when the function is called, so building this map does not need the screen modules to
  // have finished loading, which matters if imports form a circle.
  home: () => HomeScreen,
  businessItems: () => BusinessItemsScreen,
  stockLevels: () => StockLevelsScreen,
  sales: () => SalesScreen,
  expenses: () => ExpensesScreen,
  reports: () => ReportsScreen,
  // Key and component differ in name here; the key is what has to match the service.
  aiAssistant: () => ChatsScreen,
  salesReturns: () => SalesReturnsScreen,
  customers: () => CustomersScreen,
  purchases: () => PurchasesScreen,
  purchasesReturns: () => PurchasesReturnsScreen,
  suppliers: () => SuppliersScreen,
  // This screen comes from the transfers feature, while storageCenterTransfers below comes from
  // centers: two separate entries.
  stockTransfer: () => StockTransferScreen,
  storageCenters: () => StorageCentersScreen,
  storageCenterTransfers: () => StorageCenterTransfersScreen,
  shifts: () => ShiftsScreen,
  zraSmartInvoice: () => ZraSmartInvoiceScreen,
  integrations: () => IntegrationsScreen,
  storeAssistants: () => StoreAssistantsScreen,
};
