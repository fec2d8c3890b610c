import type { CustomerPayment, Store } from '../../state/records';
import { saleDateTime } from '../../ui';
import { type PaymentReceipt, trimmed } from './paymentReceipt';

/** Two braces together would start a placeholder of the printing app. */
const literal = (text: string): string => text.replace(/\{(?=\{)/g, '{ ');

const LABEL_WIDTH = 12;

// The printing app is sent the keys of a block in the order written here.
const text = (value: string, align: 'center' | 'left', look: object = {}) => ({
  type: 'text',
  value: literal(value),
  align,
  ...look,
  overflow: 'wrap',
});

const centred = (value: string, look?: object) => text(value, 'center', look);

const row = (label: string, value: string) => ({
  type: 'kv',
  label: literal(label),
  value: literal(value),
  labelWidth: LABEL_WIDTH,
  overflow: 'wrap',
});

const rowIfKnown = (label: string, value: string | null) => (value ? [row(label, value)] : []);

const divider = { type: 'divider', char: '-' };

/** The receipt as the printing app lays it out, from top to bottom. */
export function paymentReceiptTemplate(receipt: PaymentReceipt): string {
  const { store, paidOff } = receipt;
  const owed = [
    ...rowIfKnown('Owed before', receipt.owedBefore),
    ...rowIfKnown('Owes now', receipt.owesNow),
  ];
  const blocks = [
    { type: 'logo', enabled: true, align: 'center', maxWidth: 120 },
    ...(store.name
      ? [
          centred(store.name, { size: 'double' }),
          ...store.details.map((detail) => centred(detail)),
          divider,
        ]
      : []),
    centred(receipt.heading, { size: 'double', bold: true }),
    centred(receipt.code),
    ...(receipt.dateTime ? [centred(receipt.dateTime)] : []),
    divider,
    row('Customer', receipt.customerName),
    ...rowIfKnown('Phone', receipt.customerPhone),
    divider,
    row('Amount', receipt.amount),
    ...rowIfKnown('Paid by', receipt.methodLabel),
    ...(paidOff.length > 0 ? [divider, text('Paid off', 'left', { bold: true })] : []),
    ...paidOff.flatMap(({ name, part, value }) => [
      text(name, 'left'),
      row(part ? '  Part paid' : '  Paid', value),
    ]),
    ...(owed.length > 0 ? [divider, ...owed] : []),
    divider,
    ...rowIfKnown('Received by', receipt.receivedBy),
    centred(receipt.notTaxInvoice),
    {
      type: 'footer',
      value: receipt.footer.map(literal).join('\n'),
      align: 'center',
      overflow: 'wrap',
    },
    { type: 'feed', lines: 3 },
    { type: 'cut' },
  ];
  return JSON.stringify({ templateFormatVersion: 1, blocks });
}

/** The record that goes to the printing app beside the template: a payment in the shape of a sale. */
export const printedPayment = (payment: CustomerPayment, store: Store) => ({
  sale: {
    saleId: trimmed(payment.code),
    storeId: trimmed(store.storeId),
    saleType: 'payment',
    customerId: trimmed(payment.customerId),
    paymentMethod: trimmed(payment.methodLabel),
    amountPaid: trimmed(payment.amount),
    amountPaidAt: trimmed(payment.createdAt),
    saleMadeBy: '',
    saleMadeByPerson: trimmed(payment.receivedByName),
    saleCreatedAt: saleDateTime(payment.createdAt),
    saleUpdatedAt: trimmed(payment.createdAt),
    saleItems: [],
  },
  store: {
    storeName: trimmed(store.storeName),
    storeCountry: trimmed(store.storeCountry),
    storeCurrency: trimmed(store.storeCurrency),
    storeAddress: trimmed(store.storeAddress),
    storeDescription: trimmed(store.storeDescription),
    storeTpin: trimmed(store.storeTpin),
  },
});
