import type { Table } from './table';

/** The records the practice service keeps in memory. Field names are those of its answers. */

export type Flag = 0 | 1;

export interface User {
  id: number;
  firstName: string;
  lastName: string;
  phone: string;
  email: string;
  /** Null for an account that only signs in with Google. */
  passwordHash: string | null;
  emailConfirmed: boolean;
  twoStep: boolean;
  /** Devices that passed the second step once; they are not asked again. */
  trustedDevices: string[];
  avatar: string | null;
  createdAt: string;
}

export interface Session {
  id: number;
  token: string;
  userId: number;
  deviceId: string | null;
  deviceName: string;
  deviceType: string;
  platform: string;
  linkedAt: string;
  lastActiveAt: string;
}

interface StoreType {
  storeTypeId: number;
  storeTypeLabel: string;
  storeTypeBusinessItemSingular: string;
  storeTypeBusinessItemPlural: string;
}

export interface Store {
  storeId: number;
  userId: number;
  storeName: string;
  storeDescription: string;
  storeCountry: string;
  storeCurrency: string;
  storeTpin: string | null;
  storeAddress: string;
  storeType: StoreType | null;
  storeAllowNegativeStock: Flag;
  storeRequireShiftToSell: Flag;
  storeShiftAutoCloseAt: string | null;
  storeSkuPrefix: string;
  storeRequireAssistantCode: Flag;
  storeLogo: string | null;
  storeStatus: 'active' | 'archived';
  storeZraStatus: 'not_requested' | 'pending_review' | 'rejected' | 'disabled' | 'approved';
  /** Null until the store asks to be registered for smart invoices. */
  taxAccount: TaxAccount | null;
}

/** What the tax authority knows of a store. */
export interface TaxAccount {
  tpin: string;
  bhfId: string;
  registration: 'vat' | 'turnover';
  tourismLevy: boolean;
  insuranceLevy: boolean;
  excise: boolean;
  requestedAt: string;
  /** Sales from then on are reported; null until the request is approved. */
  activeSince: string | null;
  rejectionReason: string | null;
}

/** What the tax authority has said of a sale. */
export interface TaxSubmission {
  status: 'success' | 'failed' | 'pending';
  resultCode: string;
  resultMessage: string;
}

/** An outside system that a store is linked to. */
export interface IntegrationLink {
  status: 'pending_review' | 'active';
  /** What was typed into its form, secrets included: no answer carries those. */
  credentials: Record<string, string | boolean>;
  failures: IntegrationFailure[];
}

export interface IntegrationFailure {
  integrationDispatchFailureId: number;
  action: string;
  status: 'queued' | 'retrying' | 'abandoned' | 'succeeded';
  error: string;
  attempts: number;
  lastAttemptAt: string;
  nextRetryAt: string | null;
}

/** One assistant's place in one store. */
export interface Assistant {
  storePersonnelId: number;
  storeId: number;
  personnelId: number;
  roleKey: string;
  personnelName: string | null;
  personnelExclusive: Flag;
  features: string[];
}

/** Asks a user to assist in a store; it goes once it is answered or called back. */
export interface AssistantInvitation {
  storePersonnelRequestId: number;
  storeId: number;
  personnelId: number;
  roleKey: string;
  personnelName: string | null;
  personnelExclusive: Flag;
  features: string[];
}

export interface StockMovement {
  inventoryType: 'IN' | 'OUT';
  inventoryTypeCode: string;
  quantity: number;
  createdAt: string;
  invRefDocId: number | null;
  inventoryComment: string;
}

/** By the id of the item. */
export type StockMovements = Map<number, StockMovement[]>;

export interface Item {
  storeId: number;
  businessItemId: number;
  businessItemName: string;
  businessItemSellingPrice: string;
  businessItemCostPrice: string | null;
  businessItemMeasurementUnit: string;
  businessItemSku: string;
  businessItemBarcode: string;
  businessItemStockLevelWarningQty: string;
  businessItemClassCode: string;
  businessItemType: number;
  businessItemApplicableTax: string;
  businessItemStockTrackingEnabled: Flag;
  businessItemAccountingSyncEnabled: Flag;
  businessItemStatus: string;
  businessItemZraSyncStatus: string | null;
  businessItemZraSyncedAt: string | null;
  stockLevel: string;
  businessItemCreatedAt: string;
  businessItemUpdatedAt: string;
  businessItemDeletedAt: string | null;
}

export interface StorageCenter {
  storageCenterId: number;
  storeId: number;
  storageCenterName: string;
  storageCenterLocation: string | null;
  storageCenterNotes: string | null;
  storageCenterIsPrimary: Flag;
  storageCenterStatus: 'active' | 'archived';
  lastMoveAt: string | null;
  /** Item id to quantity. Empty in the primary center, whose stock is the items' own stock level. */
  stock: Map<number, number>;
  /** Likewise; the primary center's are the world's. */
  stockMovements: StockMovements;
}

export interface CenterMove {
  storageCenterTransferId: number;
  storeId: number;
  from: StorageCenter;
  to: StorageCenter;
  lines: { item: Item; quantity: number }[];
  userName: string;
  /** Set when goods went on from the primary center as they were delivered. */
  purchaseId: number | null;
  notes: string | null;
  createdAt: string;
}

export interface StockTransferLine {
  stockTransferItemId: number;
  item: Item;
  quantity: number;
  receivedQuantity: number | null;
  shortQuantity: number | null;
  shortReason: string | null;
  shortNote: string | null;
  destination: Item | null;
  destinationCreated: boolean;
}

interface TransferStep {
  byName: string;
  at: string;
}

/** Stock on its way from one store of an owner to another. */
export interface StockTransfer {
  stockTransferId: number;
  clientReference: string | null;
  status: 'in_transit' | 'received' | 'rejected' | 'cancelled';
  from: Store;
  to: Store;
  notes: string | null;
  rejectReason: string | null;
  sent: TransferStep;
  /** How it ended, once it has. */
  ended: TransferStep | null;
  lines: StockTransferLine[];
}

interface ItemPicture {
  businessItemImageId: number;
  businessItemId: number;
  /** Path on this service; answers carry it as a full address. */
  path: string;
}

export interface Customer {
  customerId: number;
  storeId: number;
  customerName: string;
  customerPhone: string | null;
  customerEmail: string | null;
  customerTpin: string | null;
  customerAddress: string | null;
  customerIsDefault: boolean;
  customerCreatedAt: string;
  /** What the customer owed before the store kept its credit here. */
  openingBalance?: { amount: number; asAt: string; owes: number };
}

export interface CustomerPayment {
  customerPaymentId: number;
  storeId: number;
  customerId: number;
  amount: number;
  method: string;
  providerName: string | null;
  note: string | null;
  createdAt: string;
  receivedByName: string;
  clientPaymentId: string | null;
  deletedAt: string | null;
  /** Without a sale: the opening balance. */
  allocations: { saleId: number | null; amount: number }[];
  owedBefore: number;
  shiftId: number | null;
}

export interface SaleLine {
  saleItemId: number;
  saleId: number;
  businessItemId: number;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemQuantity: number;
  itemPrice: number;
  itemDiscount: number;
  itemTaxCode: string;
  itemTaxRate: number;
  itemTaxAmount: number;
  itemTotal: number;
}

export interface Sale {
  saleId: number;
  storeId: number;
  saleType: string;
  paymentMethod: string;
  amountPaid: string;
  amountPaidAt: string;
  saleItems: SaleLine[];
  saleMadeBy: number;
  saleMadeByPerson: string;
  saleCreatedAt: string;
  saleUpdatedAt: string;
  saleDeletedAt: string;
  saleClientId: string | null;
  saleMadeOffline: Flag;
  saleStockShortOnSync: Flag;
  saleMobileMoneyProvider: string | null;
  customerId: number | null;
  shiftId: number | null;
  total: number;
  /** What the customer still owes on this sale. */
  owes: number;
  /** What returned goods took off that debt: no longer owed, and never paid. */
  owedNoMore: number;
  /** Null where smart invoices were off when it was made: nobody was told of it, and it holds no tax. */
  taxSubmission: TaxSubmission | null;
}

export interface Supplier {
  supplierId: number;
  storeId: number;
  supplierName: string;
  supplierPhone: string;
  supplierEmail: string | null;
  supplierAddress: string | null;
  supplierCategory: string | null;
  supplierCreatedAt: string;
  supplierUpdatedAt: string;
  supplierDeletedAt: string | null;
}

interface PurchaseLine {
  purchaseItemId: number;
  purchaseId: number;
  businessItemId: number;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemQuantity: number;
  itemPrice: number;
  itemDiscount: number;
  itemTotal: number;
  itemCostPriceBefore: string | null;
  itemCostPriceAfter: string | null;
  received: number;
  returned: number;
}

/** One delivery against a purchase. */
export interface PurchaseReceipt {
  purchaseReceiptId: number;
  clientReceiptId: string;
  purchaseReceiptCreatedAt: string;
  receivedByName: string;
  storageCenterName: string;
  lines: {
    purchaseReceiptLineId: number;
    businessItemId: number;
    businessItemName: string;
    quantity: number;
  }[];
}

export interface Purchase {
  purchaseId: number;
  storeId: number;
  supplierId: number | null;
  supplierName: string;
  overallDiscount: number;
  amountPaid: number;
  paymentMethod: string;
  purchaseMadeBy: number;
  purchaseMadeByPerson: string;
  grandTotal: number;
  purchaseItems: PurchaseLine[];
  receipts: PurchaseReceipt[];
  purchaseCreatedAt: string;
  purchaseUpdatedAt: string;
  purchaseDeletedAt: string | null;
}

/** Goods that went back to a supplier. */
export interface PurchasesReturn {
  purchasesReturnId: number;
  storeId: number;
  purchaseId: number | null;
  supplierId: number | null;
  supplierName: string;
  returnMadeBy: number;
  returnMadeByPerson: string;
  returnReason: string;
  storageCenterName: string | null;
  purchasesReturnItems: {
    purchasesReturnItemId: number;
    purchasesReturnId: number;
    businessItemId: number;
    businessItemName: string;
    businessItemMeasurementUnit: string;
    itemQuantity: number;
    itemPrice: number;
    itemDiscount: number;
    itemTotal: number;
  }[];
  returnCreatedAt: string;
  returnUpdatedAt: string;
  returnDeletedAt: string | null;
}

export interface SalesReturnLine {
  salesReturnItemId: number;
  salesReturnId: number;
  /** The sold line that it came back from. */
  saleItemId: number;
  businessItemId: number;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemQuantity: number;
  itemPrice: number;
  itemDiscount: number;
  itemTaxAmount: number;
  itemTotal: number;
  itemCreatedAt: string;
  itemUpdatedAt: string;
  itemDeletedAt: string | null;
}

export interface SalesReturn {
  salesReturnId: number;
  storeId: number;
  saleId: number;
  customerId: number | null;
  returnMadeBy: number;
  returnMadeByPerson: string;
  returnReason: string;
  salesReturnItems: SalesReturnLine[];
  returnCreatedAt: string;
  returnUpdatedAt: string;
  returnDeletedAt: string | null;
  /** What came off the customer's debt. */
  salesReturnOnAccount: string;
  cashBack: string;
  /** The part of `cashBack` that came out of the drawer. */
  drawerCashBack: string;
  shiftId: number | null;
}

/** Cash put into the drawer of a shift or taken out of it other than by selling. */
export interface DrawerTransaction {
  drawerTransactionId: number;
  drawerTransactionType: 'in' | 'out';
  drawerTransactionReason: string;
  drawerTransactionAmount: number;
  drawerTransactionNote: string;
  drawerTransactionCreatedAt: string;
  recordedByName: string;
  userId: number;
  /** The store expense booked together with it. */
  expenseId: number | null;
}

export interface Shift {
  shiftId: number;
  storeId: number;
  userId: number;
  /** As the store called them when the shift began. */
  cashierName: string;
  shiftStatus: 'open' | 'closed';
  shiftOpenedAt: string;
  shiftClosedAt: string | null;
  shiftClosedByName: string | null;
  shiftOpeningNote: string | null;
  shiftClosingNote: string | null;
  shiftOpeningCash: number;
  shiftClosingCash: number | null;
  shiftAutoClosed: boolean;
  /** Set when the cash of an automatically closed shift is counted later. */
  shiftCountedAt: string | null;
  shiftCountedByName: string | null;
  drawerTransactions: DrawerTransaction[];
}

export interface Expense {
  expenseId: number;
  storeId: number;
  expenseName: string;
  expenseDescription: string;
  expenseAmount: string;
  expenseCreatedAt: string;
  expenseUpdatedAt: string;
}

interface ChatMessage {
  role: 'user' | 'assistant';
  content: string;
}

/** What one user and the assistant said to each other about a store. */
export interface Chat {
  aiChatId: number;
  userId: number;
  storeId: number;
  conversationId: string;
  chatTitle: string;
  initialContext: string | null;
  createdAt: string;
  updatedAt: string;
  deletedAt: string | null;
  messages: ChatMessage[];
}

export interface MobileMoneyProvider {
  mobileMoneyProviderId: number;
  providerName: string;
  providerStatus: string;
  providerSortOrder: number;
}

export interface Mail {
  to: string;
  subject: string;
  text: string;
  /** A page of this service that the mail links to. */
  link: string | null;
  sentAt: string;
}

interface SentCode {
  code: string;
  sentAt: number;
  triesLeft: number;
}

export interface DeviceLinkRequest {
  code: string;
  deviceName: string;
  deviceType: string;
  platform: string;
  ipAddress: string;
  status: 'waiting' | 'approved' | 'rejected';
  madeAt: number;
}

interface UploadedFile {
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Everything the service knows. Nothing of it outlives the process. */
export interface World {
  users: Table<User>;
  sessions: Table<Session>;
  storeTypes: StoreType[];
  stores: Table<Store>;
  assistants: Table<Assistant>;
  assistantInvitations: Table<AssistantInvitation>;
  items: Table<Item>;
  pictures: Table<ItemPicture>;
  stockMovements: StockMovements;
  centers: Table<StorageCenter>;
  centerMoves: Table<CenterMove>;
  stockTransfers: Table<StockTransfer>;
  customers: Table<Customer>;
  customerPayments: Table<CustomerPayment>;
  sales: Table<Sale>;
  /** Store id and client id of a sale, mapped to the sale made under them. */
  salesByClientId: Map<string, Sale>;
  suppliers: Table<Supplier>;
  purchases: Table<Purchase>;
  purchasesReturns: Table<PurchasesReturn>;
  salesReturns: Table<SalesReturn>;
  shifts: Table<Shift>;
  expenses: Table<Expense>;
  chats: Table<Chat>;
  /** Under "store:integration". */
  integrationLinks: Map<string, IntegrationLink>;
  uploads: Table<UploadedFile>;
  mails: Mail[];
  codes: Map<string, SentCode>;
  /** Pending second steps of a sign-in: challenge id to user id. */
  challenges: Map<string, number>;
  /** Links in confirmation mails: secret to user id. */
  confirmations: Map<string, number>;
  /** One-time codes of the Google page: code to user and PKCE challenge. */
  googleCodes: Map<string, { userId: number; codeChallenge: string }>;
  deviceLinks: Map<string, DeviceLinkRequest>;
  /** Passed store access codes: "store:user:device" to the moment the pass ends. */
  storePasses: Map<string, number>;
}
