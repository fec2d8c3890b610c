import { countsStock } from '../items/stock';
import { sum } from '../money';
import type { Item, Sale, World } from '../records';

export const amount = (sales: Sale[]): number => sum(sales, (sale) => sale.total);

export const taxIn = (sales: Sale[]): number =>
  sum(sales, (sale) => sum(sale.saleItems, (line) => line.itemTaxAmount));

export const sold = (sales: Sale[]): number =>
  sum(sales, (sale) => sum(sale.saleItems, (line) => line.itemQuantity));

/** What the sold goods had cost the store. */
export const costOf = (world: World, sales: Sale[]): number =>
  sum(sales, (sale) =>
    sum(
      sale.saleItems,
      (line) =>
        line.itemQuantity *
        Number(world.items.get(line.businessItemId)?.businessItemCostPrice ?? 0),
    ),
  );

export const profit = (world: World, sales: Sale[]): number =>
  sum([amount(sales), -taxIn(sales), -costOf(world, sales)], (part) => part);

export const runsLow = (item: Item, stock = Number(item.stockLevel)): boolean => {
  const warning = Number(item.businessItemStockLevelWarningQty);
  return countsStock(item) && warning > 0 && stock <= warning;
};
