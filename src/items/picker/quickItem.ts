import type { TaxProfile } from '../../state/records';
import type { FieldCheck } from '../../ui';
import { readTyped } from '../../ui/text/typedNumbers';
import { createNewBusinessItem, itemBodyForSave } from '../businessItem';
import { getDefaultTaxCode } from '../taxTypes';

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

/** What keeps the form from being sent. Only owners see and set what an item costs. */
export const quickItemChecks = (
  itemWord: string,
  isOwner: boolean,
): readonly FieldCheck<QuickItem>[] => [
  { field: 'name', problem: ({ name }) => name.trim() === '' && `${itemWord} name is required` },
  {
    field: 'sellingPrice',
    problem: ({ sellingPrice }) =>
      (sellingPrice.trim() === '' && 'Selling price is required') ||
      (readTyped.withExponent(sellingPrice) === null && 'Selling price must be a number'),
  },
  {
    field: 'costPrice',
    problem: ({ costPrice }) => isOwner && costPrice === '' && 'Cost price is required',
  },
  { field: 'unit', problem: ({ unit }) => unit === '' && 'Measurement unit is required' },
  {
    field: 'reorderQuantity',
    problem: ({ reorderQuantity }) => reorderQuantity === '' && 'Reorder quantity is required',
  },
  {
    field: 'stockLevel',
    problem: ({ stockLevel }) => stockLevel === '' && 'Stock level is required',
  },
];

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
