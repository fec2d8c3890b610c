import { useState } from 'react';
import { printingAppLauncher } from '../../sales/printing/printingAppLauncher';
import { apiErrorText } from '../../server/envelope';
import type { Customer, MobileMoneyProvider, Store } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  findProvider,
  moneyFromText,
  needsMobileMoneyProvider,
  nextMoneyText,
  useNetworkStatus,
  useWrite,
} from '../../ui';
import { useCustomerPaymentRights } from '../customerRights';
import { centsOf } from '../owing';
import type { OwingFigures } from './paidOff';
import { amountForApi, paymentAmountProblem } from './paymentAmount';
import { CUSTOMER_PAYMENT_CASH } from './paymentMethods';
import {
  earlierPaymentNotice,
  PAYMENT_LOST_ANSWER,
  type PaymentAnswer,
  paymentAnswerKind,
  type RecordedPayment,
} from './paymentOutcome';
import { sendPayment } from './sendPayment';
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
  const providers = useAppSelector((state) => state.mobileMoneyProviders.providers);
  const { canRecordPayment } = useCustomerPaymentRights();
  const { owed, figures, reload } = usePaymentFigures(storeId, customer);
  const paymentId = usePaymentId(storeId, customerId, currency);
  const write = useWrite({ stay: 'Saving the payment, please wait.' });

  const [typed, setTyped] = useState('');
  const [method, setMethod] = useState(CUSTOMER_PAYMENT_CASH);
  const [providerId, setProviderId] = useState<string | null>(null);
  const [providerMissing, setProviderMissing] = useState(false);
  const [note, setNote] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [earlier, setEarlier] = useState<{ amount: string; notice: string } | null>(null);
  const [result, setResult] = useState<PaymentResult | null>(null);

  const value = moneyFromText(typed);
  const amount = amountForApi(value);
  const hasAmount = typed.trim() !== '';
  const problem = hasAmount ? paymentAmountProblem(value, owed, customerName, currency) : null;
  const owesNothing = owed !== null && centsOf(owed) <= 0;
  const payable = hasAmount && !problem && !owesNothing && !isOffline;
  const needsProvider = needsMobileMoneyProvider(method, providers);
  const provider = needsProvider ? findProvider(providers, providerId) : null;
  // Until it is known whether the last payment arrived, a preview could count it twice.
  const asksPreview = payable && !result && error !== PAYMENT_LOST_ANSWER;
  const preview = usePaymentPreview(storeId, customerId, asksPreview ? amount : null, owed);
  const canSave = payable && canRecordPayment && !write.busy && !paymentId.checking;

  function takeAnswer(answer: PaymentAnswer) {
    const { data, httpStatus } = answer;
    if (!data?.payment) return;
    const notice = earlierPaymentNotice(answer, value, currency);
    if (notice) {
      paymentId.renew();
      setEarlier({ amount, notice });
      reload(data.customer?.owes);
      return;
    }
    setResult({
      payment: data.payment,
      customer: data.customer,
      figures,
      replayed: httpStatus === 200,
      canPrint: printingAppLauncher.isPrinterAppInstalled(),
    });
  }

  function save() {
    if (!canSave) return;
    if (needsProvider && !provider) {
      setProviderMissing(true);
      return;
    }
    setError(null);
    setEarlier(null);
    paymentId.clearNotice();
    const body = {
      amount,
      method,
      ...(provider && { mobileMoneyProviderId: Number(provider.mobileMoneyProviderId) }),
      ...(note.trim() && { note: note.trim() }),
      clientPaymentId: paymentId.id,
    };
    void write.run(() => sendPayment(storeId, customerId, body), {
      judge: paymentAnswerKind,
      done: takeAnswer,
      refused: (answer) => setError(apiErrorText(answer, 'Failed to record payment')),
      unknown: () => setError(PAYMENT_LOST_ANSWER),
    });
  }

  return {
    customerName,
    currency,
    isOffline,
    canRecordPayment,
    owed,
    owesNothing,
    figures,
    typed,
    problem,
    type: (text: string) => setTyped(nextMoneyText(typed, text)),
    payAll: () => setTyped(amountForApi(owed)),
    method,
    pickMethod(code: string) {
      setMethod(code);
      if (needsMobileMoneyProvider(code, providers)) return;
      setProviderId(null);
      setProviderMissing(false);
    },
    providers,
    needsProvider,
    providerId,
    providerMissing,
    pickProvider({ mobileMoneyProviderId }: MobileMoneyProvider) {
      setProviderId(String(mobileMoneyProviderId));
      setProviderMissing(false);
    },
    note,
    setNote,
    preview,
    /** The last payment, which got no answer, did arrive. */
    keptNotice: paymentId.notice,
    /** The service knew this payment with another amount, or deleted. */
    earlierNotice: earlier?.amount === amount ? earlier.notice : null,
    error,
    saving: write.busy,
    canSave,
    save,
    result,
  };
}

export type CustomerPaymentForm = ReturnType<typeof useCustomerPayment>;
