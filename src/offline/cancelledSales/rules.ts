import type { Sale } from '../../state/records';

/** A sale that was given up here while its request may have been on its way. */
export interface CancelledSale {
  clientSaleId: string;
  userId: number;
  storeId: number;
  itemNames: string[];
  cancelledMs: number;
}

const clientIdOf = (sale: Sale) => String(sale.saleClientId ?? '').toLowerCase();

/** Sales on the service that this phone had given up. */
export function cancelledThatWentThrough(sales: Sale[], cancelledIds: string[]): Sale[] {
  const cancelled = new Set(cancelledIds.map((id) => id.toLowerCase()));
  return sales.filter((sale) => clientIdOf(sale) !== '' && cancelled.has(clientIdOf(sale)));
}

export function withoutIdsOf(sales: Sale[], cancelledIds: string[]): string[] {
  const found = new Set(sales.map(clientIdOf));
  return cancelledIds.filter((id) => !found.has(id.toLowerCase()));
}

export function cancelledNotice(sale: Sale, currency: string): string {
  const total = (sale.saleItems ?? []).reduce(
    (sum, line) => sum + (Number(line.itemTotal) || 0),
    0,
  );
  const number = String(sale.saleId).padStart(5, '0');
  return `A sale you cancelled did go through (${currency} ${total.toFixed(2)}, sale #${number}). Please settle it with the customer.`;
}
