/*
 * Describes the customer form as one RecordKind value: its boxes, its checks and its ways to the
 * service and the store. A customer's values become plain texts, the checks judge those texts
 * trimmed, and adding or updating hands the texts to CustomerService. Box limits and length checks
 * read the same table, so one change there moves both.
 */
import { CustomerService } from '../../server/services/CustomerService';
import type { CustomerForm } from '../../server/services/payloads';
import type { Customer } from '../../state/records';
import { saveCustomer } from '../../state/slices/customersSlice';
import type { FieldCheck, RecordKind } from '../../ui';

type Field = keyof CustomerForm;

/** The longest text of each field, counted as a text box counts it: most emoji take two. */
const LONGEST: Record<Field, number> = {
  customerName: 150,
  customerPhone: 30,
  customerEmail: 150,
  customerTpin: 20,
  customerAddress: 255,
};

/**
 * Null gives five empty texts, and so does a missing value, which lets the checks call trim
 * without a guard.
 */
const textsOf = (customer: Customer | null): CustomerForm => ({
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
  // Trims first, so 30 digits and a trailing space still pass as a phone. Gives false when the
  // length is fine, otherwise the message.
  problem: (form) =>
    form[field].trim().length > LONGEST[field] &&
    `${name} can be at most ${LONGEST[field]} characters`,
});

export const customerFormChecks: readonly Check[] = [
  {
    field: 'customerName',
    problem: ({ customerName }) => customerName.trim() === '' && 'Customer name is required',
  },
  atMost('customerName', 'Customer name'),
  atMost('customerPhone', 'Phone'),
  {
    field: 'customerEmail',
    // Email is optional: a blank one ends at the first condition and never meets the pattern.
    problem: ({ customerEmail }) =>
      customerEmail.trim() !== '' && !EMAIL.test(customerEmail.trim()) && 'Email is not valid',
  },
  atMost('customerEmail', 'Email'),
  atMost('customerTpin', 'TPIN'),
  atMost('customerAddress', 'Address'),
];

export const customerForm: RecordKind<'customer', Customer, CustomerForm> = {
  noun: 'customer',
  idOf: ({ customerId }) => customerId,
  valuesOf: textsOf,
  fields: {
    customerName: { label: 'Customer Name', maxLength: LONGEST.customerName },
    customerPhone: {
      label: 'Phone',
      keyboardType: 'phone-pad',
      maxLength: LONGEST.customerPhone,
    },
    customerEmail: {
      label: 'Email',
      keyboardType: 'email-address',
      autoCapitalize: 'none',
      maxLength: LONGEST.customerEmail,
    },
    customerTpin: { label: 'TPIN', keyboardType: 'number-pad', maxLength: LONGEST.customerTpin },
    customerAddress: { label: 'Address', multiline: true, maxLength: LONGEST.customerAddress },
  },
  checks: customerFormChecks,
  typingClears: true,
  sameness: ({ customerName }) => customerName,
  add: (storeId, texts) => CustomerService.addCustomer(storeId, texts),
  // The service takes the id before the texts, the other way round from this signature.
  update: (storeId, texts, id) => CustomerService.updateCustomer(storeId, id, texts),
  saved: saveCustomer,
  list: 'loadCustomers',
  listed: ({ customers }) => customers.customers,
  active: ({ customers }) => customers.activeCustomer,
};
