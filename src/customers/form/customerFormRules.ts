/*
 * Holds the customer form's text limits, its starting values and its checks, without any user
 * interface or calls to the service. The values function turns a customer, or null, into texts,
 * and the checks trim those texts before judging them.
 */
import type { CustomerForm } from '../../server/services/payloads';
import type { Customer } from '../../state/records';
import type { FieldCheck } from '../../ui';

type Field = keyof CustomerForm;

/** The longest text of each field, counted as a text box counts it: most emoji take two. */
export const CUSTOMER_TEXT_LIMITS: Record<Field, number> = {
  customerName: 150,
  customerPhone: 30,
  customerEmail: 150,
  customerTpin: 20,
  customerAddress: 255,
};

/**
 * Null and undefined become '', since the checks call trim on these values directly.
 */
export const customerFormValues = (customer: Customer | null): CustomerForm => ({
  customerName: customer?.customerName ?? '',
  customerPhone: customer?.customerPhone ?? '',
  customerEmail: customer?.customerEmail ?? '',
  customerTpin: customer?.customerTpin ?? '',
  customerAddress: customer?.customerAddress ?? '',
});

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

type Check = FieldCheck<CustomerForm>;

const atMost = (field: Field, name: string): Check => ({
  field,
  // Exactly the limit passes: a TPIN of 20 characters gives false, one of 21 gives "TPIN can be at
  // most 20 characters".
  problem: (form) =>
    form[field].trim().length > CUSTOMER_TEXT_LIMITS[field] &&
    `${name} can be at most ${CUSTOMER_TEXT_LIMITS[field]} characters`,
});

export const customerFormChecks: readonly Check[] = [
  {
    field: 'customerName',
    // A name of spaces alone counts as missing.
    problem: ({ customerName }) => customerName.trim() === '' && 'Customer name is required',
  },
  atMost('customerName', 'Customer name'),
  atMost('customerPhone', 'Phone'),
  {
    field: 'customerEmail',
    problem: ({ customerEmail }) =>
      customerEmail.trim() !== '' && !EMAIL.test(customerEmail.trim()) && 'Email is not valid',
  },
  atMost('customerEmail', 'Email'),
  atMost('customerTpin', 'TPIN'),
  atMost('customerAddress', 'Address'),
];
