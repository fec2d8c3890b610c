/*
 * Works out what a customer owes and changes it through payments and the opening balance. The debt
 * isn't held here as one total: it is split over the owes of the sales and of the opening balance,
 * and owedBy adds them up. A new payment is checked against that sum, split by allocate and stored
 * with its split, and then settle lowers the debts. Deleting a payment runs settle backwards over
 * the stored split.
 */
import { Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { moneyText, sum, toCents } from '../money';
import type { Customer, CustomerPayment, Sale, World } from '../records';

/** What customers owe: their sales on credit, and what they owed before those. */

const salesTo = (world: World, { customerId }: Customer): Sale[] =>
  world.sales.where((sale) => sale.customerId === customerId);

/**
 * The filter makes a new array, so the sort can't reorder the records. Sales of the same moment go
 * by id, which keeps the order of paying off fixed.
 */
const owingSalesTo = (world: World, customer: Customer): Sale[] =>
  salesTo(world, customer)
    .filter((sale) => sale.owes > 0)
    .sort((a, b) => a.saleCreatedAt.localeCompare(b.saleCreatedAt) || a.saleId - b.saleId);

export const owedBy = (world: World, customer: Customer): number =>
  toCents(
    sum(salesTo(world, customer), (sale) => sale.owes) + (customer.openingBalance?.owes ?? 0),
  );

export const statsOf = (world: World, customer: Customer) => {
  const sales = salesTo(world, customer);
  const owing = owingSalesTo(world, customer);
  const { openingBalance } = customer;
  return {
    owes: customer.customerIsDefault ? null : moneyText(owedBy(world, customer)),
    owingSales: owing.length,
    oldestOwingAt: owing[0]?.saleCreatedAt ?? null,
    salesCount: sales.length,
    totalSpent: moneyText(sum(sales, (sale) => sale.total)),
    lastSaleAt:
      sales
        .map((sale) => sale.saleCreatedAt)
        .sort()
        .at(-1) ?? null,
    openingBalance: openingBalance ? moneyText(openingBalance.amount) : null,
    openingBalanceAt: openingBalance?.asAt ?? null,
    openingBalanceOwes: openingBalance ? moneyText(openingBalance.owes) : null,
  };
};

/** The opening balance is paid off first, then the sales, the oldest first. */
export const allocate = (
  world: World,
  customer: Customer,
  amount: number,
): CustomerPayment['allocations'] => {
  // With 30 owed of the opening balance and sales owing 50 and 20, a payment of 60 gives 30 to the
  // balance and 30 to the first sale. The last sale gets 0 and is dropped.
  let left = amount;
  const debts = [
    { saleId: null, owes: customer.openingBalance?.owes ?? 0 },
    ...owingSalesTo(world, customer),
  ];
  return debts.flatMap(({ saleId, owes }) => {
    const paid = Math.min(left, owes);
    left = toCents(left - paid);
    return paid > 0 ? [{ saleId, amount: paid }] : [];
  });
};

/** Lowers the debts that a payment pays off; `by` -1 makes them owed again. */
const settle = (
  world: World,
  customer: Customer,
  { allocations }: Pick<CustomerPayment, 'allocations'>,
  by: 1 | -1,
): void => {
  // Paying 20 of 50 leaves 30, and by -1 brings back 50. A debt that is no longer found is
  // skipped.
  for (const { saleId, amount } of allocations) {
    const debt = saleId === null ? customer.openingBalance : world.sales.get(saleId);
    if (debt) debt.owes = toCents(debt.owes - by * amount);
  }
};

/**
 * An amount equal to the debt passes. As nothing above the debt gets through, allocate can place
 * the whole amount.
 */
export const refuseWrongPayment = (world: World, customer: Customer, amount: number): void => {
  refuseUnless(amount > 0, 422, 'Enter an amount more than 0.');
  const owed = owedBy(world, customer);
  if (amount > owed) {
    throw new Refusal(422, `${customer.customerName} owes only ${moneyText(owed)}.`);
  }
};

/**
 * What the caller has to supply. addPayment fills in the rest from the customer and the debts.
 */
type NewPayment = Omit<
  CustomerPayment,
  'customerPaymentId' | 'storeId' | 'customerId' | 'deletedAt' | 'allocations' | 'owedBefore'
>;

export const addPayment = (
  world: World,
  customer: Customer,
  payment: NewPayment,
): CustomerPayment => {
  refuseWrongPayment(world, customer, payment.amount);
  const added = world.customerPayments.add((customerPaymentId) => ({
    ...payment,
    customerPaymentId,
    storeId: customer.storeId,
    customerId: customer.customerId,
    deletedAt: null,
    allocations: allocate(world, customer, payment.amount),
    owedBefore: owedBy(world, customer),
  }));
  // Comes last, because allocate and owedBy must read the debts as they stood before this payment.
  settle(world, customer, added, 1);
  return added;
};

/**
 * The row stays and is marked as deleted. Calling this twice for one payment would raise the debts
 * twice, so the caller has to check deletedAt first.
 */
export const deletePayment = (world: World, customer: Customer, payment: CustomerPayment): void => {
  payment.deletedAt = timeText();
  settle(world, customer, payment, -1);
};

/** What was paid of the old opening balance counts for the new one. */
export const setOpeningBalance = (customer: Customer, amount: number, asAt: string): void => {
  const { openingBalance: before } = customer;
  // With 100 entered and 60 still owed, 40 is paid: a new amount of 150 then owes 110, and one of
  // 30 is refused.
  const paid = before ? toCents(before.amount - before.owes) : 0;
  refuseUnless(
    amount >= paid,
    422,
    `${moneyText(paid)} of the opening balance is paid already. Enter that much or more.`,
  );
  customer.openingBalance = { amount, asAt, owes: toCents(amount - paid) };
};
