import { systemAlert } from '../../platform/alert';
import type { ZraReceipt } from '../../server/services/payloads';
import type { Customer, Sale, SaleCustomer } from '../../state/records';
import { store } from '../../state/store';
import { notFiscalisedText } from '../../tax/taxInvoice/notFiscalised';
import { paymentLabelWithProvider, SALE_PAYMENT_METHODS } from '../../ui';
import type { SaleSubmission } from '../sending/submission';
import { salePayment } from './salePayment';
import { saleCompleteSummary, saleCompleteTitle } from './saleSummary';
import type { Payment } from './usePayment';

/** What was chosen when the sale was sent. By the time it is told of, the cart is empty. */
interface PaymentSnapshot {
  method: string;
  methodLabel: string;
  total: number;
  paid: number;
  customer: Customer | null;
}

/** A finished sale, for as long as its dialog is up. */
export interface SaleCompletion {
  sale: Sale;
  queued: boolean;
  payment: PaymentSnapshot;
  /** The screen as it stood. */
  form: Payment;
  customerOwes: string | null;
  /** There was a printing app when the sale was done. */
  canPrint: boolean;
}

/** The sale as the cart and the payment stand at this moment. */
export function submissionOf(payment: Payment): {
  submission: SaleSubmission;
  snapshot: PaymentSnapshot;
} {
  const { method, total, customer, provider } = payment;
  const { deriziZudire, auth, newSaleDataSlice } = store.getState();
  if (!deriziZudire.activeStore || !auth.user) throw new Error('No store or no user to sell for');
  const { paymentMethod, amountPaid } = salePayment(method, payment.paid, total);
  const label = SALE_PAYMENT_METHODS.find(({ code }) => code === method)?.label ?? method;
  return {
    submission: {
      store: deriziZudire.activeStore,
      user: auth.user,
      saleItems: newSaleDataSlice.saleItems,
      amountPaid: String(amountPaid),
      paymentMethod,
      mobileMoneyProviderId: provider?.mobileMoneyProviderId ?? null,
      mobileMoneyProviderName: provider?.providerName ?? null,
      customerId: customer?.customerId ?? null,
      customer: customer && asSaleCustomer(customer),
    },
    snapshot: {
      method,
      methodLabel: paymentLabelWithProvider(label, provider?.providerName),
      total,
      paid: amountPaid,
      customer: payment.namedCustomer,
    },
  };
}

const asSaleCustomer = ({
  customerId,
  customerName,
  customerPhone,
  customerIsDefault,
}: Customer): SaleCustomer => ({ customerId, customerName, customerPhone, customerIsDefault });

export const summaryOf = (completion: SaleCompletion, currency: string) => {
  const { sale, queued, payment, customerOwes } = completion;
  return saleCompleteSummary({
    ...payment,
    saleId: sale.saleId,
    saleCreatedAt: sale.saleCreatedAt,
    queued,
    customerName: payment.customer?.customerName ?? null,
    customerOwes,
    currency,
    taxProblem: notFiscalisedText(sale.zraReceipt as ZraReceipt | null | undefined),
  });
};

/** Where the screen with the dialog is gone. */
export function tellOfSale(queued: boolean, completion: SaleCompletion | null, currency: string) {
  const summary = completion && summaryOf(completion, currency);
  const rows = summary?.rows.map(({ label, value }) => `${label}: ${value}`) ?? [];
  void systemAlert({
    title: saleCompleteTitle(queued),
    message: [summary?.codeLine, summary?.note, ...rows].filter(Boolean).join('\n'),
  });
}
