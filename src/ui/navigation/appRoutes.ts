import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { AssistantCandidate } from '../../server/services/payloads';
import type { RecordId } from '../../state/ids';
import type { StoreAssistant, TwoFactorChallenge } from '../../state/records';

type SignedOutRoutes = {
  LandingScreen: undefined;
  LoginScreen: { notice?: string; email?: string } | undefined;
  ForgotPasswordScreen: { email: string } | undefined;
  NewPasswordScreen: undefined;
  PasswordResetCodeVerificationScreen: undefined;
  GooglePostLoginHandler: { provider?: string; code?: string; error?: string } | undefined;
  /** The e-mail is null after a sign-in with Google. */
  TwoFactorCodeScreen: { challenge: TwoFactorChallenge | null; email: string | null } | undefined;
  RegisterScreen: undefined;
};

type OnboardingRoutes = {
  OnboardingWelcomeScreen: undefined;
  OnboardingStoresInfoScreen: undefined;
  OnboardingSalesInfoScreen: undefined;
  OnboardingInventoryInfoScreen: undefined;
  OnboardingReportsInfoScreen: undefined;
  OnboardingBusinessAssistantInfoScreen: undefined;
  OnboardingZraTaxationInfoScreen: undefined;
};

type MainDashboardRoutes = {
  MainDashboard: undefined;
  NewStoreScreen: undefined;
  EditStoreScreen: undefined;
  ArchiveStoreScreen: undefined;
  OtherStoresScreen: undefined;
  ArchivedStoresScreen: undefined;
  StoreBootingScreen: undefined;
  ScanToLinkScreen: undefined;
  ConfirmLinkDeviceScreen: { code: string };
  LinkedDevicesScreen: undefined;
};

/** The checked rows of a file, and the name under which the review holds what is done to them. */
type SheetRows = { rows: Record<string, unknown>[]; draft: string };

type OpenStoreRoutes = {
  StoreDashboard: undefined;

  NewBusinessItemScreen: undefined;
  EditBusinessItemScreen: { businessItemId: RecordId };
  BusinessItemScreen: undefined;
  ImportBusinessItemsScreen: undefined;
  ImportBusinessItemsPreviewScreen: SheetRows & {
    storageCenterId: RecordId | null;
    storageCenterName: string | null;
  };
  BusinessItemInventoryScreen: undefined;

  StockTransferLinesScreen: undefined;
  StockTransferReviewScreen: undefined;
  StockTransferDoneScreen: undefined;
  StockTransferHistoryScreen: undefined;
  StockTransferDetailScreen: { stockTransferId: RecordId };
  StockTransferReceiveScreen: { stockTransferId: RecordId };
  StorageCenterScreen: { storageCenterId: RecordId; storageCenterName: string };
  StorageCenterTransferScreen: { storageCenterTransferId: RecordId };

  NewSaleScreen: undefined;
  CompleteSaleScreen: undefined;
  SaleScreen: undefined;
  ZraTaxInvoiceScreen: { saleId: RecordId };
  NewSalesReturnScreen: undefined;
  NewSalesReturnWizard: undefined;
  CompleteSalesReturnScreen: undefined;
  SalesReturnScreen: undefined;

  NewPurchaseScreen: undefined;
  CompletePurchaseScreen: undefined;
  PurchaseScreen: undefined;
  ReceiveGoodsScreen: undefined;
  NewPurchasesReturnScreen: undefined;
  NewPurchasesReturnWizard: undefined;
  CompletePurchasesReturnScreen: undefined;
  PurchasesReturnScreen: undefined;
  NewReturnWithoutPurchaseScreen: undefined;

  SupplierScreen: undefined;
  AddSupplierScreen: undefined;
  EditSupplierScreen: undefined;
  ImportSuppliersScreen: undefined;
  ImportSuppliersPreviewScreen: SheetRows;

  CustomerScreen: undefined;
  /** Opened from the checkout, the new customer becomes the sale's. */
  AddCustomerScreen: { forSale?: boolean } | undefined;
  EditCustomerScreen: undefined;
  ImportCustomersScreen: undefined;
  ImportCustomersPreviewScreen: SheetRows;
  /** Without an id it is for the active customer. */
  RecordPaymentScreen: { customerId?: RecordId } | undefined;

  ShiftScreen: { shiftId: RecordId };

  AddExpenseScreen: undefined;
  ExpenseScreen: undefined;
  EditExpenseScreen: undefined;

  InviteStoreAssistantScreen: undefined;
  CompleteStoreAssistantInviteScreen: { user: AssistantCandidate };
  PendingStoreAssistantsScreen: undefined;
  StoreAssistantDetailsScreen: { item: StoreAssistant };
  EditStoreAssistantPermissionsScreen: { assistant: StoreAssistant };

  NewChatScreen: undefined;
  ConversationScreen: undefined;

  ZraSmartInvoiceScreen: undefined;
  ZraOnboardingInfoScreen: undefined;
  ZraPrerequisitesScreen: undefined;
  ZraCredentialsScreen: undefined;
  ZraUnderReviewScreen: undefined;
  ZraSyncLogScreen: undefined;
  IntegrationDetailScreen: { integrationKey: string };
};

/** Every screen of the app, with what it is opened with. */
export type AppRoutes = { AppBootingScreen: undefined } & SignedOutRoutes &
  OnboardingRoutes &
  MainDashboardRoutes &
  OpenStoreRoutes;

/** The screens of an open store's menu. The service names them by these keys. */
export type StoreMenuKey =
  | 'home'
  | 'sales'
  | 'salesReturns'
  | 'purchases'
  | 'purchasesReturns'
  | 'suppliers'
  | 'customers'
  | 'shifts'
  | 'businessItems'
  | 'stockLevels'
  | 'stockTransfer'
  | 'storageCenters'
  | 'storageCenterTransfers'
  | 'expenses'
  | 'storeAssistants'
  | 'aiAssistant'
  | 'reports'
  | 'zraSmartInvoice'
  | 'integrations';

/** Those screens that can be opened with something. */
export type StoreMenuParams = {
  stockTransfer: { tab?: 'send' | 'incoming' | 'history' };
  storageCenterTransfers: {
    fromStorageCenterId?: RecordId;
    businessItemId?: RecordId | null;
    openedAt?: number;
  };
};

type AppNavigation = NativeStackNavigationProp<AppRoutes>;

/** The way from any screen to any other. */
export const useAppNavigation = () => useNavigation<AppNavigation>();

/** What the screen was opened with. */
export const useRouteParams = <Name extends keyof AppRoutes>(_name: Name) =>
  useRoute<RouteProp<AppRoutes, Name>>().params as AppRoutes[Name];

/** What a screen of the store's menu was last opened with, if anything. */
export const useMenuParams = <Name extends keyof StoreMenuParams>(_name: Name) =>
  useRoute<RouteProp<Partial<StoreMenuParams>, Name>>().params;
