import { sum } from '../money';
import type { Sale, SaleLine, Store, World } from '../records';
import { salesOf } from './saleRecords';

export const amount = (sales: Sale[]): number => sum(sales, (sale) => sale.total);

/** Only what is reported to the tax authority is taxed. */
export const taxOf = (sale: Sale, line: SaleLine): number =>
  sale.taxSubmission ? line.itemTaxAmount : 0;

export const taxIn = (sales: Sale[]): number =>
  sum(sales, (sale) => sum(sale.saleItems, (line) => taxOf(sale, line)));

export const sold = (sales: Sale[]): number =>
  sum(sales, (sale) => sum(sale.saleItems, (line) => line.itemQuantity));

/** Goods that came back are sales the other way round, on the day of their return. */
const returnsAsSales = (world: World, store: Store): Sale[] =>
  world.salesReturns
    .where((row) => row.storeId === store.storeId)
    .flatMap(({ saleId, returnCreatedAt, salesReturnItems }) => {
      const sale = world.sales.get(saleId);
      if (!sale) return [];
      const saleItems = salesReturnItems.flatMap((line) => {
        const soldLine = sale.saleItems.find((row) => row.saleItemId === line.saleItemId);
        if (!soldLine) return [];
        const itemQuantity = -line.itemQuantity;
        const itemTaxAmount = -line.itemTaxAmount;
        return [{ ...soldLine, itemQuantity, itemTaxAmount, itemTotal: -line.itemTotal }];
      });
      const total = sum(saleItems, (line) => line.itemTotal);
      return [{ ...sale, saleCreatedAt: returnCreatedAt, saleItems, total }];
    });

/** What profit is worked out from. */
export const salesAndReturns = (world: World, store: Store): Sale[] => [
  ...salesOf(world, store),
  ...returnsAsSales(world, store),
];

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
