/** Bodies and answers that belong to single requests rather than to a record. */
import type { RecordId } from '../../state/ids';
import type {
  Amount,
  BusinessItem,
  Flag,
  StockTransfer,
  StockTransferRow,
  TaxProfile,
} from '../../state/records';

/** The address of a file that the service has made. */
export interface ReportAnswer {
  reportUrl: string;
}

export interface PickedFile {
  uri: string;
  name: string;
  mimeType?: string | null;
}

/** The rows of a checked spreadsheet, as the service read them. */
export interface CheckedRows {
  rows: Record<string, unknown>[];
}

/** What an import did: records, or how many there were. */
export type ImportAnswer = Partial<
  Record<'created' | 'updated' | 'businessItems' | 'stockAdjusted', unknown[] | number>
>;

export interface SectionSalesRow {
  /** Missing or blank: sales outside any section. */
  storeSectionId?: RecordId | null;
  storeSectionName?: string;
  deleted?: Flag;
  netSales: Amount;
  profit: Amount;
}

/** A user who may be invited to assist a store. */
export interface AssistantCandidate {
  id: number;
  firstName: string;
  lastName: string;
  email: string;
  avatar?: string | null;
}

/** One manual stock change. The movement code tells whether stock goes in or out. */
export interface StockChangeRequest {
  /** Only sent for a change of the whole store's stock. */
  storeId?: RecordId;
  businessItemId: RecordId;
  inventoryTypeCode: string;
  quantity: number;
  inventoryComment?: string;
}

export interface StorageCenterForm {
  storageCenterName: string;
  storageCenterLocation: string | null;
  storageCenterNotes: string | null;
}

export interface CenterMoveRequest {
  fromStorageCenterId: RecordId;
  toStorageCenterId: RecordId;
  lines: { businessItemId: RecordId; quantity: Amount }[];
  notes?: string | null;
}

export interface TransferDestination {
  storeId: number;
  storeName: string;
  storeAddress?: string | null;
  zraActive?: Flag;
}

export interface TransferPayload {
  toStoreId?: number;
  lines: { sourceBusinessItemId: number | null; quantity: number }[];
  notes?: string;
  /** Names the transfer, so that a repeated send is recognised. A preview carries none. */
  clientReference?: string;
}

interface TransferPreviewLine {
  index: number;
  sourceName: string;
  sourceSku?: string | null;
  sourceUnit?: string | null;
  quantity: number;
  onHand: number;
  onHandAfter: number;
}

export interface TransferPreview {
  fromStore: { storeName: string };
  toStore: { storeName: string };
  totals: { lines: number; quantity: number };
  warnings?: string[];
  lines: TransferPreviewLine[];
}

export interface TransferPage {
  stockTransfers?: StockTransferRow[];
  pagination?: { total?: number };
}

export interface IncomingTransfer {
  stockTransfer: StockTransfer;
  businessItems: BusinessItem[];
  taxProfile: TaxProfile | null;
}

export interface CustomerForm {
  customerName: string;
  customerPhone: string;
  customerEmail: string;
  customerTpin: string;
  customerAddress: string;
}

export interface PaymentRequest {
  amount: string;
  method: string;
  mobileMoneyProviderId?: RecordId;
  note?: string;
  /** Names the payment in every send, so that it can't be recorded twice. */
  clientPaymentId: string;
}

export interface ShiftListFilter {
  /** "open", "closed", or empty for all. */
  status?: string;
  userId?: RecordId | null;
  /** Calendar days, YYYY-MM-DD. */
  startDate?: string | null;
  endDate?: string | null;
}

export interface DrawerRequest {
  type: 'in' | 'out';
  reason: string;
  amount: Amount;
  note?: string | null;
}

export interface GoodsReceiptRequest {
  /** Names the delivery in every send, so that it can't be recorded twice. */
  clientReceiptId: string;
  lines: { purchaseItemId: RecordId; quantity: Amount }[];
  storageCenterId?: RecordId;
}

export interface ZraRequestBody {
  storeTpin: string;
  storeBhfId: string;
  storeZraDeviceSerial: string;
  storeZraTaxRegistration: string;
  storeZraTourismLevy: boolean;
  storeZraInsuranceLevy: boolean;
  storeZraExcise: boolean;
}

export type TaxProfileForm = Pick<
  TaxProfile,
  'registration' | 'tourismLevy' | 'insuranceLevy' | 'excise'
>;

/** The fiscal receipt of a sale; every value is shown as given. */
export interface ZraReceipt {
  label?: string;
  fiscalised: boolean;
  message?: string;
  receiptComplete?: boolean;
  warning?: string;
  supplier?: { tpin?: string; bhfId?: string };
  invoice?: { rcptNo?: Amount; cisInvoiceNo?: string };
  customer?: { name?: string };
  sdc?: {
    sdcId?: string;
    mrcNo?: string;
    vsdcDate?: string;
    internalData?: string;
    signature?: string;
  };
  qrData?: string;
}
