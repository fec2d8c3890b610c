import type { RecordId } from '../ids';
import type { Amount } from './values';

/** Cash put into the drawer or taken out of it other than by selling. */
export interface DrawerTransaction {
  drawerTransactionId: RecordId;
  drawerTransactionType: 'in' | 'out';
  drawerTransactionReason: string;
  reasonLabel?: string;
  drawerTransactionAmount: Amount;
  drawerTransactionNote?: string | null;
  drawerTransactionCreatedAt: string;
  recordedByName?: string;
  userId?: RecordId;
  /** The store expense booked together with it. */
  expenseId?: RecordId | null;
}

/** One cashier's turn at a store's till. All figures are the service's. */
export interface Shift {
  shiftId: RecordId;
  /** "open" or "closed". */
  shiftStatus: string;
  userId: RecordId;
  storeId: RecordId;
  cashierName?: string | null;
  shiftOpenedAt: string;
  shiftClosedAt?: string | null;
  /** Missing until the cash of an automatically closed shift is counted. */
  shiftCountedAt?: string | null;
  shiftClosedByName?: string | null;
  shiftCountedByName?: string | null;
  shiftOpeningNote?: string | null;
  shiftClosingNote?: string | null;
  shiftOpeningCash?: Amount | null;
  shiftCashSalesTotal?: Amount | null;
  shiftCashRefunds?: Amount | null;
  shiftCustomerPayments?: Amount | null;
  shiftPaidIn?: Amount | null;
  shiftPaidOut?: Amount | null;
  shiftExpectedCash?: Amount | null;
  shiftClosingCash?: Amount | null;
  /** Counted minus expected. */
  shiftVariance?: Amount | null;
  shiftSalesCount?: Amount | null;
  shiftSalesTotal?: Amount | null;
  /** Payment-method code to total; sometimes as JSON text. */
  shiftPaymentTotals?: Record<string, Amount> | string | null;
  shiftAutoClosed?: boolean;
  durationMinutes?: number | null;
  /** This user may see only the opening cash. */
  cashHidden?: boolean;
  drawerTransactions?: DrawerTransaction[];
}

/** A sale as a shift lists it. */
export interface ShiftSale {
  saleId: RecordId;
  saleCreatedAt: string;
  paymentMethod: string;
  saleMobileMoneyProvider?: string | null;
  customerName?: string | null;
  saleTotal: Amount;
}

/** The service's word on the user's shift in one store. */
export interface CurrentShiftAnswer {
  shift: Shift | null;
  mustOpenShift: boolean;
}

/** The last such word, kept on the phone. */
export interface CurrentShiftCopy {
  shift: Shift | null;
  /** Null when the copy doesn't know. */
  mustOpenShift: boolean | null;
  savedAt: string;
}
