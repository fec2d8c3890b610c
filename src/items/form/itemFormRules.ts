import type { Amount, BusinessItem } from '../../state/records';
import type { FieldCheck } from '../../ui';
import { pricePointProblem, readTyped, withoutThousands } from '../../ui/text/typedNumbers';

const isBlank = (value: unknown) => String(value ?? '').trim() === '';

const NUMBERS = [
  'businessItemSellingPrice',
  'businessItemCostPrice',
  'businessItemStockLevelWarningQty',
  'stockLevel',
] as const;

/** People write "3,500", as the app does; the service takes it as "3500" alone. */
export function withPlainNumbers<Item extends Partial<BusinessItem>>(item: Item): Item {
  const plain = { ...item };
  for (const name of NUMBERS) {
    const typed = plain[name];
    if (typeof typed === 'string') plain[name] = withoutThousands(typed);
  }
  return plain;
}

/** As the service sent it, "24.125" is no typing and stays: as a number, it passes. */
const asStored = <Price extends Amount | null | undefined>(price: Price) =>
  pricePointProblem(price) ? Number(price) : price;

export const withStoredPrices = (item: BusinessItem): BusinessItem => ({
  ...item,
  businessItemSellingPrice: asStored(item.businessItemSellingPrice),
  businessItemCostPrice: asStored(item.businessItemCostPrice),
});

export function sellingPriceProblem({
  businessItemSellingPrice: price,
}: Pick<BusinessItem, 'businessItemSellingPrice'>): string | null {
  if (isBlank(price)) return 'Selling price is required';
  const isNumber = readTyped.withExponent(withoutThousands(String(price))) !== null;
  return pricePointProblem(price) ?? (isNumber ? null : 'Selling price must be a number');
}

const basicChecks = (itemWord: string): FieldCheck<BusinessItem>[] => [
  {
    field: 'businessItemName',
    problem: (item) => isBlank(item.businessItemName) && `${itemWord} name is required`,
  },
  {
    field: 'businessItemSellingPrice',
    problem: sellingPriceProblem,
  },
  {
    field: 'businessItemCostPrice',
    problem: (item) => pricePointProblem(item.businessItemCostPrice),
  },
  {
    field: 'businessItemMeasurementUnit',
    problem: (item) => isBlank(item.businessItemMeasurementUnit) && 'Measurement unit is required',
  },
];

/** All else is left to the service. `itemWord` is the store's own word for an item. */
export const itemChecks = (itemWord: string): FieldCheck<BusinessItem>[] => [
  ...basicChecks(itemWord),
  {
    field: 'businessItemApplicableTax',
    problem: (item) => !item.businessItemApplicableTax && 'Applicable tax is required',
  },
];

/** For the form in a few fields. Only owners see and set what an item costs. */
export const quickItemChecks = (itemWord: string, isOwner: boolean): FieldCheck<BusinessItem>[] => [
  ...basicChecks(itemWord),
  {
    field: 'businessItemCostPrice',
    problem: (item) => isOwner && item.businessItemCostPrice === '' && 'Cost price is required',
  },
  {
    field: 'businessItemStockLevelWarningQty',
    problem: (item) =>
      item.businessItemStockLevelWarningQty === '' && 'Reorder quantity is required',
  },
  {
    field: 'stockLevel',
    problem: (item) => item.stockLevel === '' && 'Stock level is required',
  },
];
