/*
 * Builds a world for trying things out at scale. It multiplies the short product lists into
 * thousands of items, adds customers and a steady number of sales, and then sets the stock. One
 * seeded generator feeds the sales and then the stock levels, so the order of those steps is part
 * of the result. Dates count back from today, so they move along with the day of the run.
 */
import { daysAgo, timeText } from '../clock';
import type { World } from '../records';
import { addStore } from '../stores/stores';
import { createEmptyWorld } from '../world';
import { addCustomers, addItem, addSales, STORE_TYPES, stockUpTo } from './building';
import { addPeople, employ } from './people';
import { GROCERIES, HARDWARE, MEDICINES } from './products';
import { createRandom } from './random';

const ITEMS = 20_000;
const DAYS = 200;
/**
 * Given as both ends of the range below, so there is no spread: 200 days × 50 = 10,000 sales.
 */
const SALES_A_DAY = 50;

/** One wholesale store with 20,000 items and 10,000 sales, the same in every run. */
export const createLargeWorld = (): World => {
  const world = createEmptyWorld();
  const random = createRandom(11);
  const { owner, cashier } = addPeople(world);
  world.storeTypes = STORE_TYPES;
  const store = addStore(world, owner, {
    storeName: 'Kafue Wholesale',
    storeDescription: 'Everything by the box',
    storeAddress: '1 Kafue Road, Lusaka',
    storeType: STORE_TYPES[0],
    storeSkuPrefix: 'KWS',
  });
  employ(world, store, cashier, 'cashier');
  // Where stock can be sent to.
  addStore(world, owner, { storeName: 'Kafue Corner Shop', storeType: STORE_TYPES[0] });

  const start = timeText(daysAgo(DAYS + 1));
  // Services go, because each item made from this list gets a stock level at the end.
  const products = [...GROCERIES, ...HARDWARE.filter(({ service }) => !service), ...MEDICINES];
  const items = Array.from({ length: ITEMS }, (_, at) => {
    const product = products[at % products.length] ?? products[0];
    const line = Math.floor(at / products.length) + 1;
    if (!product) throw new Error('There are no products to multiply');
    return addItem(world, store, { ...product, name: `${product.name}, line ${line}` }, start);
  });
  const customers = addCustomers(
    world,
    store,
    Array.from({ length: 400 }, (_, at) => `Customer ${String(at + 1).padStart(3, '0')}`),
  );
  // Up to yesterday: the number of sales must not depend on the hour.
  addSales(world, random, {
    store,
    items,
    customers,
    sellers: [owner, cashier],
    days: DAYS,
    lastDay: 1,
    salesPerDay: [SALES_A_DAY, SALES_A_DAY],
  });
  // Both ends count, so an item can end up with none. The draws follow those of the sales; any
  // extra draw before this line shifts the levels.
  for (const item of items) stockUpTo(world, item, random.between(0, 400), start);
  return world;
};
