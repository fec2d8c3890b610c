import type { ApiEnvelope } from '../../server/envelope';
import { type OnceOnlyOutcome, onceOnlyIds } from '../../server/onceOnly';
import { readNumber } from '../../state/readNumber';
import type { Amount, Customer, CustomerPayment } from '../../state/records';
import { groupedMoney, judgeOnceOnly } from '../../ui';
import { centsOf } from '../owing';

export const PAYMENT_LOST_ANSWER =
  "Couldn't reach the server. Check the connection and press Save payment again: it won't be recorded twice.";

/** The ids of payments whose outcome is open, by store and customer. */
export const sentPayments = onceOnlyIds({ refusalSettles: true, keptAs: 'sentPayments' });

export interface RecordedPayment {
  payment: CustomerPayment;
  customer?: Pick<Customer, 'owes'>;
}

export type PaymentAnswer = ApiEnvelope<Partial<RecordedPayment>>;

export const paymentAnswerKind = (answer: PaymentAnswer): OnceOnlyOutcome =>
  judgeOnceOnly(answer, Boolean(answer.data?.payment));

/**
 * The service answers 200 instead of 201 when it already held a payment under this id. That one may
 * have been deleted since, or be of the amount typed before: then this amount is still to be recorded.
 * Gives the notice that says so, or null when the answer is the payment asked for.
 */
export function earlierPaymentNotice(
  { httpStatus, data }: PaymentAnswer,
  typed: number,
  currency: string,
): string | null {
  const payment = data?.payment;
  if (httpStatus !== 200 || !payment) return null;
  if (isDeleted(payment)) {
    return `${paymentName(payment, currency)} was recorded earlier and then deleted. Press Save to record this payment.`;
  }
  if (centsOf(payment.amount) === centsOf(typed)) return null;
  const code = codeOf(payment);
  return `A payment of ${groupedMoney(payment.amount, currency)}${code && ` (${code})`} was already recorded earlier. Press Save to record ${groupedMoney(typed, currency)} as a new payment.`;
}

/** Finds out, from the customer's payments, that a payment whose answer was lost did arrive. */
export function keptPaymentNotice(
  payments: readonly CustomerPayment[],
  keptId: string,
  currency: string,
): string | null {
  const arrived = payments.find(
    (payment) => !isDeleted(payment) && sameClientId(payment.clientPaymentId, keptId),
  );
  return arrived ? `${paymentName(arrived, currency)} was already recorded.` : null;
}

const isDeleted = ({ deletedAt }: CustomerPayment): boolean => Boolean(deletedAt?.trim());

const sameClientId = (a: string | null | undefined, b: string): boolean =>
  a?.trim().toLowerCase() === b.trim().toLowerCase();

const codeOf = ({ code }: CustomerPayment): string => String(code ?? '').trim();

function paymentName(payment: CustomerPayment, currency: string): string {
  const amount = groupedMoney(payment.amount, currency);
  const code = codeOf(payment);
  return code ? `${code} (${amount})` : `A payment of ${amount}`;
}

/** What the cashier reads once a payment is recorded. */
export function paymentRecordedSummary(
  payment: CustomerPayment,
  customerName: string,
  owes: Amount | null | undefined,
  currency: string,
): { codeLine: string; owesLine: string | null } {
  const facts = [payment.code, payment.methodLabel?.trim(), groupedMoney(payment.amount, '')];
  return {
    codeLine: facts.filter(Boolean).join(' · '),
    owesLine:
      readNumber(owes) === null
        ? null
        : `${customerName} now owes ${groupedMoney(owes, currency)}.`,
  };
}
