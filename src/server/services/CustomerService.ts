/*
 * Carries a store's customer records, their sales, payments, opening balances and spreadsheets to
 * and from the service. Forms are reshaped by `customerPayload` and imported rows by
 * `toCustomerImportPayload`, so a changed field is handled in `./bodies` and not here. A payment
 * can be previewed by its amount and is then recorded by a separate request; no result is held
 * between the two, and nothing here makes the preview a condition. Both use `settledWithin`, each
 * with its own time limit.
 */
import type { RecordId } from '../../state/ids';
import type {
  Customer,
  CustomerPayment,
  CustomerStats,
  PaymentPreview,
  Sale,
} from '../../state/records';
import { PAYMENT_PREVIEW_TIMEOUT_MS, SALE_SEND_TIMEOUT_MS } from '../requestApi';
import { customerPayload, toCustomerImportPayload } from './bodies';
import { call, plain, plainWithStatus, settledWithin } from './call';
import type { CustomerForm, PaymentRequest } from './payloads';
import { query } from './queries';
import { spreadsheetCalls } from './spreadsheets';

const customers = (storeId: RecordId) => `/store/${storeId}/customers`;

const sheets = spreadsheetCalls<object>('customers', 'customers', toCustomerImportPayload);

export const CustomerService = {
  getCustomers: (storeId: RecordId, search?: string) =>
    call<{ customers?: Customer[] }>(plain, 'GET', `${customers(storeId)}${query({ search })}`),
  getCustomer: (storeId: RecordId, customerId: RecordId) =>
    call<{ customer: Customer; stats?: CustomerStats }>(
      plain,
      'GET',
      `${customers(storeId)}/${customerId}`,
    ),
  // Without further arguments this asks for page 1 with ten sales. `owing` sits in an options
  // object so that the flag is named where it is used, and the `= {}` lets callers leave the
  // object out, since destructuring undefined would throw. For example, `getCustomerSales(3, 8,
  // 2)` asks with page 2, perPage 10 and owing false.
  getCustomerSales: (
    storeId: RecordId,
    customerId: RecordId,
    page = 1,
    perPage = 10,
    { owing = false }: { owing?: boolean } = {},
  ) =>
    call<{ sales?: Sale[]; total?: number }>(
      plain,
      'GET',
      `${customers(storeId)}/${customerId}/sales${query({ page, perPage, owing })}`,
    ),
  addCustomer: (storeId: RecordId, form: CustomerForm) =>
    call<{ customer: Customer }>(
      plainWithStatus,
      'POST',
      `${customers(storeId)}/add`,
      customerPayload(form),
    ),
  // The body is shaped just as in `addCustomer`, so a change to `customerPayload` reaches both
  // requests.
  updateCustomer: (storeId: RecordId, customerId: RecordId, form: CustomerForm) =>
    call<{ customer: Customer }>(
      plainWithStatus,
      'PUT',
      `${customers(storeId)}/update/${customerId}`,
      customerPayload(form),
    ),
  deleteCustomer: (storeId: RecordId, customerId: RecordId) =>
    call(plainWithStatus, 'DELETE', `${customers(storeId)}/delete/${customerId}`),

  getPayments: (storeId: RecordId, customerId: RecordId) =>
    call<{ payments?: CustomerPayment[] }>(
      plain,
      'GET',
      `${customers(storeId)}/${customerId}/payments`,
    ),
  // The amount stays text all the way, so "0.10" goes out as typed and never passes through a
  // floating-point number.
  previewPayment: (storeId: RecordId, customerId: RecordId, amount: string) =>
    call<PaymentPreview>(
      settledWithin(PAYMENT_PREVIEW_TIMEOUT_MS),
      'POST',
      `${customers(storeId)}/${customerId}/payments/preview`,
      { amount },
    ),
  // Gets 45 seconds where the preview gets 15. Both parts of the answer are optional, so a caller
  // must cope with a recorded payment that comes back without the customer's new `owes`.
  recordPayment: (storeId: RecordId, customerId: RecordId, payment: PaymentRequest) =>
    call<{ payment?: CustomerPayment; customer?: Pick<Customer, 'owes'> }>(
      settledWithin(SALE_SEND_TIMEOUT_MS),
      'POST',
      `${customers(storeId)}/${customerId}/payments`,
      payment,
    ),
  // The path names the customer as well as the payment, so the payment id alone is not enough to
  // delete one.
  deletePayment: (storeId: RecordId, customerId: RecordId, paymentId: RecordId) =>
    call<{ customer?: Pick<Customer, 'owes'> }>(
      plainWithStatus,
      'DELETE',
      `${customers(storeId)}/${customerId}/payments/${paymentId}`,
    ),
  // Answers with the customer's `stats`, as `getCustomer` may, and not with the bare `owes` that
  // the payment calls bring.
  setOpeningBalance: (
    storeId: RecordId,
    customerId: RecordId,
    balance: { amount: string; asAt: string },
  ) =>
    call<{ stats?: CustomerStats }>(
      plainWithStatus,
      'PUT',
      `${customers(storeId)}/${customerId}/opening-balance`,
      balance,
    ),

  getImportTemplate: sheets.template,
  // The wrapper passes on the store id alone, so any further argument from a caller stops here.
  exportCustomers: (storeId: RecordId) => sheets.exported(storeId),
  checkImport: sheets.check,
  importCustomers: sheets.imported,
};
