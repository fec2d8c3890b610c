import { type RecordId, sameAsTexts } from '../state/ids';
import type { Customer } from '../state/records';
import { isDefaultCustomer } from '../state/rules';

/** The store's walk-in customer, who stands for every sale made to nobody in particular. */
export const defaultCustomer = (customers: readonly Customer[]): Customer | null =>
  customers.find(isDefaultCustomer) ?? null;

/** Whom a sale is for: the chosen customer, or the walk-in customer when none is chosen or found. */
export const resolveSaleCustomer = (
  customers: readonly Customer[],
  customerId: RecordId | null | undefined,
): Customer | null =>
  customers.find((customer) => sameAsTexts(customer.customerId, customerId)) ??
  defaultCustomer(customers);

/** Fewer digits would find a phone number by chance. */
const DIGITS_OF_A_PHONE = 3;

const digitsOf = (text: string) => text.replace(/\D/g, '');

/** Finds customers by name, phone, e-mail or TPIN; "977-12" also finds the phone "0977 123 456". */
export function searchCustomers(customers: readonly Customer[], query: string): Customer[] {
  const text = query.trim().toLowerCase();
  if (text === '') return [...customers];
  const digits = digitsOf(text);
  return customers.filter(
    ({ customerName, customerPhone, customerEmail, customerTpin }) =>
      [customerName, customerPhone, customerEmail, customerTpin].some((value) =>
        String(value ?? '')
          .toLowerCase()
          .includes(text),
      ) ||
      (digits.length >= DIGITS_OF_A_PHONE &&
        digitsOf(String(customerPhone ?? '')).includes(digits)),
  );
}
