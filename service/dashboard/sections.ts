import { itemsOf } from '../items/items';
import { toCents } from '../money';
import type { Item, Sale, Store, World } from '../records';
import { taxOf } from '../sales/saleFigures';

/** The shelves of the sample shops, by what the class codes of their items begin with. */
const SECTIONS: readonly (readonly [id: number, name: string, codes: readonly string[]])[] = [
  [1, 'Dry Goods', ['5022', '5016', '5015', '5012']],
  [2, 'Bakery', ['5018']],
  [3, 'Dairy & Eggs', ['5013']],
  [4, 'Fruit & Vegetables', ['503', '504']],
  [5, 'Drinks', ['5020']],
];

const BAKED = '501819';
const BATCH = 24;

const sectionOf = (item: Item | undefined) =>
  SECTIONS.find(([, , codes]) =>
    codes.some((code) => item?.businessItemClassCode.startsWith(code)),
  );

/** Net sales and profit by section, in the order of the sections; null stands for no section. */
export const sectionSales = (world: World, sales: Sale[]) => {
  const totals = new Map<number | null, { netSales: number; profit: number }>();
  const lines = sales.flatMap((sale) =>
    sale.saleItems.map((line) => ({ ...line, tax: taxOf(sale, line) })),
  );
  for (const { businessItemId, itemTotal, tax, itemQuantity } of lines) {
    const item = world.items.get(businessItemId);
    const id = sectionOf(item)?.[0] ?? null;
    const total = totals.get(id) ?? { netSales: 0, profit: 0 };
    const net = itemTotal - tax;
    total.netSales += net;
    total.profit += net - itemQuantity * Number(item?.businessItemCostPrice ?? 0);
    totals.set(id, total);
  }
  return [...SECTIONS.map(([id, name]) => [id, name] as const), [null, ''] as const].flatMap(
    ([storeSectionId, storeSectionName]) => {
      const total = totals.get(storeSectionId);
      return total
        ? {
            storeSectionId,
            storeSectionName,
            deleted: 0,
            netSales: toCents(total.netSales),
            profit: toCents(total.profit),
          }
        : [];
    },
  );
};

/** The sample shop that sells bread bakes a batch of each kind every morning. */
export const bakedToday = (world: World, store: Store) =>
  itemsOf(world, store)
    .filter((item) => item.businessItemClassCode.startsWith(BAKED))
    .map(({ businessItemId, businessItemName, businessItemMeasurementUnit }) => ({
      businessItemId,
      businessItemName,
      unit: businessItemMeasurementUnit,
      quantity: BATCH,
    }));
