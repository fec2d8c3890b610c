import type { RecordId } from '../../state/ids';
import type { Sale, SaleRequestBody } from '../../state/records';
import { call, plain, plainWithStatus } from './call';

export const SaleService = {
  makeSale: (storeId: RecordId, sale: SaleRequestBody) =>
    call<{ sale: Sale }>(plainWithStatus, 'POST', `/store/${storeId}/sales/make`, sale),
  getSales: (storeId: RecordId) => call<{ sales: Sale[] }>(plain, 'GET', `/store/${storeId}/sales`),
  /** The address of the PDF that the service makes. */
  getReceipt: (storeId: RecordId, saleId: number) =>
    call<{ receiptUrl: string }>(plain, 'GET', `/store/${storeId}/sales/${saleId}/receipt`),
};
