import type { RecordId } from '../../state/ids';
import type { PurchasesReturn } from '../../state/records';
import { call, plain, plainWithStatus } from './call';

/** Returns of goods to suppliers, with or without a purchase. */
export const PurchasesReturnService = {
  /** An error page says nothing of success. Read as it is, it would pass for a return that was made. */
  async makePurchasesReturn(storeId: RecordId, purchasesReturn: object) {
    const answer = await call<{ purchasesReturn?: PurchasesReturn }>(
      plainWithStatus,
      'POST',
      `/store/${storeId}/purchases-returns/make`,
      purchasesReturn,
    );
    const { httpStatus = 0 } = answer;
    const failed = answer.success === undefined && (httpStatus < 200 || httpStatus > 299);
    return failed ? { ...answer, success: false } : answer;
  },
  getPurchasesReturns: (storeId: RecordId) =>
    call<{ purchasesReturns: PurchasesReturn[] }>(
      plain,
      'GET',
      `/store/${storeId}/purchases-returns`,
    ),
};
