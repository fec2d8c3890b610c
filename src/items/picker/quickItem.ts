import type { TaxProfile } from '../../state/records';
import { createNewBusinessItem, itemBodyForSave } from '../businessItem';
import { getDefaultTaxCode } from '../taxTypes';
import { readTypedNumber } from '../typedNumber';

/** What the quick form holds: everything as typed. */
export interface QuickItem {
  name: string;
  sellingPrice: string;
  costPrice: string;
  unit: string;
  classCode: string;
  barcode: string;
  reorderQuantity: string;
  stockLevel: string;
}

export const blankQuickItem: QuickItem = {
  name: '',
  sellingPrice: '',
  costPrice: '',
  unit: '',
  classCode: '',
  barcode: '',
  reorderQuantity: '',
  stockLevel: '',
};

export type CheckedField = Exclude<keyof QuickItem, 'classCode' | 'barcode'>;

/** The fields that keep the form from being sent. */
export function wrongFields(item: QuickItem, isOwner: boolean): ReadonlySet<CheckedField> {
  const wrong: Record<CheckedField, boolean> = {
    name: item.name.trim() === '',
    sellingPrice: readTypedNumber(item.sellingPrice) === null,
    costPrice: isOwner && item.costPrice === '',
    unit: item.unit === '',
    reorderQuantity: item.reorderQuantity === '',
    stockLevel: item.stockLevel === '',
  };
  return new Set((Object.keys(wrong) as CheckedField[]).filter((field) => wrong[field]));
}

interface ItemOwner {
  storeId: number | string;
  isOwner: boolean;
  taxProfile: TaxProfile | null;
}

/** The new item as it is sent. Prices and quantities go as typed; the service reads them. */
export const quickItemBody = (item: QuickItem, { storeId, isOwner, taxProfile }: ItemOwner) =>
  itemBodyForSave(
    {
      ...createNewBusinessItem(),
      storeId,
      businessItemName: item.name,
      businessItemSellingPrice: item.sellingPrice,
      businessItemCostPrice: item.costPrice,
      businessItemMeasurementUnit: item.unit,
      businessItemBarcode: item.barcode,
      businessItemStockLevelWarningQty: item.reorderQuantity,
      businessItemClassCode: item.classCode,
      businessItemApplicableTax: getDefaultTaxCode(taxProfile),
      stockLevel: item.stockLevel,
    },
    isOwner,
  );
