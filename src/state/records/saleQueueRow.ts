import type { RecordId } from '../ids';
import type { Sale, SaleQueueStatus, SaleRequestBody } from './sale';

/** One unsent sale, kept on the phone under its client id. */
export interface SaleQueueRow {
  clientSaleId: string;
  userId: number;
  storeId: number;
  /** The store was registered with the tax authority when the sale was made. */
  zra: boolean;
  body: SaleRequestBody;
  soldAt: string;
  madeOffline: boolean;
  status: SaleQueueStatus;
  lastError: string | null;
  attempts: number;
  /** It may have reached the service before, whose answer may then be as old as that. */
  wasSent?: boolean;
  /** ISO 8601 in UTC; the oldest row is sent first. */
  createdAt: string;
  /** What the lists show until the sale is sent. */
  localSale: Sale;
}

/** What a customer still has to pay for an unsent sale. */
export interface WaitingDebt {
  storeId: number;
  customerId: RecordId | null;
  cents: number;
  /** The service may know of it already. */
  isInDoubt: boolean;
  /** Given for another user's sale, which may wait here for days: whether the service knows of it, its list of sales tells. */
  othersSaleId?: string;
}
