import type { Purchase, PurchaseItem } from '../state/records';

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
