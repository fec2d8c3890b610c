import type { Sale, SaleLine, Store, TaxSubmission, World } from '../records';
import { taxProfileOf } from './taxAccount';

/** The tax authority refuses a sale with a tax type that the store isn't registered for at that moment. */
const answerFor = (store: Store, lines: readonly SaleLine[]): TaxSubmission => {
  const allowed = taxProfileOf(store)?.allowedTaxCodes ?? [];
  const refused = lines.find(({ itemTaxCode }) => !allowed.includes(itemTaxCode));
  return refused
    ? {
        status: 'failed',
        resultCode: '910',
        resultMessage: `Tax type ${refused.itemTaxCode} of ${refused.businessItemName} is not registered for this TPIN.`,
      }
    : { status: 'success', resultCode: '', resultMessage: '' };
};

/** Passes a sale on to the tax authority, unless smart invoices are off. */
export const submitSale = (
  store: Store,
  soldAt: string,
  lines: readonly SaleLine[],
): TaxSubmission | null => {
  const activeSince = store.storeZraStatus === 'approved' && store.taxAccount?.activeSince;
  return activeSince && soldAt >= activeSince ? answerFor(store, lines) : null;
};

const submittedSales = (world: World, store: Store) =>
  world.sales
    .where((sale) => sale.storeId === store.storeId)
    .flatMap((sale) => (sale.taxSubmission ? [{ sale, submission: sale.taxSubmission }] : []));

export const retryPending = (world: World, store: Store): void => {
  for (const { sale, submission } of submittedSales(world, store)) {
    if (submission.status === 'pending') sale.taxSubmission = answerFor(store, sale.saleItems);
  }
};

/** Every sale that was passed on to the tax authority, the newest first. */
export const submissionsOf = (world: World, store: Store) =>
  submittedSales(world, store)
    .sort((a, b) => b.sale.saleId - a.sale.saleId)
    .map(({ sale, submission }) => ({
      zraSyncLogId: sale.saleId,
      entityType: 'Sale',
      entityId: sale.saleId,
      zraOperation: 'Report sale',
      createdAt: sale.saleCreatedAt,
      ...submission,
    }));

const notFiscalised = (message: string) => ({ label: 'Tax Invoice', fiscalised: false, message });

/** What the tax authority sent back for a sale, or why it sent nothing. */
export const taxInvoiceOf = (world: World, store: Store, sale: Sale) => {
  const { taxAccount } = store;
  if (!taxAccount?.activeSince)
    return notFiscalised('This store is not registered for smart invoicing.');
  if (!sale.taxSubmission) {
    const isEarlier = sale.saleCreatedAt < taxAccount.activeSince;
    return notFiscalised(
      `This sale was made ${isEarlier ? 'before smart invoicing was active' : 'while smart invoicing was off'}.`,
    );
  }
  const { status, resultMessage } = sale.taxSubmission;
  if (status === 'pending')
    return notFiscalised('ZRA has not answered for this sale yet. It is sent again automatically.');
  if (status === 'failed') return notFiscalised(`ZRA refused this sale. ${resultMessage}`);
  const number = String(sale.saleId).padStart(6, '0');
  return {
    label: 'Tax Invoice',
    fiscalised: true,
    message: '',
    receiptComplete: true,
    warning: '',
    supplier: { tpin: taxAccount.tpin, bhfId: taxAccount.bhfId },
    invoice: { rcptNo: number, cisInvoiceNo: `PRACTICE-${number}` },
    customer: { name: world.customers.get(sale.customerId ?? 0)?.customerName ?? '' },
    sdc: {
      sdcId: 'SDC0000001',
      mrcNo: 'PRACTICE01',
      vsdcDate: sale.saleCreatedAt,
      internalData: `INT${number}`,
      signature: `SIG${number}`,
    },
    qrData: `Practice receipt ${number}`,
  };
};

/** For the answer to a new sale: only registered stores get a tax invoice. */
export const receiptOf = (world: World, store: Store, sale: Sale) =>
  store.storeZraStatus === 'approved' ? taxInvoiceOf(world, store, sale) : null;
