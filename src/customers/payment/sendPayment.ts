import { runSync } from '../../offline/sender';
import { withinTimeLimit } from '../../platform/timeLimit';
import { owesAskedFor } from '../../server/loader/customerOwes';
import { readAgain } from '../../server/loader/keeper';
import { listedCustomer } from '../../server/loader/unsettledDebts';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { CustomerService } from '../../server/services/CustomerService';
import type { PaymentRequest } from '../../server/services/payloads';
import type { RecordId } from '../../state/ids';
import type { Amount } from '../../state/records';
import { centsOf } from '../owing';
import { unsentDebts } from '../useOwing';
import { type PaymentAnswer, paymentAnswerKind, sentPayments } from './paymentOutcome';

/** After a day offline, its sales take minutes to go out, while the payer stands at the counter. */
const WAITS_FOR_SALES_MS = 15_000;

/** The service takes no money for a sale that it doesn't know of. */
export const isForUnsentSale = (storeId: RecordId, customerId: RecordId, amount: Amount): boolean =>
  unsentDebts(storeId, customerId).length > 0 &&
  centsOf(amount) > centsOf(listedCustomer(customerId)?.owes);

/**
 * Sends a payment, and holds its id until the service has clearly answered for it. That doesn't depend
 * on any screen still being there. Rejects without an answer.
 */
export async function sendPayment(
  storeId: RecordId,
  customerId: RecordId,
  payment: PaymentRequest,
): Promise<PaymentAnswer> {
  await sentPayments.sent(storeId, customerId, payment.clientPaymentId);
  // First, so that they can be paid off, and the answer holds each of them.
  if (unsentDebts(storeId, customerId).length > 0)
    await withinTimeLimit(runSync(true), WAITS_FOR_SALES_MS);
  const owes = owesAskedFor(storeId, customerId);
  try {
    const answer = await CustomerService.recordPayment(storeId, customerId, payment);
    const kind = paymentAnswerKind(answer);
    sentPayments.answered(storeId, customerId, kind);
    if (kind === 'unknown') readAgain(storeId, appDataLoader.loadCustomers);
    const { payment: made, customer } = answer.data ?? {};
    if (kind !== 'done' || !made) return answer;
    // What an earlier press has recorded may be in what was listed before this one.
    const by = answer.httpStatus === 200 ? null : -Number(made.amount);
    const owesNow = owes.withoutUnsent(customer?.owes, by);
    owes.changed(owesNow ?? customer?.owes, owesNow === null);
    const owedBefore = owes.withoutUnsent(made.owedBefore, by === null ? null : 0);
    const owesAfter = owes.withoutUnsent(made.owesAfter, by);
    return {
      ...answer,
      data: { payment: { ...made, owedBefore, owesAfter }, customer: { owes: owesNow } },
    };
  } catch (error) {
    sentPayments.answered(storeId, customerId, 'unknown');
    readAgain(storeId, appDataLoader.loadCustomers);
    throw error;
  }
}
