import type { Customer } from '../state/records';
import { isDefaultCustomer } from '../state/rules';
import { paddedId } from '../ui';

/** "Customer • 00042". */
export const customerCode = ({ customerId }: Customer): string =>
  `Customer • ${paddedId(customerId)}`;

/** How to reach a customer: "0977 123 456 • ana@mail.test". */
export function contactLine(customer: Customer): string {
  const contacts = [customer.customerPhone, customer.customerEmail].filter((text) => text?.trim());
  if (contacts.length > 0) return contacts.join(' • ');
  return isDefaultCustomer(customer) ? 'Sales with no named customer' : 'No contact details';
}
