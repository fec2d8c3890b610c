import type { RecordId } from '../ids';
import type { Amount, Flag } from './values';

export interface Customer {
  customerId: RecordId;
  customerName: string;
  customerPhone?: string | null;
  customerEmail?: string | null;
  customerTpin?: string | null;
  customerAddress?: string | null;
  /** Marks the store's walk-in customer. */
  customerIsDefault?: Flag;
  customerCreatedAt?: string;
  /**
   * As the service knows it; missing or null when it reports no debt figure. Screens show it with what waits on this
   * phone (`useCustomers`).
   */
  owes?: Amount | null;
}

/** What the service knows about one customer's dealings with the store. */
export interface CustomerStats {
  owes?: Amount | null;
  owingSales?: Amount | null;
  oldestOwingAt?: string | null;
  salesCount?: Amount | null;
  totalSpent?: Amount | null;
  lastSaleAt?: string | null;
  openingBalance?: Amount | null;
  openingBalanceAt?: string | null;
  openingBalanceOwes?: Amount | null;
}
