import type { RecordId } from '../../state/ids';
import type { Sale, SaleRequestBody } from '../../state/records';
import { call, plain, plainWithStatus } from './call';
import { query } from './queries';

export const SaleService = {
  makeSale: (storeId: RecordId, sale: SaleRequestBody) =>
    call<{ sale: Sale }>(plainWithStatus, 'POST', `/store/${storeId}/sales/make`, sale),
  getSales: (storeId: RecordId) => call<{ sales: Sale[] }>(plain, 'GET', `/store/${storeId}/sales`),
  /** All sales of whatever has that name. */
  findSales: (storeId: RecordId, search: string) =>
    call<{ sales: Sale[] }>(plain, 'GET', `/store/${storeId}/sales${query({ search })}`),
  /** The address of the PDF that the service makes. */
  getReceipt: (storeId: RecordId, saleId: number) =>
    call<{ receiptUrl: string }>(plain, 'GET', `/store/${storeId}/sales/${saleId}/receipt`),
};
