/*
 * Fills a store with sample items, customers, sales, returns and shifts. Sales and returns are
 * written by the same recordSale and recordSalesReturn that the routes use, so totals, debts and
 * stock follow the same rules. The steps build on each other: addSales needs items and the store's
 * default customer, while addSalesReturns and addShifts work on sales already stored. stockUpTo
 * belongs after whatever moves stock, because it books the gap between the wanted level and the
 * level it finds. The random draws are taken in a fixed order, so moving one changes the data that
 * follows.
 */
import { ownName } from '../access';
import { daysAgo, dayText, HOUR, MINUTE, momentOf, timeText } from '../clock';
import { skuFor } from '../items/items';
import { countsStock, moveStock } from '../items/stock';
import { moneyText, toCents } from '../money';
import { PROVIDERS } from '../providers';
import type { Customer, Item, Sale, Shift, Store, User, World } from '../records';
import { type CheckedSale, recordSale } from '../sales/sales';
import { recordSalesReturn } from '../sales/salesReturns';
import { beginShift, expectedCash } from '../shifts/shifts';
import type { Product } from './products';
import type { Random } from './random';

/**
 * A fraction that is already inside the price; it goes with tax code 'A', which addItem also gives
 * each item.
 */
const TAX_RATE = 0.16;

/**
 * The ids come from the place in this list, starting at 1, so a new row belongs at the end: put in
 * the middle, it would renumber those after it.
 */
export const STORE_TYPES = [
  ['Grocery', 'product', 'products'],
  ['Hardware', 'item', 'items'],
  ['Pharmacy', 'medicine', 'medicines'],
  ['Restaurant', 'dish', 'dishes'],
  ['Services', '', ''],
].map(([label = '', singular = '', plural = ''], place) => ({
  storeTypeId: place + 1,
  storeTypeLabel: label,
  storeTypeBusinessItemSingular: singular,
  storeTypeBusinessItemPlural: plural,
}));

/** An EAN-13 code: twelve digits and the one that checks them. */
const barcodeFor = (itemId: number): string => {
  // Item 42 gives 601000000042.
  const digits = `601${String(itemId).padStart(9, '0')}`;
  // Counting from the left, every second digit weighs three. For item 42 that is 6 + 1 + 4 + 2 × 3
  // = 17.
  const weighted = [...digits].reduce(
    (total, digit, at) => total + Number(digit) * (at % 2 ? 3 : 1),
    0,
  );
  // The check digit lifts the sum to the next multiple of ten: 17 needs 3. The outer remainder
  // turns 10 into 0 when the sum is already such a multiple.
  return `${digits}${(10 - (weighted % 10)) % 10}`;
};

/**
 * Stock starts at zero and is only raised by later movements. A service gets no barcode and has
 * stock tracking switched off.
 */
export const addItem = (world: World, store: Store, product: Product, addedAt: string): Item => {
  const item = world.items.add((businessItemId) => ({
    storeId: store.storeId,
    businessItemId,
    businessItemName: product.name,
    businessItemSellingPrice: moneyText(product.price),
    businessItemCostPrice: moneyText(product.cost),
    businessItemMeasurementUnit: product.unit,
    businessItemSku: skuFor(store, businessItemId),
    businessItemBarcode: product.service ? '' : barcodeFor(businessItemId),
    businessItemStockLevelWarningQty: String(product.reorder),
    businessItemClassCode: product.classCode,
    businessItemType: product.service ? 3 : 2,
    businessItemApplicableTax: 'A',
    businessItemStockTrackingEnabled: product.service ? 0 : 1,
    businessItemAccountingSyncEnabled: 1,
    businessItemStatus: 'active',
    businessItemZraSyncStatus: store.storeZraStatus === 'approved' ? 'synced' : null,
    businessItemZraSyncedAt: store.storeZraStatus === 'approved' ? addedAt : null,
    stockLevel: '0',
    businessItemCreatedAt: addedAt,
    businessItemUpdatedAt: addedAt,
    businessItemDeletedAt: null,
  }));
  // Added after the item because it needs the item's id.
  world.pictures.add((businessItemImageId) => ({
    businessItemImageId,
    businessItemId: item.businessItemId,
    path: `/practice/pictures/${product.picture}.png`,
  }));
  return item;
};

/**
 * Which optional fields are filled depends on the place in the list, so there are customers with
 * and without them: the first has an email and an address, the second only an email, the fourth an
 * address and a `customerTpin`.
 */
export const addCustomers = (world: World, store: Store, names: readonly string[]): Customer[] =>
  names.map((customerName, place) =>
    world.customers.add((customerId) => ({
      customerId,
      storeId: store.storeId,
      customerName,
      customerPhone: `0966 ${100 + store.storeId} ${String(place + 1).padStart(3, '0')}`,
      customerEmail:
        place % 2 === 0 ? `${customerName.toLowerCase().replaceAll(' ', '.')}@mail.test` : null,
      customerTpin: place % 4 === 3 ? String(1_002_000_000 + customerId) : null,
      customerAddress: place % 3 === 0 ? `Plot ${12 + place}, ${store.storeAddress}` : null,
      customerIsDefault: false,
      customerCreatedAt: timeText(daysAgo(60)),
    })),
  );

interface History {
  store: Store;
  items: Item[];
  customers: Customer[];
  sellers: User[];
  /**
   * Counted back from `lastDay`, which is included: 3 days with a `lastDay` of 1 covers three, two
   * and one days ago.
   */
  days: number;
  /** The last day, counted back from today. */
  lastDay?: number;
  salesPerDay: readonly [fewest: number, most: number];
}

/**
 * One roll picks the way of paying, and a second draw, skipped when there are no customers,
 * decides whether the buyer is named. Only a named customer can buy on credit; a null customer
 * becomes the walk-in one in addSales.
 */
const paymentFor = (random: Random, customers: Customer[], total: number) => {
  const roll = random.next();
  const named = customers.length > 0 && random.next() < 0.4 ? random.pick(customers) : null;
  if (named && roll < 0.3) {
    // A roll under 0.12 pays half in whole units: of 45, 22 is paid and 23 owed. A total below 2
    // rounds down to nothing paid and so becomes full credit.
    const paid = roll < 0.12 ? toCents(Math.floor(total / 2)) : 0;
    return { customer: named, method: paid > 0 ? '03' : '02', paid, provider: null };
  }
  // Pays with the next multiple of ten: 43 is paid with 50, and 50 with exactly 50.
  if (roll < 0.55)
    return { customer: named, method: '01', paid: Math.ceil(total / 10) * 10, provider: null };
  if (roll < 0.9)
    return { customer: named, method: '06', paid: total, provider: random.pick(PROVIDERS) };
  return { customer: named, method: '08', paid: total, provider: null };
};

/** Fills the days up to this moment with sales, from eight in the morning to seven in the evening. */
export const addSales = (world: World, random: Random, history: History): void => {
  const { store, items, customers, sellers, days, lastDay = 0, salesPerDay } = history;
  const walkIn = world.customers.find(
    (row) => row.storeId === store.storeId && row.customerIsDefault,
  );
  // Unnamed sales need this customer, so a store without one gets no sales at all.
  if (!walkIn) return;
  const now = Date.now();
  // Oldest day first, and sorted within the day, so sales are recorded in the order they happened.
  for (let back = lastDay + days - 1; back >= lastDay; back -= 1) {
    const opening = daysAgo(back).getTime() + 8 * HOUR;
    const moments = Array.from(
      { length: random.between(...salesPerDay) },
      () => opening + random.between(0, 11 * 60) * MINUTE + random.between(0, 59) * 1000,
    ).sort((a, b) => a - b);
    for (const moment of moments) {
      // The set drops an item drawn twice, so a sale may have fewer lines than were drawn, but no
      // item on two lines.
      const chosen = new Set(
        Array.from({ length: random.between(1, 4) }, () => random.pick(items)),
      );
      const lines = [...chosen].map((item): CheckedSale['lines'][number] => ({
        item,
        quantity: random.between(1, 3),
        price: Number(item.businessItemSellingPrice),
        discount: 0,
        taxCode: 'A',
        taxRate: TAX_RATE,
      }));
      // Needed before the sale exists, to choose the amount paid. It agrees with the total in
      // recordSale because these lines have no discount.
      const total = toCents(lines.reduce((sum, line) => sum + line.price * line.quantity, 0));
      const { customer, ...payment } = paymentFor(random, customers, total);
      const seller = random.pick(sellers);
      // Drawn before this test, so that the same sales come out at any hour of the day.
      if (moment > now) continue;
      // No stock check is made here, so levels may fall below zero until stockUpTo books the
      // delivery. The shift stays null until addShifts sets it.
      recordSale(world, {
        store,
        seller,
        sellerName: ownName(seller),
        customer: customer ?? walkIn,
        lines,
        ...payment,
        soldAt: timeText(new Date(moment)),
        clientId: null,
        madeOffline: false,
        shiftId: null,
      });
    }
  }
};

/** Now and then a customer brings something back the next day. */
export const addSalesReturns = (
  world: World,
  random: Random,
  store: Store,
  sellers: User[],
): void => {
  // Sales from yesterday on are left out, so a return dated 24 hours after its sale never falls on
  // today. Comparing text works because the times begin with year, month and day.
  const yesterday = dayText(daysAgo(1));
  for (const sale of world.sales.where((row) => row.storeId === store.storeId)) {
    const [sold] = sale.saleItems;
    // Drawn for every sale before the test, so skipping a sale does not shift the draw that
    // decides the next one.
    const comesBack = random.next() < 0.07;
    if (!sold || !comesBack || sale.saleCreatedAt >= yesterday) continue;
    const maker = random.pick(sellers);
    recordSalesReturn(world, {
      store,
      sale,
      maker,
      makerName: ownName(maker),
      lines: [{ sold, quantity: random.between(1, sold.itemQuantity) }],
      reason: random.pick(['damaged', 'wrongProduct', 'refund', 'expired', 'other']),
      madeAt: timeText(new Date(momentOf(sale.saleCreatedAt).getTime() + 24 * HOUR)),
    });
  }
};

/** Gives a cashier's past days one closed shift each, now and then a little cash over or short. */
export const addShifts = (world: World, random: Random, store: Store, cashier: User): void => {
  const today = dayText(new Date());
  const days = new Map<string, Sale[]>();
  for (const sale of world.sales.where((row) => row.storeId === store.storeId)) {
    const day = sale.saleCreatedAt.slice(0, 10);
    // Today is left out because the shifts made here are closed ones.
    if (sale.saleMadeBy !== cashier.id || day === today) continue;
    days.set(day, [...(days.get(day) ?? []), sale]);
  }
  // A map keeps the order of insertion, so this is the latest day as long as the sales come in
  // time order. It is undefined when the cashier sold nothing.
  const lastDay = [...days.keys()].at(-1);
  for (const [day, sales] of days) {
    const shift = beginShift(world, {
      storeId: store.storeId,
      userId: cashier.id,
      cashierName: ownName(cashier),
      shiftOpenedAt: `${day} 07:55:00`,
      shiftOpeningCash: 200,
    });
    // The sales and the drawer movements are put on the shift before expectedCash is asked what
    // should be in the drawer.
    for (const sale of sales) sale.shiftId = shift.shiftId;
    useDrawer(shift, day, cashier);
    // Where the service closes shifts, the last one was forgotten: there is one to count.
    const wasForgotten = store.storeShiftAutoCloseAt !== null && day === lastDay;
    // A forgotten shift has no closing count and nobody who closed it. The others are counted as
    // expected in three of the five choices, else 5 short or 2 over.
    Object.assign(shift, {
      shiftStatus: 'closed',
      shiftAutoClosed: wasForgotten,
      shiftClosedAt: wasForgotten ? `${day} 23:00:00` : `${day} 19:10:00`,
      shiftClosedByName: wasForgotten ? null : ownName(cashier),
      shiftClosingCash: wasForgotten
        ? null
        : expectedCash(world, shift) + random.pick([0, 0, 0, -5, 2]),
    });
  }
};

/** Small change in the morning, and a broom at noon. */
const useDrawer = (shift: Shift, day: string, cashier: User): void => {
  const by = { recordedByName: ownName(cashier), userId: cashier.id, expenseId: null };
  // Two ids are set aside per shift, so they do not collide: shift 5 has 9 and 10.
  shift.drawerTransactions = [
    {
      drawerTransactionId: shift.shiftId * 2 - 1,
      drawerTransactionType: 'in',
      drawerTransactionReason: 'change',
      drawerTransactionAmount: 100,
      drawerTransactionNote: 'Coins from the bank',
      drawerTransactionCreatedAt: `${day} 08:05:00`,
      ...by,
    },
    {
      drawerTransactionId: shift.shiftId * 2,
      drawerTransactionType: 'out',
      drawerTransactionReason: 'shop_expense',
      drawerTransactionAmount: 35,
      drawerTransactionNote: 'A new broom',
      drawerTransactionCreatedAt: `${day} 12:20:00`,
      ...by,
    },
  ];
};

/** Books one delivery before all sales, large enough to leave `level` on the shelf today. */
export const stockUpTo = (world: World, item: Item, level: number, deliveredAt: string): void => {
  if (!countsStock(item)) return;
  // Sales may have brought the level below zero: from -37 to a wanted 20 takes a delivery of 57.
  // An item already at or above the level gets none.
  const delivered = level - Number(item.stockLevel);
  if (delivered > 0) moveStock(world, item, '02', delivered, { createdAt: deliveredAt });
};
