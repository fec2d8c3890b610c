/*
 * Moves stock between two centers of a store and lists the moves made. A new move is checked line
 * by line against the center it leaves; `moveBetweenCenters` then records it and books each line
 * out of one center and into the other. `moveAnswer` gives the list, the detail and the creation
 * answer their common shape.
 */
import { Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { type Body, idOf, numberOf, readBody, textOrNull } from '../input';
import { itemsOf } from '../items/items';
import { countsStock, moveStock } from '../items/stock';
import { quantityText, sum } from '../money';
import type { CenterMove, World } from '../records';
import { activeCenterOf, stockIn } from './centerStock';

const MOVED_IN = '04';
const MOVED_OUT = '13';

/** Takes the lines out of one center and puts them into another, and remembers that it did. */
export const moveBetweenCenters = (
  world: World,
  move: Omit<CenterMove, 'storageCenterTransferId' | 'createdAt' | 'purchaseId' | 'notes'> &
    Partial<CenterMove>,
): CenterMove => {
  // The id follows the spread, so a caller can't set it, while `purchaseId`, `notes` and
  // `createdAt` only fill in what the caller left out.
  const made = world.centerMoves.add((storageCenterTransferId) => ({
    purchaseId: null,
    notes: null,
    createdAt: timeText(),
    ...move,
    storageCenterTransferId,
  }));
  // Quantities are booked as they come, so checking them against the stock is up to the caller.
  // Both bookings pass the same amount, and only the type code tells out from in; they share the
  // move's time so that the two can be matched.
  for (const { item, quantity } of made.lines) {
    const about = { createdAt: made.createdAt };
    moveStock(world, item, MOVED_OUT, quantity, about, made.from);
    moveStock(world, item, MOVED_IN, quantity, about, made.to);
  }
  made.from.lastMoveAt = made.createdAt;
  made.to.lastMoveAt = made.createdAt;
  return made;
};

/**
 * Centers are cut down to id and name because a whole record carries stock maps, and a `Map` loses
 * its entries in JSON. Lines of 2 and 3 give a `lineCount` of 2 and a `totalQuantity` of 5.
 */
const moveAnswer = ({ from, to, lines, storeId: _storeId, ...move }: CenterMove) => ({
  ...move,
  fromStorageCenterId: from.storageCenterId,
  fromStorageCenterName: from.storageCenterName,
  toStorageCenterId: to.storageCenterId,
  toStorageCenterName: to.storageCenterName,
  lineCount: lines.length,
  totalQuantity: sum(lines, ({ quantity }) => quantity),
});

export const centerMoveRoutes = new Hono<Env>()
  .get('/store/:storeId/storage-center-transfers', needs('storageCenterTransfer.list'), (c) => {
    const { startDate, endDate } = c.req.query();
    const centerId = idOf(c.req.query('storageCenterId'));
    const page = idOf(c.req.query('page')) || 1;
    const perPage = idOf(c.req.query('perPage')) || 25;
    const found = c
      .get('world')
      .centerMoves.where(({ storeId, from, to, createdAt }) => {
        // Cutting off the time makes `endDate` inclusive: a move late on the last day still
        // counts. Comparing as text works because year, month and day are zero-padded and in that
        // order.
        const day = createdAt.slice(0, 10);
        return (
          storeId === c.get('store').storeId &&
          (!centerId || [from, to].some((center) => center.storageCenterId === centerId)) &&
          (!startDate || day >= startDate) &&
          (!endDate || day <= endDate)
        );
      })
      .sort((a, b) => b.createdAt.localeCompare(a.createdAt));
    // Page 2 with 25 per page takes indexes 25 to 49. `total` counts the matches before this cut,
    // so a client can work out the number of pages.
    const transfers = found.slice((page - 1) * perPage, page * perPage).map(moveAnswer);
    return done(c, { transfers, total: found.length });
  })
  .get('/store/:storeId/storage-center-transfers/:id', needs('storageCenterTransfer.list'), (c) => {
    const move = c.get('world').centerMoves.get(idOf(c.req.param('id')));
    // A missing move has no `storeId`, so it gets the same 404 as a move of another store.
    if (move?.storeId !== c.get('store').storeId) throw new Refusal(404, 'This move is not here.');
    const lines = move.lines.map(({ item, quantity }) => ({
      businessItemId: item.businessItemId,
      businessItemName: item.businessItemName,
      businessItemSku: item.businessItemSku,
      quantity,
    }));
    return done(c, { transfer: { ...moveAnswer(move), lines } });
  })
  .post(
    '/store/:storeId/storage-center-transfers',
    needs('storageCenterTransfer.create'),
    async (c) => {
      const body = await readBody(c);
      const world = c.get('world');
      const from = activeCenterOf(c, body.fromStorageCenterId);
      const to = activeCenterOf(c, body.toStorageCenterId);
      // Compares the records by identity, which needs the collection to give the same object for
      // the same id.
      refuseUnless(from !== to, 422, 'Pick two different storage centers.');
      refuseUnless(
        Array.isArray(body.lines) && body.lines.length > 0,
        422,
        'Add at least one item.',
      );
      // Items that don't count stock are left out here, so a line that names one is refused.
      const items = itemsOf(world, c.get('store')).filter(countsStock);
      const errors: object[] = [];
      // Each message carries the line's index in the request, so the form can show it at the right
      // row. A null line reads as one without an item.
      const lines = (body.lines as Body[]).flatMap((line, index) => {
        const item = items.find(
          ({ businessItemId }) => businessItemId === idOf(line?.businessItemId),
        );
        const quantity = numberOf(line?.quantity) ?? 0;
        const refuse = (message: string) => errors.push({ index, message });
        if (!item) refuse('This item is no longer in the store.');
        else if (quantity <= 0) refuse('Enter a quantity above 0.');
        else if (quantity > stockIn(from, item))
          refuse(`Only ${quantityText(stockIn(from, item))} there`);
        return item ? [{ item, quantity }] : [];
      });
      // Nothing moves until the whole list has been checked, so one bad line leaves the stock as
      // it was. A line dropped above for want of an item has added an error, so it can't go
      // missing unnoticed.
      if (errors.length > 0) throw new Refusal(422, 'The stock was not moved.', { errors });
      const move = moveBetweenCenters(world, {
        storeId: c.get('store').storeId,
        from,
        to,
        lines,
        notes: textOrNull(body.notes),
        userName: c.get('member').name,
      });
      return done(c, { transfer: moveAnswer(move) }, 'Stock moved');
    },
  );
