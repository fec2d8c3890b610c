import type { Sale } from '../../state/records';
import type { IconName } from '../surfaces/Icon';

/** Every way of paying that a record can name, by its code. */
export const PAYMENT_METHODS = {
  '01': { label: 'Cash', icon: 'cash-100' },
  '02': { label: 'Credit', icon: 'handshake-outline' },
  '03': { label: 'Cash/Credit', icon: 'cash-multiple' },
  '04': { label: 'Bank Check', icon: 'checkbook' },
  '05': { label: 'Debit/Credit Card', icon: 'credit-card-outline' },
  '06': { label: 'Mobile Money', icon: 'cellphone' },
  '07': { label: 'Other', icon: 'dots-horizontal-circle-outline' },
  '08': { label: 'Bank Transfer', icon: 'bank-transfer' },
} satisfies Record<string, { label: string; icon: IconName }>;

export const PAYMENT_METHOD_CASH = '01';

export const PAYMENT_METHOD_LIST = Object.entries(PAYMENT_METHODS).map(([code, method]) => ({
  code,
  ...method,
}));

const methodsByCode = new Map(Object.entries(PAYMENT_METHODS));

/** A code that isn't in the table is its own label. */
export const getPaymentMethodLabel = (code: string | null | undefined): string =>
  methodsByCode.get(code ?? '')?.label ?? code ?? '';

/** "Mobile Money · Airtel". */
export const paymentLabelWithProvider = (
  label: string,
  provider: string | null | undefined,
): string => {
  const name = (provider ?? '').trim();
  return name ? `${label} · ${name}` : label;
};

export const salePaymentLabel = (
  sale: Pick<Sale, 'paymentMethod' | 'saleMobileMoneyProvider'>,
): string =>
  paymentLabelWithProvider(getPaymentMethodLabel(sale.paymentMethod), sale.saleMobileMoneyProvider);

/** The customer of a sale that names none. */
export const WALK_IN_CUSTOMER_NAME = 'Walk-in Customer';

export const saleCustomerName = (sale: Pick<Sale, 'customer'>): string =>
  sale.customer?.customerName?.trim() || WALK_IN_CUSTOMER_NAME;
