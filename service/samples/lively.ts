/*
 * Builds a small world that touches many parts of the program. People and stores come first, then
 * fill gives each store its items, customers, sales and paperwork, and the last steps add what
 * builds on those: shifts, storage, chats and tax. One generator is handed from store to store, so
 * a changed draw in an earlier one also changes the later ones. Steps that read items or sales
 * must stay behind the calls of fill.
 */
import { ownName } from '../access';
import { daysAgo, timeText } from '../clock';
import type { Item, Store, User, World } from '../records';
import { addStore } from '../stores/stores';
import { createEmptyWorld } from '../world';
import {
  addCustomers,
  addItem,
  addSales,
  addSalesReturns,
  addShifts,
  STORE_TYPES,
  stockUpTo,
} from './building';
import { addBuying } from './buying';
import { addChats, addExpenses } from './office';
import { addPayments } from './payments';
import { addPeople, employ, invite } from './people';
import { GROCERIES, HARDWARE, MEDICINES, type Product } from './products';
import { createRandom, type Random } from './random';
import { addStorage } from './storage';
import { addIntegrationLink, addTaxAccount } from './taxes';

const DAYS = 28;

/**
 * Takes one store from empty to its closing stock and returns its items in the order of the
 * products. The first seller, here the owner, also stands for the buying and the received
 * payments.
 */
const fill = (
  world: World,
  random: Random,
  store: Store,
  products: readonly Product[],
  names: readonly string[],
  sellers: User[],
): Item[] => {
  // 35 days back, a week more than the days of sales, so the items are older than what is sold of
  // them.
  const start = timeText(daysAgo(DAYS + 7));
  const items = products.map((product) => addItem(world, store, product, start));
  const customers = addCustomers(world, store, names);
  // Between 3 and 8 sales a day.
  addSales(world, random, { store, items, customers, sellers, days: DAYS, salesPerDay: [3, 8] });
  // Numbers of its own: one more return changes nothing else of the sample.
  addSalesReturns(world, createRandom(store.storeId), store, sellers);
  if (sellers[0]) addBuying(world, store, items, sellers[0]);
  if (sellers[0]) addPayments(world, customers, sellers[0]);
  addExpenses(world, store);
  // Comes after sales, returns and buying, so the shelves end at the levels of the product list
  // whatever was sold. Item and product are paired by position, which holds because map keeps the
  // order.
  items.forEach((item, at) => {
    stockUpTo(world, item, products[at]?.stock ?? 0, start);
  });
  return items;
};

/** One owner, three stores that sell under different rules, two assistants with different rights. */
export const createLivelyWorld = (): World => {
  const world = createEmptyWorld();
  const random = createRandom(7);
  const { owner, cashier, stockKeeper, newcomer } = addPeople(world);
  world.storeTypes = STORE_TYPES;
  // Taken by position: another order in STORE_TYPES would give the stores other types.
  const [grocery, hardware, pharmacy] = STORE_TYPES;

  const market = addStore(world, owner, {
    storeName: 'Chilenje Mini Mart',
    storeDescription: 'Groceries for the neighbourhood',
    storeAddress: '14 Chilenje Road, Lusaka',
    storeType: grocery,
    storeSkuPrefix: 'CMM',
  });
  const tools = addStore(world, owner, {
    storeName: 'Kamwala Hardware',
    storeDescription: 'Tools and building supplies',
    storeAddress: '3 Independence Avenue, Lusaka',
    storeType: hardware,
    storeSkuPrefix: 'KHW',
    storeTpin: '1001234567',
    storeZraStatus: 'approved',
    storeAllowNegativeStock: 0,
  });
  // The strictest of the three: selling takes an open shift and an assistant code, and stock may
  // not go below zero.
  const chemist = addStore(world, owner, {
    storeName: 'Matero Pharmacy',
    storeDescription: 'Medicines and personal care',
    storeAddress: '27 Commonwealth Road, Lusaka',
    storeType: pharmacy,
    storeSkuPrefix: 'MPH',
    storeAllowNegativeStock: 0,
    storeRequireShiftToSell: 1,
    storeShiftAutoCloseAt: '23:00',
    storeRequireAssistantCode: 1,
  });

  // The cashier works in all three stores, the stock keeper in the first one only.
  employ(world, market, cashier, 'cashier');
  employ(world, tools, cashier, 'cashier');
  employ(world, chemist, cashier, 'cashier');
  employ(world, market, stockKeeper, 'stockKeeper');
  // Only invited, so this person starts without a place in any store.
  invite(world, market, newcomer, 'cashier');

  const sellers = [owner, cashier];
  // Kept, as the hardware items are, because the storage step looks up goods in both lists. The
  // pharmacy's items are not needed again.
  const groceries = fill(
    world,
    random,
    market,
    GROCERIES,
    ['Agnes Tembo', 'Bwalya Chanda', 'Chipo Daka', 'Kabwe Primary School'],
    sellers,
  );
  const hardwareItems = fill(
    world,
    random,
    tools,
    HARDWARE,
    ['Lungu Builders', 'Peter Sakala'],
    sellers,
  );
  fill(world, random, chemist, MEDICINES, ['Matero Clinic', 'Thandiwe Moyo'], sellers);
  // These draw from the shared generator after all three stores are filled, so changing the shifts
  // leaves the sales as they are.
  addShifts(world, random, chemist, cashier);
  addShifts(world, random, market, cashier);
  addStorage(world, {
    owner: ownName(owner),
    market: { store: market, items: groceries },
    tools: { store: tools, items: hardwareItems },
  });
  addChats(world, market, owner);
  // Reads the store's sales to report them, so it would find none before the store is filled.
  addTaxAccount(world, tools);
  addIntegrationLink(world, tools);
  return world;
};
