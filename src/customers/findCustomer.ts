import { type RecordId, sameAsTexts } from '../state/ids';
import type { Customer } from '../state/records';
import { isDefaultCustomer } from '../state/rules';
import { textMatcher } from '../ui/lists/searchMatchers';
import { paddedId } from '../ui/text/amounts';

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

/** What "+260 966 101 001", "00260966101001", "0966101001" and "966101001" have in common. */
const sharedDigits = (phone: string) =>
  phone
    .replace(/[^\d+]/g, '')
    .replace(/^(?:(?:\+|00)\d{3}|0)/, '')
    .slice(-9);

const hasPhone = (phone: string, typed: string): boolean => {
  const digits = digitsOf(phone);
  return [digitsOf(typed), sharedDigits(typed)].some(
    (wanted) => wanted.length >= DIGITS_OF_A_PHONE && digits.includes(wanted),
  );
};

const textMatches = textMatcher<Customer>(
  ({ customerName, customerPhone, customerEmail, customerTpin }) => [
    [customerName, customerPhone, customerEmail, customerTpin].filter(Boolean).join(' '),
  ],
);

/** Finds a customer by name, phone, e-mail, TPIN, or the whole number that they are shown with. */
export const customerMatches = (customer: Customer, typed: string): boolean =>
  textMatches(customer, typed) ||
  paddedId(customer.customerId) === typed.trim() ||
  hasPhone(String(customer.customerPhone ?? ''), typed);

export const searchCustomers = (customers: readonly Customer[], query: string): Customer[] =>
  query.trim() ? customers.filter((customer) => customerMatches(customer, query)) : [...customers];
