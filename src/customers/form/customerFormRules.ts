import type { CustomerForm } from '../../server/services/payloads';
import type { Customer } from '../../state/records';

type Field = keyof CustomerForm;

/** The longest text of each field, counted as a text box counts it: most emoji take two. */
export const CUSTOMER_TEXT_LIMITS: Record<Field, number> = {
  customerName: 150,
  customerPhone: 30,
  customerEmail: 150,
  customerTpin: 20,
  customerAddress: 255,
};

export const customerFormValues = (customer: Customer | null): CustomerForm => ({
  customerName: customer?.customerName ?? '',
  customerPhone: customer?.customerPhone ?? '',
  customerEmail: customer?.customerEmail ?? '',
  customerTpin: customer?.customerTpin ?? '',
  customerAddress: customer?.customerAddress ?? '',
});

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

const atMost = (field: Field, name: string) => (text: string) =>
  text.length > CUSTOMER_TEXT_LIMITS[field] &&
  `${name} can be at most ${CUSTOMER_TEXT_LIMITS[field]} characters`;

/** What is wrong with each text once it is trimmed, or false. */
const checks: Record<Field, (text: string) => string | false> = {
  customerName: (text) =>
    text === '' ? 'Customer name is required' : atMost('customerName', 'Customer name')(text),
  customerPhone: atMost('customerPhone', 'Phone'),
  customerEmail: (text) =>
    text !== '' && !EMAIL.test(text)
      ? 'Email is not valid'
      : atMost('customerEmail', 'Email')(text),
  customerTpin: atMost('customerTpin', 'TPIN'),
  customerAddress: atMost('customerAddress', 'Address'),
};

export type CustomerFormProblems = Partial<Record<Field, string>>;

export function validateCustomerForm(form: CustomerForm): CustomerFormProblems {
  const problems: CustomerFormProblems = {};
  for (const field of Object.keys(checks) as Field[]) {
    const problem = checks[field](form[field].trim());
    if (problem) problems[field] = problem;
  }
  return problems;
}
