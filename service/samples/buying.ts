/*
 * Gives a store sample suppliers, purchases, deliveries and returns to suppliers. addBuying adds
 * the suppliers first, then walks through PURCHASES, recording each order and whatever part of it
 * has arrived. The returns come last because one of them refers to a purchase made before. Prices
 * are the items' cost prices, and days are counted back from today.
 */
import { ownName } from '../access';
import { primaryOf } from '../centers/centerStock';
import { daysAgo, HOUR, timeText } from '../clock';
import { toCents } from '../money';
import { recordDelivery, recordPurchase, recordReturn } from '../purchasing/purchaseRecords';
import type { Item, Store, Supplier, User, World } from '../records';

const SUPPLIERS = [
  ['Zambezi Traders', 'orders@zambezi.test', 'Plot 12, Lumumba Road, Lusaka', 'Wholesale'],
  ['Copperbelt Distributors', 'sales@copperbelt.test', 'Freedom Avenue, Kitwe', 'Wholesale'],
  ['Mwamba & Sons', null, 'Soweto Market, Lusaka', 'Market'],
  ['Kafue Farm Supplies', 'hello@kafuefarm.test', null, 'Farm'],
] as const;

const addSuppliers = (world: World, store: Store, at: string): Supplier[] =>
  SUPPLIERS.map(([supplierName, supplierEmail, supplierAddress, supplierCategory], place) =>
    world.suppliers.add((supplierId) => ({
      supplierId,
      storeId: store.storeId,
      supplierName,
      supplierPhone: `+260 211 ${200 + store.storeId} ${String(place + 1).padStart(3, '0')}`,
      supplierEmail,
      supplierAddress,
      supplierCategory,
      supplierCreatedAt: at,
      supplierUpdatedAt: at,
      supplierDeletedAt: null,
    })),
  );

/** Days ago, the lines' places among the items, and how much of the order has come. */
const PURCHASES: readonly (readonly [back: number, items: readonly number[], arrived: number])[] = [
  [24, [0, 2, 4], 1],
  [17, [1, 3, 5, 6], 1],
  [9, [7, 8], 1],
  [4, [2, 9, 10], 0.5],
  [1, [0, 4, 11], 0],
];

/** Suppliers, purchases at every stage of delivery, and one return of each kind. */
export const addBuying = (world: World, store: Store, items: Item[], buyer: User): void => {
  // Dated before the oldest purchase, which is 24 days back.
  const suppliers = addSuppliers(world, store, timeText(daysAgo(30)));
  const center = primaryOf(world, store);
  const byBuyer = { store, buyer, buyerName: ownName(buyer) };
  const at = (back: number, hour: number) =>
    timeText(new Date(daysAgo(back).getTime() + hour * HOUR));

  PURCHASES.forEach(([back, places, arrived], number) => {
    // Places past the end of the item list are skipped, so a short list gives shorter orders.
    const lines = places.flatMap((place) => {
      const item = items[place];
      if (!item) return [];
      const price = Number(item.businessItemCostPrice);
      return [{ item, quantity: 10, price, discount: 0, total: toCents(price * 10) }];
    });
    // Suppliers take turns: with four of them, the fifth purchase goes to the first again.
    const purchase = recordPurchase(world, {
      ...byBuyer,
      lines,
      supplier: suppliers[number % suppliers.length] ?? null,
      method: number % 2 ? '08' : '01',
      madeAt: at(back, 9),
    });
    // Nothing has come yet, so the purchase is left without a delivery.
    if (arrived === 0) return;
    // Arrives the day after the order. With `arrived` at 0.5, 5 of the 10 ordered are received and
    // the rest stays open.
    recordDelivery(world, purchase, {
      lines: purchase.purchaseItems.map(({ purchaseItemId, itemQuantity }) => ({
        purchaseItemId,
        quantity: itemQuantity * arrived,
      })),
      clientReceiptId: `sample-${purchase.purchaseId}`,
      receivedByName: ownName(buyer),
      center,
      receivedAt: at(back - 1, 14),
    });
  });

  const [first = null] = world.purchases.where((row) => row.storeId === store.storeId);
  // The first return is tied to a purchase, the second stands alone without purchase or supplier.
  [first, null].forEach((purchase, number) => {
    // Places 0 and 5; the first is also on the oldest purchase in the table.
    const item = items[number * 5];
    if (!item) return;
    const price = Number(item.businessItemCostPrice);
    const lines = [{ item, quantity: 2, price, total: toCents(price * 2) }];
    // 15 days ago for the first return, after its goods came in 23 days ago, and 3 days ago for
    // the second.
    const madeAt = at(15 - number * 12, 11);
    recordReturn(world, {
      store,
      purchase,
      lines,
      supplier: purchase && (suppliers[0] ?? null),
      madeBy: buyer,
      madeByName: ownName(buyer),
      reason: purchase ? 'damaged' : 'wrongProduct',
      center,
      madeAt,
    });
  });
};
