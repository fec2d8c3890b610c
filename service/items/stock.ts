/*
 * Books changes to an item's stock and serves the store's inventory list. A change by hand and a
 * counted quantity both end in moveStock, which alters the level and logs the movement in one
 * step. The store's own level is text on the item and its log is in the world; a storage center
 * that is not primary keeps both itself. The routes check rights and input before they move stock,
 * because nothing here undoes a movement.
 */
import { Hono } from 'hono';
import { may, ownerOnly, refuseWithoutRight } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { centerFrom, stockIn } from '../centers/centerStock';
import { timeText } from '../clock';
import { idOf, numberOf, readBody, textOf } from '../input';
import { moneyText, quantityText, sum } from '../money';
import type { Item, StockMovement, StorageCenter, World } from '../records';
import { itemOf, itemsOf } from './items';

/** Service items and items without tracking have no stock to count. */
export const countsStock = (item: Item): boolean =>
  item.businessItemStockTrackingEnabled === 1 && item.businessItemType !== 3;

/** An item without a warning quantity never runs low, not even when it is gone. */
export const runsLow = (item: Item, stock = Number(item.stockLevel)): boolean => {
  // A null or empty warning quantity becomes 0 here, which the check below treats as no warning at
  // all.
  const warning = Number(item.businessItemStockLevelWarningQty);
  return countsStock(item) && warning > 0 && stock <= warning;
};

/**
 * Codes up to 08 bring stock in, those from 11 on take it out: of the given storage center, or of the
 * primary one, whose stock is the store's.
 */
export const moveStock = (
  world: World,
  item: Item,
  code: string,
  quantity: number,
  about: Partial<StockMovement> = {},
  center: StorageCenter | null = null,
): void => {
  // The code is compared as a number: '06' is 6 and brings stock in, '16' takes it out.
  const inventoryType = Number(code) < 10 ? 'IN' : 'OUT';
  const change = inventoryType === 'IN' ? quantity : -quantity;
  // The primary center is treated like no center, so its changes land on the item's own level.
  const other = center?.storageCenterIsPrimary ? null : center;
  if (other) {
    // Rounding to three decimals after each change keeps binary fractions from piling up: 0.1 +
    // 0.2 is stored as 0.3.
    const left = Number(quantityText(stockIn(other, item) + change));
    other.stock.set(item.businessItemId, left);
  } else item.stockLevel = quantityText(Number(item.stockLevel) + change);
  // The movement is logged where the level changed, so a center's log and the store's log each
  // explain their own stock.
  const { stockMovements } = other ?? world;
  const movements = stockMovements.get(item.businessItemId) ?? [];
  // Needed for the first movement of an item, whose new list is not in the map yet.
  stockMovements.set(item.businessItemId, movements);
  // The quantity stays positive and inventoryType gives the direction. What the caller passes in
  // `about` comes last and replaces the defaults, such as the time of a delivery.
  movements.push({
    inventoryType,
    inventoryTypeCode: code,
    quantity,
    createdAt: timeText(),
    invRefDocId: null,
    inventoryComment: '',
    ...about,
  });
};

/** Books the difference to what was counted; false when there is none. */
export const setCountedStock = (
  world: World,
  item: Item,
  counted: number,
  center: StorageCenter,
): boolean => {
  // Counting 7.5 where 10 are on record gives -2.5, booked as code '16' with quantity 2.5. Without
  // the rounding, a tiny binary remainder could be booked as a change.
  const difference = Number(quantityText(counted - stockIn(center, item)));
  if (difference === 0) return false;
  moveStock(world, item, difference > 0 ? '06' : '16', Math.abs(difference), {}, center);
  return true;
};

const stockRow = (world: World, item: Item) => ({
  businessItemId: item.businessItemId,
  businessItemName: item.businessItemName,
  businessItemSku: item.businessItemSku,
  businessItemMeasurementUnit: item.businessItemMeasurementUnit,
  businessItemStockLevelWarningQty: item.businessItemStockLevelWarningQty,
  businessItemStockTrackingEnabled: item.businessItemStockTrackingEnabled,
  stockLevel: item.stockLevel,
  businessItemCreatedAt: item.businessItemCreatedAt,
  inventoryLogs: world.stockMovements.get(item.businessItemId) ?? [],
});

/** What the customers would pay for it. */
export const stockValueOf = (item: Item, stock = Number(item.stockLevel)): number =>
  Math.max(0, stock) * Number(item.businessItemSellingPrice);

/**
 * A level below zero costs nothing rather than lowering the total, and an item without a cost
 * price counts as 0.
 */
const stockCostOf = (item: Item): number =>
  Math.max(0, Number(item.stockLevel)) * Number(item.businessItemCostPrice ?? 0);

/** What each reason for a change by hand does, and the right it takes in the store's own stock. */
const ADDING = { feature: 'inventory.addStock', codes: ['01', '06'] };
/**
 * Codes in neither list, such as the '02' that a purchase delivery books, are refused when entered
 * by hand.
 */
const REMOVING = { feature: 'inventory.removeStock', codes: ['14', '15', '16'] };

export const manualChange = (code: string) => {
  const change = [ADDING, REMOVING].find(({ codes }) => codes.includes(code));
  if (!change) throw new Refusal(422, 'Choose a reason.');
  return change;
};

export const stockRoutes = new Hono<Env>()
  .get('/store/:storeId/inventory', (c) => {
    const world = c.get('world');
    // Untracked items stay in the list, while the totals below leave them out.
    const items = itemsOf(world, c.get('store')).filter((item) => item.businessItemType !== 3);
    return done(c, {
      productsInventory: items.map((item) => stockRow(world, item)),
      stockTotals: {
        stockValue: moneyText(sum(items.filter(countsStock), (item) => stockValueOf(item))),
        stockCost: c.get('member').isOwner
          ? moneyText(sum(items.filter(countsStock), stockCostOf))
          : null,
      },
    });
  })
  .post('/store/:storeId/inventory/manage', async (c) => {
    const body = await readBody(c);
    const code = textOf(body.inventoryTypeCode);
    // manualChange runs first, so an unknown reason is answered with 422 before any right is
    // looked at.
    refuseWithoutRight(may(c.get('member'), manualChange(code).feature));
    const quantity = numberOf(body.quantity) ?? 0;
    refuseUnless(quantity > 0, 422, 'Enter a quantity above 0.');
    const item = itemOf(c, idOf(body.businessItemId));
    moveStock(c.get('world'), item, code, quantity, {
      inventoryComment: textOf(body.inventoryComment),
    });
    return done(c, { businessItemInventory: stockRow(c.get('world'), item) }, 'Stock changed');
  })
  .post('/store/:storeId/business-items/:itemId/set-stock', ownerOnly, async (c) => {
    const item = itemOf(c, idOf(c.req.param('itemId')));
    const body = await readBody(c);
    const counted = numberOf(body.quantity);
    // Zero is a valid count, unlike in a change by hand: it says that the shelf is empty.
    if (counted === null || counted < 0)
      throw new Refusal(422, 'Enter the counted quantity (0 or more).');
    setCountedStock(c.get('world'), item, counted, centerFrom(c, body.storageCenterId));
    return done(c, {}, 'Stock set');
  });
