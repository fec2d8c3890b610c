import type { Sale, Store, World } from '../records';
import { taxProfileOf } from './taxAccount';

interface Submission {
  status: 'success' | 'failed' | 'pending';
  resultCode: string;
  resultMessage: string;
}

/** The tax authority refuses a sale with a tax type that the store isn't registered for. */
const submissionOf = (store: Store, sale: Sale): Submission => {
  if (store.taxAccount?.pendingSales.has(sale.saleId))
    return { status: 'pending', resultCode: '', resultMessage: '' };
  const allowed = taxProfileOf(store)?.allowedTaxCodes ?? [];
  const refused = sale.saleItems.find(({ itemTaxCode }) => !allowed.includes(itemTaxCode));
  return refused
    ? {
        status: 'failed',
        resultCode: '910',
        resultMessage: `Tax type ${refused.itemTaxCode} of ${refused.businessItemName} is not registered for this TPIN.`,
      }
    : { status: 'success', resultCode: '', resultMessage: '' };
};

const isReported = ({ taxAccount }: Store, sale: Sale): boolean =>
  Boolean(taxAccount?.activeSince && sale.saleCreatedAt >= taxAccount.activeSince);

/** Every sale that was passed on to the tax authority, the newest first. */
export const submissionsOf = (world: World, store: Store) =>
  world.sales
    .where((sale) => sale.storeId === store.storeId && isReported(store, sale))
    .sort((a, b) => b.saleId - a.saleId)
    .map((sale) => ({
      zraSyncLogId: sale.saleId,
      entityType: 'Sale',
      entityId: sale.saleId,
      zraOperation: 'Report sale',
      createdAt: sale.saleCreatedAt,
      ...submissionOf(store, sale),
    }));

const notFiscalised = (message: string) => ({ label: 'Tax Invoice', fiscalised: false, message });

/** What the tax authority sent back for a sale, or why it sent nothing. */
export const taxInvoiceOf = (world: World, store: Store, sale: Sale) => {
  const { taxAccount } = store;
  if (!taxAccount?.activeSince)
    return notFiscalised('This store is not registered for smart invoicing.');
  if (!isReported(store, sale))
    return notFiscalised('This sale was made before smart invoicing was active.');
  const { status, resultMessage } = submissionOf(store, sale);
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
