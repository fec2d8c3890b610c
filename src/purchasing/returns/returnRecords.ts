import type { RecordId } from '../../state/ids';
import type { PurchasesReturn, PurchasesReturnItem } from '../../state/records';

/** Names a return of goods of one purchase while it is on its way. */
export const returnThing = (storeId?: RecordId, purchaseId?: RecordId): string =>
  `purchase-return:${storeId}:${purchaseId}`;

export function createNewPurchasesReturn(): PurchasesReturn {
  const now = new Date().toISOString();
  return {
    purchasesReturnId: 0,
    storeId: 0,
    purchaseId: 0,
    supplierId: 0,
    supplierName: '',
    returnMadeBy: 0,
    returnMadeByPerson: '',
    returnReason: '',
    purchasesReturnItems: [],
    returnCreatedAt: now,
    returnUpdatedAt: now,
    returnDeletedAt: null,
  };
}

export function createNewPurchasesReturnItem(): PurchasesReturnItem {
  const now = new Date().toISOString();
  return {
    purchasesReturnItemId: 0,
    purchasesReturnId: 0,
    businessItemId: 0,
    itemQuantity: 0,
    itemPrice: 0,
    itemDiscount: 0,
    itemTotal: 0,
    businessItemName: '',
    businessItemMeasurementUnit: '',
    itemCreatedAt: now,
    itemUpdatedAt: now,
    itemDeletedAt: null,
  };
}
