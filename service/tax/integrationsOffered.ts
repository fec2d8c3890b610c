/**
 * Describes as plain data which outside systems a store can link to, what their forms ask for and
 * which events they name. The integration routes read it to draw, check and save the form. Whether
 * a saved value is hidden depends on secret and not on the password type, so a new confidential
 * field needs both.
 */
interface CredentialField {
  key: string;
  label: string;
  type: 'text' | 'url' | 'password' | 'select' | 'checkbox';
  required: boolean;
  secret: boolean;
  rules?: string[];
  options?: { label: string; value: string }[];
  placeholder?: string;
  help?: string;
  default?: string | boolean;
}

/**
 * The key is part of the route address and of the name a link is saved under, so changing it cuts
 * existing links off. requiresApproval decides whether a new link starts as pending or active.
 */
export interface OfferedIntegration {
  key: string;
  name: string;
  requiresApproval: boolean;
  accountingPackage: boolean;
  fields: CredentialField[];
  events: string[];
}

/**
 * Both integrations below hold this same object, so a change here reaches both forms. The routes
 * copy a field before adding the store's value to it.
 */
const address: CredentialField = {
  key: 'url',
  label: 'Web address',
  type: 'url',
  required: true,
  secret: false,
  rules: ['url', 'max:200'],
  placeholder: 'https://books.example.com',
};

/** What every store can be linked to. */
export const INTEGRATIONS: readonly OfferedIntegration[] = [
  {
    key: 'odoo',
    name: 'Odoo',
    requiresApproval: false,
    accountingPackage: true,
    fields: [
      address,
      { key: 'database', label: 'Database', type: 'text', required: true, secret: false },
      {
        key: 'apiKey',
        label: 'API key',
        type: 'password',
        required: true,
        secret: true,
        rules: ['min:4'],
        help: 'Made in your own account there, under Security.',
      },
      {
        key: 'postInvoices',
        label: 'Post invoices at once',
        type: 'checkbox',
        required: false,
        secret: false,
        default: true,
        help: 'Off leaves them as drafts for your bookkeeper.',
      },
    ],
    events: ['sale.created', 'sales_return.created', 'purchase.created', 'customer.payment_made'],
  },
  {
    key: 'managerio',
    name: 'Manager',
    requiresApproval: true,
    accountingPackage: true,
    fields: [
      address,
      { key: 'token', label: 'Access token', type: 'password', required: true, secret: true },
      {
        key: 'period',
        label: 'Send totals',
        type: 'select',
        required: true,
        secret: false,
        rules: ['in:sale,day'],
        options: [
          { label: 'For every sale', value: 'sale' },
          { label: 'Once a day', value: 'day' },
        ],
        default: 'day',
      },
    ],
    events: ['sale.created', 'expense.created'],
  },
];
