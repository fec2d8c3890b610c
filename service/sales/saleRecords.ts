import { moneyText, toCents } from '../money';
import type { Sale, Store, World } from '../records';

/** A sale as the sales list, a customer's page and a shift carry it. */
export const saleAnswer = (world: World, sale: Sale) => {
  const { total, owes, customerId, shiftId, ...fields } = sale;
  const customer = world.customers.get(customerId ?? 0);
  const paid = toCents(total - owes);
  return {
    ...fields,
    customer: customer && {
      customerId: customer.customerId,
      customerName: customer.customerName,
      customerPhone: customer.customerPhone,
      customerIsDefault: customer.customerIsDefault,
    },
    owes: !customer || customer.customerIsDefault ? null : moneyText(owes),
    paid: moneyText(paid),
    status: owes === 0 ? 'paid' : paid > 0 ? 'part_paid' : 'unpaid',
  };
};

/** Newest first. */
export const salesOf = (world: World, store: Store): Sale[] =>
  world.sales
    .where((sale) => sale.storeId === store.storeId)
    .sort((a, b) => b.saleCreatedAt.localeCompare(a.saleCreatedAt) || b.saleId - a.saleId);
