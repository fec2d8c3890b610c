import { moneyText, toCents } from '../money';
import type { Sale, Store, World } from '../records';

/** What has been paid of a sale so far. */
export const paidOf = ({ total, owes, owedNoMore }: Sale): number =>
  toCents(total - owes - owedNoMore);

export const saleStatus = (sale: Sale): 'paid' | 'part_paid' | 'unpaid' => {
  if (sale.owes === 0) return 'paid';
  return paidOf(sale) > 0 ? 'part_paid' : 'unpaid';
};

/** A sale as the sales list, a customer's page and a shift carry it. */
export const saleAnswer = (world: World, sale: Sale) => {
  const { total, owes, owedNoMore, customerId, shiftId, taxSubmission: _tax, ...fields } = sale;
  const customer = world.customers.get(customerId ?? 0);
  return {
    ...fields,
    customer: customer && {
      customerId: customer.customerId,
      customerName: customer.customerName,
      customerPhone: customer.customerPhone,
      customerIsDefault: customer.customerIsDefault,
    },
    owes: !customer || customer.customerIsDefault ? null : moneyText(owes),
    paid: moneyText(paidOf(sale)),
    status: saleStatus(sale),
  };
};

/** Newest first. */
export const salesOf = (world: World, store: Store): Sale[] =>
  world.sales
    .where((sale) => sale.storeId === store.storeId)
    .sort((a, b) => b.saleCreatedAt.localeCompare(a.saleCreatedAt) || b.saleId - a.saleId);
