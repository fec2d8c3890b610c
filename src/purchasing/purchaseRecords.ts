import type { Purchase, PurchaseItem } from '../state/records';

/** Names what is chosen for the purchase in the making, beside its lines. */
export const PURCHASE_DRAFT = 'purchase';

export const createNewPurchase = (): Purchase => ({
  storeId: 0,
  purchaseId: 0,
  supplierId: 0,
  supplierName: '',
  deliveryStatus: '',
  overallDiscount: 0,
  amountPaid: 0,
  paymentMethod: '',
  purchaseMadeBy: '',
  grandTotal: 0,
  purchaseItems: [],
  purchaseCreatedAt: '',
  purchaseUpdatedAt: '',
  purchaseDeletedAt: '',
});

export const createNewPurchaseItem = (): PurchaseItem => ({
  purchaseItemId: 0,
  purchaseId: 0,
  businessItemId: 0,
  businessItemName: '',
  businessItemMeasurementUnit: '',
  itemQuantity: 0,
  itemPrice: 0,
  itemDiscount: 0,
  itemTotal: 0,
  itemCreatedAt: '',
  itemUpdatedAt: '',
  itemDeletedAt: null,
});
