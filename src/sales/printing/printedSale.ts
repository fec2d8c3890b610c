import type { Sale, Store } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import { saleDateTime } from '../../ui';

interface Options {
  /** What the customer owes after the sale. */
  customerOwes?: string | null;
}

/** The sale as the printing app reads it: with texts for people in place of codes. */
export function printedSale(
  sale: Sale & { customerOwes?: unknown },
  paymentMethod: string,
  { customerOwes }: Options = {},
) {
  const { customerOwes: _staleBalance, ...record } = sale;
  const balance = typeof customerOwes === 'string' ? customerOwes.trim() : '';
  return {
    ...record,
    paymentMethod,
    saleCreatedAt: saleDateTime(sale.saleCreatedAt),
    ...(balance && { customerOwes: balance }),
  };
}

export function printedCustomerName({ customer }: Pick<Sale, 'customer'>): string | null {
  if (!customer || isDefaultCustomer(customer)) return null;
  return customer.customerName?.trim() || null;
}

/** What the printing app is started with for a sale. */
export function saleIntentExtras(
  sale: Sale,
  paymentMethod: string,
  store: Store,
  options?: Options,
): { saleData: string; customerName?: string } {
  const customerName = printedCustomerName(sale);
  return {
    saleData: JSON.stringify({ sale: printedSale(sale, paymentMethod, options), store }),
    ...(customerName && { customerName }),
  };
}
