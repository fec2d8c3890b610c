/*
 * Lists the goods that a store sent back to its suppliers and records new returns. A return
 * normally names a purchase of the same store, and its lines are then held against what that
 * purchase received and has already sent back. Without a purchase the client must say so outright,
 * and no such limit applies. The checks all come before recordReturn.
 */
import { type Context, Hono } from 'hono';
import { may, needs } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { centerFrom } from '../centers/centerStock';
import { idOf, numberOf, readBody, textOf } from '../input';
import { itemOf } from '../items/items';
import { sum, toCents } from '../money';
import type { Purchase, PurchasesReturn } from '../records';
import { recordReturn } from './purchaseRecords';
import { purchasesOf, rowsIn } from './purchases';
import { supplierOf } from './suppliers';

/**
 * The accepted values of returnReason, compared exactly, capitals included. The chosen one is
 * stored as it stands, and the search looks through it.
 */
const REASONS = ['damaged', 'wrongProduct', 'refund', 'expired', 'other'];

const linesFrom = (c: Context<Env>, value: unknown) =>
  rowsIn(value, 'Add an item to the return.').map((line) => {
    const item = itemOf(c, idOf(line.businessItemId));
    const quantity = numberOf(line.itemQuantity) ?? 0;
    // A missing price becomes -1 and fails the check below, while a price of 0 passes.
    const price = numberOf(line.itemPrice) ?? -1;
    refuseUnless(
      quantity > 0 && price >= 0,
      422,
      `Check the quantity and cost of ${item.businessItemName}.`,
    );
    // A total sent by the client wins over the computed one; without it, 3 units at 2.5 come to
    // 7.5.
    return { item, quantity, price, total: toCents(numberOf(line.itemTotal) ?? price * quantity) };
  });

/** Goods go back on a purchase only as far as they came and haven't gone back. */
const refuseBeyond = (purchase: Purchase, lines: ReturnType<typeof linesFrom>): void => {
  for (const { item } of lines) {
    const ofItem = (row: { businessItemId: number }) => row.businessItemId === item.businessItemId;
    // Counts what arrived, not what was ordered, over all lines of the purchase with this item.
    // With 10 received and 3 returned, 7 can still go back.
    const limit = sum(purchase.purchaseItems.filter(ofItem), (row) => row.received - row.returned);
    // Adds up every line of the request for the item, so two lines of 4 count as 8 and can't slip
    // under a limit of 7 one by one. Lines are matched by the item object itself, which relies on
    // itemOf giving the same object for the same id.
    const wanted = sum(
      lines.filter((line) => line.item === item),
      (line) => line.quantity,
    );
    refuseUnless(wanted <= limit, 422, `Only ${limit} of ${item.businessItemName} can go back.`);
  }
};

/**
 * Takes a lower-case term, and an empty one matches every return.
 */
const mentions = (made: PurchasesReturn, term: string): boolean =>
  [
    String(made.purchasesReturnId).padStart(5, '0'),
    made.supplierName,
    made.returnReason,
    ...made.purchasesReturnItems.map((line) => line.businessItemName),
  ].some((text) => text.toLowerCase().includes(term));

export const purchasesReturnRoutes = new Hono<Env>()
  .get('/store/:storeId/purchases-returns', (c) => {
    const search = c.req.query('search');
    const term = search?.trim().toLowerCase() ?? '';
    const { storeId } = c.get('store');
    const purchasesReturns = may(c.get('member'), 'purchasesReturn.list')
      ? c
          .get('world')
          .purchasesReturns.where((row) => row.storeId === storeId && mentions(row, term))
      : [];
    return done(c, { purchasesReturns: purchasesReturns.reverse(), ...(term && { search }) });
  })
  .post('/store/:storeId/purchases-returns/make', needs('purchasesReturn.create'), async (c) => {
    const body = await readBody(c);
    const [world, store] = [c.get('world'), c.get('store')];
    const reason = textOf(body.returnReason);
    refuseUnless(REASONS.includes(reason), 422, 'Please select a return reason');
    const lines = linesFrom(c, body.purchasesReturnItems);
    // Searching only the store's own purchases means that the id of another store's purchase
    // counts as not found.
    const purchase =
      purchasesOf(world, store).find((row) => row.purchaseId === idOf(body.purchaseId)) ?? null;
    // Only a literal true lets a return through without a purchase; a purchase that was found is
    // checked whatever that flag says.
    if (purchase) refuseBeyond(purchase, lines);
    else if (body.withoutPurchase !== true) throw new Refusal(422, 'Pick a purchase.');
    // The supplier comes from the purchase where it has one, and only otherwise from the request.
    const purchasesReturn = recordReturn(world, {
      store,
      purchase,
      lines,
      reason,
      supplier: supplierOf(world, store, purchase?.supplierId ?? body.supplierId),
      madeBy: c.get('user'),
      madeByName: c.get('member').name,
      center: centerFrom(c, body.storageCenterId),
    });
    return done(c, { purchasesReturn }, 'Return made');
  });
