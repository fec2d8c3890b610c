import type { Customer } from '../records/customer';

/** The store's walk-in customer. */
export function isDefaultCustomer(customer: Pick<Customer, 'customerIsDefault'>): boolean {
  return Number(customer.customerIsDefault) === 1;
}

/** The walk-in customer first, then by name as the phone's language orders it, case and accents aside. */
export function sortCustomers(customers: readonly Customer[]): Customer[] {
  const { compare } = new Intl.Collator(undefined, { sensitivity: 'base' });
  return [...customers].sort(
    (a, b) =>
      Number(isDefaultCustomer(b)) - Number(isDefaultCustomer(a)) ||
      compare(a.customerName ?? '', b.customerName ?? ''),
  );
}
