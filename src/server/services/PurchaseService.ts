/*
 * Makes and reads a store's purchases, and records goods received against one. Making a purchase
 * goes out under `plainWithStatus`, whereas receiving goods uses `settledWithin` with the 45
 * seconds of a sale.
 */
import type { RecordId } from '../../state/ids';
import type { Purchase, PurchaseReceipt } from '../../state/records';
import { SALE_SEND_TIMEOUT_MS } from '../requestApi';
import { call, plain, plainWithStatus, settledWithin } from './call';
import type { GoodsReceiptRequest } from './payloads';

const purchases = (storeId: RecordId) => `/store/${storeId}/purchases`;

export const PurchaseService = {
  // The two price fields are typed as unknown, so their shape must be checked before anything is
  // read from them.
  makePurchase: (storeId: RecordId, purchase: object) =>
    call<{ purchase?: Purchase; costPricesUpdated?: unknown; sellingPricesUpdated?: unknown }>(
      plainWithStatus,
      'POST',
      `${purchases(storeId)}/make`,
      purchase,
    ),
  getPurchases: (storeId: RecordId) =>
    call<{ purchases: Purchase[] }>(plain, 'GET', purchases(storeId)),
  /** The service answers the purchase under the name `sale`. */
  getPurchase: (storeId: RecordId, purchaseId: RecordId) =>
    call<{ sale: Purchase }>(plain, 'GET', `${purchases(storeId)}/${purchaseId}`),
  // Needs the id of an existing purchase for its path. Purchase and receipt are both optional in
  // the answer.
  receiveGoods: (storeId: RecordId, purchaseId: RecordId, receipt: GoodsReceiptRequest) =>
    call<{ purchase?: Purchase; receipt?: PurchaseReceipt }>(
      settledWithin(SALE_SEND_TIMEOUT_MS),
      'POST',
      `${purchases(storeId)}/${purchaseId}/receive`,
      receipt,
    ),
};
