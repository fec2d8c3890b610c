import type { RecordId } from '../ids';
import type { Amount } from './values';

/** One thing that a payment pays off: a sale, or the opening balance. */
export interface PaymentAllocation {
  saleId?: RecordId | null;
  saleCode?: string | null;
  amount: Amount;
  openingBalance?: boolean;
}

/** Money received from a customer against what the customer owes. */
export interface CustomerPayment {
  customerPaymentId: RecordId;
  customerId: RecordId;
  code: string;
  amount: Amount;
  methodLabel?: string;
  createdAt: string;
  receivedByName?: string;
  note?: string | null;
  clientPaymentId?: string | null;
  /** Not blank once the payment has been deleted. */
  deletedAt?: string | null;
  allocations?: PaymentAllocation[];
  owedBefore?: Amount | null;
  owesAfter?: Amount | null;
}

/** How an amount would be applied, before it is recorded. */
export interface PaymentPreview {
  allocations: PaymentAllocation[];
  owesAfter: Amount | null;
}
