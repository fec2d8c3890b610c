import type { RecordId } from '../ids';
import type { Customer } from './customer';
import type { Amount } from './values';

/** A line of the cart, of a sale being sent, and of a saved sale. */
export interface SaleItem {
  /** In the cart: the time in milliseconds at which the line was added. */
  saleItemId: number;
  saleId: number;
  businessItemId: RecordId;
  businessItemName: string;
  businessItemMeasurementUnit: string;
  itemQuantity: number;
  /** Of one unit, tax included. */
  itemPrice: number;
  /** Taken off the whole line. */
  itemDiscount: number;
  itemTaxCode: string;
  /** A fraction: 0.16 is 16 %. */
  itemTaxRate: number;
  /** The tax contained in `itemTotal`. */
  itemTaxAmount: number;
  itemTotal: number;
}

/** The customer as a sale carries it. */
export type SaleCustomer = Pick<Customer, 'customerId' | 'customerName'> &
  Partial<Pick<Customer, 'customerPhone' | 'customerIsDefault'>>;

/**
 * sending: a send is under way. waiting: the background sender takes it. failed: the service refused it
 * and the user may retry. held: a tax-registered store's sale without a definite answer, for the user to settle.
 */
export type SaleQueueStatus = 'sending' | 'waiting' | 'failed' | 'held';

/** A sale as the service answers it, or this phone's copy of one that isn't sent yet. */
export interface Sale {
  /** A number from the service; the offline reference ("OFF-1A2B3C4D") in a local copy. */
  saleId: RecordId;
  storeId: RecordId;
  saleType?: string;
  /** "01" to "08". */
  paymentMethod: string;
  amountPaid?: Amount;
  amountPaidAt?: string;
  saleItems: SaleItem[];
  saleMadeBy?: RecordId;
  saleMadeByPerson?: string;
  /** Local time as written, never moved to another zone. */
  saleCreatedAt: string;
  saleUpdatedAt?: string;
  saleDeletedAt?: string | null;
  /** The client id the sale was sent with; its case doesn't matter. */
  saleClientId?: string | null;
  /** 1 when the sale was made offline. */
  saleMadeOffline?: Amount | null;
  /** 1 when taking the offline sale in drove some stock below zero. */
  saleStockShortOnSync?: Amount | null;
  saleMobileMoneyProviderId?: RecordId | null;
  saleMobileMoneyProvider?: string | null;
  customer?: SaleCustomer | null;
  /** Present and null: this sale can't owe anything. */
  owes?: Amount | null;
  paid?: Amount | null;
  /** What the sale came to, in a customer's list of sales. */
  total?: Amount | null;
  /** In a customer's list of sales: "paid", "part_paid" or "unpaid". */
  status?: string;
  zraReceipt?: unknown;
  /** Only on unsent sales shown in a list; their absence marks a sent one. */
  offlineStatus?: SaleQueueStatus;
  offlineError?: string | null;
}

/** What is posted to make a sale. */
export interface SaleRequestBody {
  storeId: RecordId;
  saleId: string;
  saleType: string;
  paymentMethod: string;
  amountPaid: string;
  amountPaidAt: string;
  saleItems: SaleItem[];
  saleMadeBy: number;
  saleMadeByPerson: string;
  saleCreatedAt: string;
  saleUpdatedAt: string;
  saleDeletedAt: string;
  /** Names the sale in every send, so that it can't be recorded twice. */
  clientSaleId: string;
  customerId?: number;
  mobileMoneyProviderId?: number;
  /** Local time with its offset from UTC; never replaced once set. */
  soldAt?: string;
  madeOffline?: boolean;
}
