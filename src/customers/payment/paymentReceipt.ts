/*
 * Turns a recorded payment into the texts of its receipt, and those texts into a message. The
 * caller first passes the debts through receiptOwedBefore, then builds the receipt with
 * paymentReceipt, and for sharing hands that to paymentReceiptText. Formatting happens while the
 * receipt is built, so the later steps only arrange finished texts. Null stands for a fact that
 * isn't known, and its line is left out.
 */
import { countryName } from '../../account/countries';
import { readNumber } from '../../state/readNumber';
import type { Amount, Customer, CustomerPayment, Store } from '../../state/records';
import { groupedMoney, saleDateTime } from '../../ui';
import {
  datedSaleCode,
  OPENING_BALANCE,
  type OwingFigures,
  owingSaleOf,
  paysPartOf,
} from './paidOff';

/** One debt on the receipt; `part` when something of it is still owed. */
interface PaidOff {
  name: string;
  part: boolean;
  value: string;
}

/** The texts of a payment's receipt, printed or shared. */
export interface PaymentReceipt {
  store: { name: string; details: string[] };
  heading: string;
  code: string;
  dateTime: string;
  customerName: string;
  customerPhone: string | null;
  amount: string;
  methodLabel: string;
  paidOff: PaidOff[];
  owedBefore: string | null;
  owesNow: string | null;
  receivedBy: string | null;
  notTaxInvoice: string;
  footer: string[];
}

/**
 * A number 0 stays "0", because only null and undefined turn into an empty text.
 */
export const trimmed = (value: unknown): string => String(value ?? '').trim();

/**
 * The service may hand back a payment that it had recorded before. What was owed then is no longer
 * known, so nothing on its receipt may be called a part payment.
 */
export const receiptOwedBefore = (figures: OwingFigures, replayed: boolean): OwingFigures =>
  replayed
    ? { openingBalanceOwes: null, sales: figures.sales.map((sale) => ({ ...sale, owes: null })) }
    : figures;

/**
 * The owedBefore parameter holds the single debts and decides which lines are part payments. The
 * receipt's own owedBefore is another figure, the total that the payment itself carries.
 */
export function paymentReceipt(
  payment: CustomerPayment,
  customer: Pick<Customer, 'customerName' | 'customerPhone'>,
  store: Store,
  owedBefore: OwingFigures,
): PaymentReceipt {
  const currency = trimmed(store.storeCurrency);
  const tpin = trimmed(store.storeTpin);
  // Keeps an unknown amount apart from zero: an unreadable value gives null and no line, while a
  // cleared debt of 0 is still written out.
  const known = (value: Amount | null | undefined, unit: string) =>
    readNumber(value) === null ? null : groupedMoney(value, unit);
  return {
    store: {
      name: trimmed(store.storeName).toUpperCase(),
      details: [
        trimmed(store.storeDescription),
        trimmed(store.storeAddress),
        countryName(trimmed(store.storeCountry)),
        tpin && `TPIN NO: ${tpin}`,
      ].filter(Boolean),
    },
    heading: 'PAYMENT RECEIVED',
    code: trimmed(payment.code),
    dateTime: saleDateTime(payment.createdAt),
    customerName: trimmed(customer.customerName),
    customerPhone: trimmed(customer.customerPhone) || null,
    amount: groupedMoney(payment.amount, currency),
    methodLabel: trimmed(payment.methodLabel),
    paidOff: paidOffEntries(payment, owedBefore),
    owedBefore: known(payment.owedBefore, ''),
    owesNow: known(payment.owesAfter, currency),
    receivedBy: trimmed(payment.receivedByName) || null,
    notTaxInvoice: 'Not a tax invoice',
    footer: ['Thank you for your Support!'],
  };
}

/**
 * An allocation of 40.00 on a debt of 100.00 compares 4000 with 10000 cents and is a part payment.
 * An unknown debt counts as 0 cents, so the same 40.00 isn't called one. The day beside a sale's
 * code survives a replay, since receiptOwedBefore blanks the debts and keeps the dates.
 */
const paidOffEntries = ({ allocations }: CustomerPayment, owedBefore: OwingFigures): PaidOff[] =>
  (allocations ?? []).map((allocation) => {
    const sale = owingSaleOf(allocation, owedBefore);
    const [name, owed] = allocation.openingBalance
      ? [OPENING_BALANCE, owedBefore.openingBalanceOwes]
      : [datedSaleCode(allocation, sale), sale?.owes];
    return { name, part: paysPartOf(allocation, owed), value: groupedMoney(allocation.amount, '') };
  });

/** The receipt to send by message. */
export function paymentReceiptText(receipt: PaymentReceipt): string {
  const { store, paidOff } = receipt;
  const fact = (label: string, value: string | null) => (value ? `${label}: ${value}` : '');
  // Each inner list becomes a block of lines. Without a store name the first block is empty, even
  // if the store has an address.
  const sections = [
    store.name ? [store.name, ...store.details] : [],
    [receipt.heading, receipt.code, receipt.dateTime],
    [
      `Customer: ${receipt.customerName}`,
      fact('Phone', receipt.customerPhone),
      `Amount: ${receipt.amount}`,
      fact('Paid by', receipt.methodLabel),
    ],
    paidOff.length > 0
      ? ['Paid off', ...paidOff.map((entry) => `${paidOffLabel(entry)}: ${entry.value}`)]
      : [],
    [
      fact('Owed before', receipt.owedBefore),
      fact('Owes now', receipt.owesNow),
      fact('Received by', receipt.receivedBy),
    ],
    [receipt.notTaxInvoice, ...receipt.footer],
  ];
  // Empty lines go first, then blocks left with no text, so a missing fact leaves no gap and one
  // blank line parts the blocks.
  return sections
    .map((lines) => lines.filter(Boolean).join('\n'))
    .filter(Boolean)
    .join('\n\n');
}

/**
 * A part payment reads "SID00042 (05/03), part: 40.00" once the value is added.
 */
const paidOffLabel = ({ name, part }: PaidOff): string => (part ? `${name}, part` : name);
