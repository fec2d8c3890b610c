import { useState } from 'react';
import { withDebts } from '../../offline/waitingDebts';
import { printingAppLauncher } from '../../sales/printing/printingAppLauncher';
import { apiErrorText } from '../../server/envelope';
import type { Customer, Store } from '../../state/records';
import {
  groupedMoney,
  moneyFromText,
  nextMoneyText,
  PAID_IN_CASH,
  useNetworkStatus,
  usePaymentMethod,
  useSending,
} from '../../ui';
import { useCustomerPaymentRights } from '../customerRights';
import { centsOf, owesAmount, waitingNote } from '../owing';
import { unsentDebts, useUnsentDebts } from '../useOwing';
import type { OwingFigures } from './paidOff';
import { amountForApi, paymentAmountProblem } from './paymentAmount';
import {
  earlierPaymentNotice,
  PAYMENT_LOST_ANSWER,
  type PaymentAnswer,
  paymentAnswerKind,
  type RecordedPayment,
} from './paymentOutcome';
import { isForUnsentSale, sendPayment } from './sendPayment';
import { usePaymentFigures } from './usePaymentFigures';
import { usePaymentId } from './usePaymentId';
import { usePaymentPreview } from './usePaymentPreview';

export interface PaymentResult extends RecordedPayment {
  /** What was owed before it, as its receipt says. Read anew, the figures would leave it out. */
  figures: OwingFigures;
  /** The service had recorded it before: its first answer was lost. */
  replayed: boolean;
  /** Whether the printing app was there when the payment was saved. */
  canPrint: boolean;
}

/** A payment from the first digit to the service's answer. */
export function useCustomerPayment(customer: Customer, store: Store) {
  const { storeId } = store;
  const { customerId } = customer;
  const currency = store.storeCurrency ?? '';
  const customerName = (customer.customerName ?? '').trim();
  const { isOffline } = useNetworkStatus();
  const { canRecordPayment } = useCustomerPaymentRights();
  const { told, figures, reload, takeOwes } = usePaymentFigures(storeId, customer);
  const unsent = useUnsentDebts(customerId);
  const owed = told === null ? null : owesAmount(withDebts(told, unsent));
  const paymentId = usePaymentId(storeId, customerId, currency, reload);
  const saving = useSending({ stay: 'Saving the payment, please wait.', inPlace: true });

  const [typed, setTyped] = useState('');
  const [paidBy, setPaidBy] = useState(PAID_IN_CASH);
  const choice = usePaymentMethod(paidBy, (changes) => setPaidBy({ ...paidBy, ...changes }));
  const { method, needsProvider, provider } = choice;
  const [note, setNote] = useState('');
  const [earlier, setEarlier] = useState<{ amount: string; notice: string } | null>(null);
  const [result, setResult] = useState<PaymentResult | null>(null);

  const value = moneyFromText(typed);
  const amount = amountForApi(value);
  const hasAmount = typed.trim() !== '';
  const error = saving.problem?.text ?? null;
  const unsure = paymentId.unsure || error === PAYMENT_LOST_ANSWER;
  // The last payment may have lowered the debt already. Held against that, it would look too large, and
  // could never be sent again to find out.
  const mostToPay = unsure ? null : owed;
  const problem = hasAmount ? paymentAmountProblem(value, mostToPay, customerName, currency) : null;
  const owesNothing = mostToPay !== null && centsOf(mostToPay) <= 0;
  const payable = hasAmount && !problem && !owesNothing && !isOffline;
  const isAhead = () => isForUnsentSale(storeId, customerId, amount);
  // A preview could count the last payment twice.
  const asksPreview = payable && !result && !unsure && !isAhead();
  const answered = usePaymentPreview(storeId, customerId, asksPreview ? amount : null, told);
  const preview = answered.preview && {
    ...answered.preview,
    owesAfter: withDebts(answered.preview.owesAfter, unsent),
  };
  const canSave = payable && canRecordPayment && !saving.busy && !paymentId.checking;

  function takeAnswer(answer: PaymentAnswer) {
    const { data, httpStatus } = answer;
    if (!data?.payment) return;
    takeOwes(data.customer?.owes);
    const notice = earlierPaymentNotice(answer, value, currency);
    if (notice) {
      paymentId.renew();
      setEarlier({ amount, notice });
      void reload();
      return;
    }
    const stillUnsent = unsentDebts(storeId, customerId);
    setResult({
      payment: {
        ...data.payment,
        owedBefore: withDebts(data.payment.owedBefore, stillUnsent),
        owesAfter: withDebts(data.payment.owesAfter, stillUnsent),
      },
      customer: data.customer && { owes: withDebts(data.customer.owes, stillUnsent) },
      figures,
      replayed: httpStatus === 200,
      canPrint: printingAppLauncher.isPrinterAppInstalled(),
    });
  }

  function save() {
    if (!canSave) return;
    if (needsProvider && !provider) {
      choice.askForProvider();
      return;
    }
    setEarlier(null);
    paymentId.clearNotice();
    const body = {
      amount,
      method,
      ...(provider && { mobileMoneyProviderId: Number(provider.mobileMoneyProviderId) }),
      ...(note.trim() && { note: note.trim() }),
      clientPaymentId: paymentId.id,
    };
    void saving.run(() => sendPayment(storeId, customerId, body), {
      judge: paymentAnswerKind,
      done: takeAnswer,
      refused: (answer) => {
        // The debt may have been paid off elsewhere.
        void reload();
        return isAhead()
          ? `Only ${groupedMoney(told, currency)} can be paid until that sale is sent.`
          : apiErrorText(answer, 'Failed to record payment');
      },
      lost: { again: PAYMENT_LOST_ANSWER },
      log: 'Could not record the payment',
    });
  }

  return {
    ...choice,
    customerName,
    currency,
    isOffline,
    canRecordPayment,
    owed,
    owesNothing,
    waitingNote: waitingNote(unsent, currency),
    figures,
    typed,
    problem,
    type: (text: string) => setTyped(nextMoneyText(typed, text)),
    payAll: () => setTyped(amountForApi(owed)),
    note,
    setNote,
    preview: { ...answered, preview },
    /** The last payment, which got no answer, did arrive. */
    keptNotice: paymentId.notice,
    /** The service knew this payment with another amount, or deleted. */
    earlierNotice: earlier?.amount === amount ? earlier.notice : null,
    error,
    saving: saving.busy,
    canSave,
    save,
    result,
  };
}

export type CustomerPaymentForm = ReturnType<typeof useCustomerPayment>;
