/*
 * Records a sales return of a store and lists those it has; the new return may be missing from the
 * answer to the first.
 */
import type { RecordId } from '../../state/ids';
import type { SalesReturn } from '../../state/records';
import { call, plain, plainWithStatus } from './call';

export const SalesReturnService = {
  makeSalesReturn: (storeId: RecordId, salesReturn: object) =>
    call<{ salesReturn?: SalesReturn }>(
      plainWithStatus,
      'POST',
      `/store/${storeId}/sales-returns/make`,
      salesReturn,
    ),
  getSalesReturns: (storeId: RecordId) =>
    call<{ salesReturns: SalesReturn[] }>(plain, 'GET', `/store/${storeId}/sales-returns`),
};
