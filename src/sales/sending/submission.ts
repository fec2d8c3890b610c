import type { ApiErrors } from '../../server/envelope';
import type { RecordId } from '../../state/ids';
import type { Sale, SaleCustomer, SaleItem, Store, User } from '../../state/records';

/** A finished cart with its payment. */
export interface SaleSubmission {
  store: Store;
  user: User;
  saleItems: SaleItem[];
  amountPaid: string;
  paymentMethod: string;
  mobileMoneyProviderId: RecordId | null;
  mobileMoneyProviderName: string | null;
  customerId: RecordId | null;
  customer: SaleCustomer | null;
}

/** What became of a sale. */
export type SaleSendResult =
  | { kind: 'sent'; sale: Sale; customerOwes: string | null }
  /** It stands in the outbox and goes out by itself. */
  | { kind: 'queued'; sale: Sale }
  /** The service said no; the phone has let go of it. */
  | { kind: 'refused'; message: string; errors: ApiErrors }
  /** Such a store can't sell offline: the cashier tries again or gives the sale up. */
  | { kind: 'zra-no-answer'; clientSaleId: string }
  | { kind: 'not-saved'; message: string };
