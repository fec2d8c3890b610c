/*
 * Serves the purchases of one store: listing and searching them, making one, showing one and
 * booking in the goods as they arrive. A handler first turns the request body into checked lines,
 * refusing with a 422 where a value is missing or out of range, and only then hands them to the
 * recording functions of purchaseRecords. Making a purchase can also carry new cost and selling
 * prices over to the items. Deliveries are told apart by an id that the client picks, so sending
 * one again gives the first receipt back.
 */
import { type Context, Hono } from 'hono';
import { may, needs, refuseWithoutRight } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { centerFrom } from '../centers/centerStock';
import { type Body, idOf, numberOf, readBody, textOf } from '../input';
import { itemOf } from '../items/items';
import { moneyText, toCents, toPurchaseCents } from '../money';
import type { Purchase, PurchaseReceipt, Store, World } from '../records';
import {
  type CheckedPurchase,
  purchaseAnswer,
  recordDelivery,
  recordPurchase,
} from './purchaseRecords';
import { supplierOf } from './suppliers';

/** Newest first. */
export const purchasesOf = (world: World, store: Store): Purchase[] =>
  world.purchases.where((purchase) => purchase.storeId === store.storeId).reverse();

/**
 * An unknown id gives undefined, whose storeId can't equal the store's, so it ends in the same 404
 * as a purchase of another store.
 */
const purchaseOf = (c: Context<Env>): Purchase => {
  const purchase = c.get('world').purchases.get(idOf(c.req.param('purchaseId')));
  if (purchase?.storeId !== c.get('store').storeId)
    throw new Refusal(404, 'This purchase is gone.');
  return purchase;
};

/**
 * A row that is not an object becomes an empty one instead of being dropped. The caller's own
 * field checks then refuse it with a proper message, where reading a field of null would throw.
 */
export const rowsIn = (value: unknown, problem: string): Body[] => {
  refuseUnless(Array.isArray(value) && value.length > 0, 422, problem);
  return (value as unknown[]).map((row) => (typeof row === 'object' && row ? (row as Body) : {}));
};

const linesFrom = (c: Context<Env>, value: unknown): CheckedPurchase['lines'] =>
  rowsIn(value, 'Add an item to the purchase.').map((line) => {
    const item = itemOf(c, idOf(line.businessItemId));
    // The fallbacks are picked to fail the check below: a missing quantity counts as 0 and a
    // missing total as -1. A total of 0 passes, so goods that cost nothing can be entered.
    const quantity = numberOf(line.itemQuantity) ?? 0;
    const total = numberOf(line.itemTotal) ?? -1;
    refuseUnless(
      quantity > 0 && total >= 0,
      422,
      `Check the quantity and total of ${item.businessItemName}.`,
    );
    // The buyer enters the total of a line and the unit price follows from it: 4 units for 10 give
    // 2.5. The discount is stored beside them and plays no part in this division.
    return {
      item,
      quantity,
      price: toPurchaseCents(total / quantity),
      discount: numberOf(line.itemDiscount) ?? 0,
      total: toCents(total),
    };
  });

/** The prices that the owner takes over from a purchase. */
const changePrices = (c: Context<Env>, purchase: Purchase, body: Body) => {
  // For a member who is not the owner the lists count as empty. The purchase still goes through,
  // it just leaves the items' prices alone.
  const listed = (value: unknown): unknown[] =>
    Array.isArray(value) && c.get('member').isOwner ? value : [];
  const costPricesUpdated = listed(body.updateCostPriceItemIds).map((id) => {
    const item = itemOf(c, idOf(id));
    const lines = purchase.purchaseItems.filter((row) => row.businessItemId === idOf(id));
    // An item may stand on several lines, so its cost is the average weighted by quantity: 10
    // units for 50 and 5 for 40 give 90 / 15 = 6.
    const [total, quantity] = lines.reduce(
      ([money, units], line) => [money + line.itemTotal, units + line.itemQuantity],
      [0, 0],
    );
    refuseUnless(quantity > 0, 422, `${item.businessItemName} is not on this purchase.`);
    const costPrice = moneyText(toPurchaseCents(total / quantity));
    // Has to run before the item gets its new price, as the old one is read from the item here.
    // The lines belong to the purchase itself, so the change of price stays on record with it.
    for (const line of lines) {
      line.itemCostPriceBefore = item.businessItemCostPrice;
      line.itemCostPriceAfter = costPrice;
    }
    item.businessItemCostPrice = costPrice;
    return { businessItemId: item.businessItemId, costPrice };
  });
  const sellingPricesUpdated = listed(body.updateSellingPrices).map((row) => {
    const { businessItemId, sellingPrice } = row as Body;
    const item = itemOf(c, idOf(businessItemId));
    item.businessItemSellingPrice = moneyText(numberOf(sellingPrice) ?? 0);
    return {
      businessItemId: item.businessItemId,
      sellingPrice: item.businessItemSellingPrice,
    };
  });
  return { costPricesUpdated, sellingPricesUpdated };
};

const receivedAnswer = (c: Context<Env>, purchase: Purchase, receipt: PurchaseReceipt) =>
  done(c, { purchase: purchaseAnswer(purchase), receipt }, 'Goods received');

/**
 * Expects the term in lower case. The id is padded to five digits, so purchase 42 is found by "42"
 * as well as by "00042". An empty term is part of any text and matches every purchase.
 */
const mentions = (purchase: Purchase, term: string): boolean =>
  [
    String(purchase.purchaseId).padStart(5, '0'),
    purchase.supplierName,
    ...purchase.purchaseItems.map((line) => line.businessItemName),
  ].some((text) => text.toLowerCase().includes(term));

export const purchaseRoutes = new Hono<Env>()
  .get('/store/:storeId/purchases', (c) => {
    const search = c.req.query('search');
    const term = search?.trim().toLowerCase() ?? '';
    // Without the right to list, the answer is an empty list and not a refusal.
    const purchases = may(c.get('member'), 'purchase.list')
      ? purchasesOf(c.get('world'), c.get('store'))
      : [];
    return done(c, {
      purchases: purchases.filter((row) => mentions(row, term)).map(purchaseAnswer),
      ...(term && { search }),
    });
  })
  .post('/store/:storeId/purchases/make', needs('purchase.create'), async (c) => {
    const body = await readBody(c);
    const [world, store] = [c.get('world'), c.get('store')];
    const lines = linesFrom(c, body.purchaseItems);
    // Only a missing or unreadable amount is refused; 0 is a valid answer for goods bought on
    // credit.
    const paid = numberOf(body.amountPaid);
    if (paid === null) throw new Refusal(422, 'Enter the amount paid.');
    const purchase = recordPurchase(world, {
      store,
      lines,
      paid,
      buyer: c.get('user'),
      buyerName: c.get('member').name,
      supplier: supplierOf(world, store, body.supplierId),
      overallDiscount: numberOf(body.overallDiscount) ?? 0,
      method: textOf(body.paymentMethod),
    });
    // Needs the recorded purchase, since it writes the prices before and after onto its lines, and
    // comes before the answer is built so that the answer shows them.
    const prices = changePrices(c, purchase, body);
    return done(c, { purchase: purchaseAnswer(purchase), ...prices }, 'Purchase made');
  })
  .get('/store/:storeId/purchases/:purchaseId{\\d+}', needs('purchase.list'), (c) =>
    done(c, { sale: purchaseAnswer(purchaseOf(c)) }),
  )
  .post('/store/:storeId/purchases/:purchaseId{\\d+}/receive', async (c) => {
    const member = c.get('member');
    // Either right is enough, so someone who only adds stock can take in goods that another member
    // ordered.
    refuseWithoutRight(may(member, 'purchase.create') || may(member, 'inventory.addStock'));
    const purchase = purchaseOf(c);
    const body = await readBody(c);
    // Lower case here is what makes a retry match when its id comes in other capitals, as the
    // receipt is stored under this form too.
    const clientReceiptId = textOf(body.clientReceiptId).toLowerCase();
    refuseUnless(clientReceiptId, 422, 'The delivery has no id.');
    // A repeated id is a retry whose first answer was lost: the goods came once.
    const before = purchase.receipts.find((row) => row.clientReceiptId === clientReceiptId);
    // Comes before the lines are checked: a retry would otherwise be measured against what is
    // still outstanding after its own first delivery, and be refused.
    if (before) return receivedAnswer(c, purchase, before);

    const lines = rowsIn(body.lines, 'Enter what arrived.').map((row) => {
      const purchaseItemId = idOf(row.purchaseItemId);
      const quantity = numberOf(row.quantity) ?? 0;
      // Matched by the id of the line and not of the item, because one item can be on several
      // lines of a purchase.
      const line = purchase.purchaseItems.find((item) => item.purchaseItemId === purchaseItemId);
      if (!line) throw new Refusal(422, 'An item is not on this purchase.');
      // Rounded because fractions leave noise: 0.3 - 0.1 is 0.19999999999999998, which would
      // refuse a delivery of the last 0.2.
      const outstanding = toCents(line.itemQuantity - line.received);
      refuseUnless(
        quantity > 0 && quantity <= outstanding,
        422,
        `Only ${outstanding} of ${line.businessItemName} are still to come.`,
      );
      return { purchaseItemId, quantity };
    });
    const receipt = recordDelivery(c.get('world'), purchase, {
      lines,
      clientReceiptId,
      receivedByName: member.name,
      center: centerFrom(c, body.storageCenterId),
    });
    return receivedAnswer(c, purchase, receipt);
  });
