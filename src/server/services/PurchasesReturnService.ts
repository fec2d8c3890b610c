/*
 * Records a return of goods under `plainWithStatus` and reads the store's list of them under
 * `plain`.
 */
import type { RecordId } from '../../state/ids';
import type { PurchasesReturn } from '../../state/records';
import { call, plain, plainWithStatus } from './call';

/** Returns of goods to suppliers, with or without a purchase. */
export const PurchasesReturnService = {
  // The stored return is optional in the answer, while the list in `getPurchasesReturns` is typed
  // as present.
  makePurchasesReturn: (storeId: RecordId, purchasesReturn: object) =>
    call<{ purchasesReturn?: PurchasesReturn }>(
      plainWithStatus,
      'POST',
      `/store/${storeId}/purchases-returns/make`,
      purchasesReturn,
    ),
  getPurchasesReturns: (storeId: RecordId) =>
    call<{ purchasesReturns: PurchasesReturn[] }>(
      plain,
      'GET',
      `/store/${storeId}/purchases-returns`,
    ),
};
