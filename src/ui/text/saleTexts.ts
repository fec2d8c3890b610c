import type { Sale } from '../../state/records';

const PAYMENT_METHODS = new Map([
  ['01', 'Cash'],
  ['02', 'Credit'],
  ['03', 'Cash/Credit'],
  ['04', 'Bank Check'],
  ['05', 'Debit/Credit Card'],
  ['06', 'Mobile Money'],
  ['07', 'Other'],
  ['08', 'Bank Transfer'],
]);

/** A code that isn't in the table is its own label. */
export const getPaymentMethodLabel = (code: string | null | undefined): string =>
  PAYMENT_METHODS.get(code ?? '') ?? code ?? '';

/** "Mobile Money · Airtel". */
export const paymentLabelWithProvider = (
  label: string,
  provider: string | null | undefined,
): string => {
  const name = (provider ?? '').trim();
  return name ? `${label} · ${name}` : label;
};

export const saleCustomerName = (sale: Pick<Sale, 'customer'>): string =>
  sale.customer?.customerName?.trim() || 'Walk-in Customer';
