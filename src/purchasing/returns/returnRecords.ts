import type { PurchasesReturn, PurchasesReturnItem } from '../../state/records';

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

/** An id for a new line: the time, or the next number when lines are added faster than it passes. */
export const newLineId = (ids: readonly unknown[], now: number = Date.now()): number =>
  ids.reduce<number>(
    (next, id) => (typeof id === 'number' && Number.isFinite(id) && id >= next ? id + 1 : next),
    now,
  );
