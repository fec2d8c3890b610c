import { readNumber } from '../state/readNumber';
import type { Amount, PurchaseItem } from '../state/records';
import { groupThousands } from '../ui';

const NO_PRICE = '—';

/** "1,234.50"; a dash without a price. */
export const priceText = (price: number | null | undefined): string =>
  price == null || !Number.isFinite(price) ? NO_PRICE : groupThousands(price.toFixed(2));

/** As `priceText`. A cost of 0 is one that nobody has filled in. */
export const costText = (cost: Amount | null | undefined): string =>
  priceText(readNumber(cost) || null);

/** What a saved purchase line did to its item's cost price, if anything. */
export const costPriceUpdateText = (
  line: Pick<PurchaseItem, 'itemCostPriceBefore' | 'itemCostPriceAfter'>,
): string | null =>
  String(line.itemCostPriceAfter ?? '').trim() === ''
    ? null
    : `Cost price updated: ${costText(line.itemCostPriceBefore)} → ${costText(line.itemCostPriceAfter)}`;

const updatedSuffix = (one: string, many: string) => (count: number) =>
  count > 0 ? ` · ${count} ${count === 1 ? one : many} updated` : '';

export const costPricesUpdatedSuffix = updatedSuffix('cost price', 'cost prices');
export const sellingPricesUpdatedSuffix = updatedSuffix('selling price', 'selling prices');
