import type { RecordId } from '../../state/ids';
import type { SalesReturn } from '../../state/records';
import { call, plain } from './call';

export const SalesReturnService = {
  makeSalesReturn: (storeId: RecordId, salesReturn: object) =>
    call<{ salesReturn: SalesReturn }>(
      plain,
      'POST',
      `/store/${storeId}/sales-returns/make`,
      salesReturn,
    ),
  getSalesReturns: (storeId: RecordId) =>
    call<{ salesReturns: SalesReturn[] }>(plain, 'GET', `/store/${storeId}/sales-returns`),
};
