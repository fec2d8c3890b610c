/*
 * Moves stock between stores that belong to the same user. A transfer starts as 'in_transit' and
 * ends once, as received, rejected or cancelled; sendTransfer takes the stock out at the start and
 * endTransfer books it in at the receiver or back at the sender. The routes do the checking first:
 * transferOf finds the transfer and tests that this store is at the right end, inTransit tests
 * that it is still open, and the line checks come from transferLines. The answer functions at the
 * middle turn transfers into what clients see.
 */
import { type Context, Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal } from '../answers';
import { timeText } from '../clock';
import { type Body, idOf, readBody, textOrNull } from '../input';
import { itemAnswer, itemsOf } from '../items/items';
import { moveStock } from '../items/stock';
import { sum } from '../money';
import type { Item, StockTransfer, StockTransferLine, Store, World } from '../records';
import { taxProfileOf } from '../tax/taxAccount';
import { linesToSend, receiveLines, twinOf } from './transferLines';

/**
 * Also used when stock goes back to the sender after a rejection or cancellation, not just on
 * receipt.
 */
const MOVED_IN = '04';
const MOVED_OUT = '13';

/**
 * Transfer 42 becomes TR-00042. Longer numbers aren't cut: 123456 becomes TR-123456.
 */
const referenceOf = ({ stockTransferId }: StockTransfer): string =>
  `TR-${String(stockTransferId).padStart(5, '0')}`;

interface NewTransfer {
  from: Store;
  to: Store;
  /**
   * Expected to be checked already, as linesToSend does; sendTransfer takes the quantities as they
   * are.
   */
  lines: { item: Item; quantity: number }[];
  byName: string;
  /**
   * Left out for a transfer sent now; the stock moves and the transfer then share the current
   * time.
   */
  at?: string;
  notes?: string | null;
  /**
   * The sender's own key for this transfer, by which the send route recognises a repeated request.
   */
  clientReference?: string | null;
}

/** The stock leaves the sending store at once; where it lands is decided when it is received. */
export const sendTransfer = (world: World, sending: NewTransfer): StockTransfer => {
  const { from, to, lines, byName, at = timeText() } = sending;
  for (const { item, quantity } of lines) {
    moveStock(world, item, MOVED_OUT, quantity, { createdAt: at });
  }
  // Line ids are built from the transfer's id: the third line of transfer 7 gets 7003. They stay
  // unique for up to 1000 lines in a transfer. Each line holds the item itself, so endTransfer can
  // book stock back to it.
  return world.stockTransfers.add((stockTransferId) => ({
    stockTransferId,
    clientReference: sending.clientReference ?? null,
    status: 'in_transit',
    from,
    to,
    notes: sending.notes ?? null,
    rejectReason: null,
    sent: { byName, at },
    ended: null,
    lines: lines.map(({ item, quantity }, place) => ({
      stockTransferItemId: stockTransferId * 1000 + place + 1,
      item,
      quantity,
      receivedQuantity: null,
      shortQuantity: null,
      shortReason: null,
      shortNote: null,
      destination: null,
      destinationCreated: false,
    })),
  }));
};

/**
 * Leaves out 'in_transit', so the compiler stops a call that would end a transfer without ending
 * it.
 */
type End = Exclude<StockTransfer['status'], 'in_transit'>;

/**
 * Doesn't check that the transfer is still open. Callers run inTransit first, since a second call
 * would book the stock in again. For 'received', receiveLines must have filled in the lines
 * before.
 */
export const endTransfer = (
  world: World,
  transfer: StockTransfer,
  status: End,
  byName: string,
  at = timeText(),
): void => {
  transfer.status = status;
  transfer.ended = { byName, at };
  for (const { item, quantity, destination, receivedQuantity } of transfer.lines) {
    // A rejected or cancelled transfer returns the full quantity to the sender's item. A received
    // one books only what arrived: with 10 sent and 8 received, the destination gets 8 and the
    // missing 2 are booked nowhere, only noted on the line.
    if (status !== 'received') moveStock(world, item, MOVED_IN, quantity, { createdAt: at });
    else if (destination && receivedQuantity)
      moveStock(world, destination, MOVED_IN, receivedQuantity, { createdAt: at });
  }
};

/**
 * The cost price is for owners only; other members get null. Without a destination its id is null,
 * while its name, SKU and unit are undefined.
 */
const lineAnswer = (c: Context<Env>, line: StockTransferLine, suggested?: Item) => ({
  stockTransferItemId: line.stockTransferItemId,
  sourceBusinessItemId: line.item.businessItemId,
  sourceName: line.item.businessItemName,
  sourceSku: line.item.businessItemSku,
  sourceUnit: line.item.businessItemMeasurementUnit,
  sourceTaxCode: line.item.businessItemApplicableTax,
  quantity: line.quantity,
  receivedQuantity: line.receivedQuantity,
  shortQuantity: line.shortQuantity,
  shortReason: line.shortReason,
  shortNote: line.shortNote,
  unitCostPrice: c.get('member').isOwner ? line.item.businessItemCostPrice : null,
  destinationBusinessItemId: line.destination?.businessItemId ?? null,
  destinationName: line.destination?.businessItemName,
  destinationSku: line.destination?.businessItemSku,
  destinationUnit: line.destination?.businessItemMeasurementUnit,
  destinationItemCreated: line.destinationCreated,
  suggestedDestinationBusinessItemId: suggested?.businessItemId ?? null,
});

const headAnswer = (transfer: StockTransfer) => ({
  stockTransferId: transfer.stockTransferId,
  stockTransferReference: referenceOf(transfer),
  stockTransferStatus: transfer.status,
  transferredByName: transfer.sent.byName,
  createdAt: transfer.sent.at,
});

/**
 * The status names the closing fields: a received transfer has receivedByName and receivedAt, a
 * cancelled one cancelledByName and cancelledAt, and an open one has neither. Without items no
 * destination is suggested, which suits answers that don't ask for a choice.
 */
const transferAnswer = (c: Context<Env>, transfer: StockTransfer, items: Item[] = []) => ({
  ...headAnswer(transfer),
  fromStoreId: transfer.from.storeId,
  fromStoreName: transfer.from.storeName,
  toStoreName: transfer.to.storeName,
  notes: transfer.notes,
  rejectReason: transfer.rejectReason,
  ...(transfer.ended && {
    [`${transfer.status}ByName`]: transfer.ended.byName,
    [`${transfer.status}At`]: transfer.ended.at,
  }),
  lines: transfer.lines.map((line) => lineAnswer(c, line, twinOf(items, line.item))),
});

const rowAnswer = (transfer: StockTransfer, store: Store) => {
  // Compares the store objects themselves, not their ids, as the other checks of a transfer's ends
  // do.
  const isOut = transfer.from === store;
  return {
    ...headAnswer(transfer),
    direction: isOut ? 'out' : 'in',
    otherStoreName: (isOut ? transfer.to : transfer.from).storeName,
    lineCount: transfer.lines.length,
    totalQuantity: sum(transfer.lines, ({ quantity }) => quantity),
    receivedQuantityTotal:
      transfer.status === 'received'
        ? sum(transfer.lines, ({ receivedQuantity }) => receivedQuantity ?? 0)
        : null,
  };
};

const pageOf = (c: Context<Env>, found: StockTransfer[]) => {
  const page = idOf(c.req.query('page')) || 1;
  const perPage = idOf(c.req.query('perPage')) || 25;
  // Newest first, with the times compared as text. Sorting comes before the cut, or each page
  // would only be ordered within itself. Page 2 of 25 holds rows 25 to 49.
  const rows = found
    .sort((a, b) => b.sent.at.localeCompare(a.sent.at))
    .slice((page - 1) * perPage, page * perPage);
  return done(c, {
    stockTransfers: rows.map((transfer) => rowAnswer(transfer, c.get('store'))),
    pagination: { total: found.length, page, perPage },
  });
};

/**
 * Serves both the list of destinations and the check in destinationOf, so a store that isn't
 * offered can't be sent to either.
 */
const otherStores = (world: World, store: Store): Store[] =>
  world.stores.where(
    (row) => row.userId === store.userId && row !== store && row.storeStatus === 'active',
  );

const destinationOf = (c: Context<Env>, body: Body): Store => {
  const wanted = idOf(body.toStoreId);
  const store = otherStores(c.get('world'), c.get('store')).find((row) => row.storeId === wanted);
  if (!store) throw new Refusal(400, 'Pick the store to send to.');
  return store;
};

const transferOf = (c: Context<Env>, end: 'from' | 'to' | 'either'): StockTransfer => {
  const transfer = c.get('world').stockTransfers.get(idOf(c.req.param('id')));
  // The caller says which end this store must be: 'to' for receiving, 'from' for cancelling,
  // 'either' for looking. An unknown transfer and one at the wrong end get the same 404.
  const ends = transfer && (end === 'either' ? [transfer.from, transfer.to] : [transfer[end]]);
  if (!transfer || !ends?.includes(c.get('store'))) {
    throw new Refusal(404, 'This transfer is not in this store.');
  }
  return transfer;
};

/**
 * Gives the transfer back, so that a route can wrap it around transferOf and go on only with an
 * open one.
 */
const inTransit = (transfer: StockTransfer): StockTransfer => {
  if (transfer.status !== 'in_transit')
    throw new Refusal(422, `This transfer was already ${transfer.status}.`);
  return transfer;
};

/**
 * The list and the count of incoming transfers both use this, so they agree.
 */
const waitingFor = (c: Context<Env>): StockTransfer[] =>
  c
    .get('world')
    .stockTransfers.where(({ to, status }) => to === c.get('store') && status === 'in_transit');

const base = '/store/:storeId/inventory/transfers';
const sends = needs('inventory.transferStock');
const receives = needs('inventory.receiveTransfer');

/** Transfers of stock between the stores of one owner. */
export const transferRoutes = new Hono<Env>()
  .get(`${base}/destinations`, sends, (c) =>
    done(c, {
      stores: otherStores(c.get('world'), c.get('store')).map((store) => ({
        storeId: store.storeId,
        storeName: store.storeName,
        storeAddress: store.storeAddress,
        zraActive: store.storeZraStatus === 'approved',
      })),
    }),
  )
  .post(`${base}/preview`, sends, async (c) => {
    const body = await readBody(c);
    const to = destinationOf(c, body);
    // The same checks as for sending, but nothing is written: a preview can be repeated and holds
    // no stock back.
    const lines = linesToSend(c, body);
    const known = itemsOf(c.get('world'), to);
    return done(c, {
      fromStore: { storeName: c.get('store').storeName },
      toStore: { storeName: to.storeName },
      totals: { lines: lines.length, quantity: sum(lines, ({ quantity }) => quantity) },
      warnings: lines
        .filter(({ item }) => !twinOf(known, item))
        .map(({ item }) => `${to.storeName} has no ${item.businessItemName} yet.`),
      lines: lines.map(({ item, quantity }, index) => ({
        index,
        sourceName: item.businessItemName,
        sourceSku: item.businessItemSku,
        sourceUnit: item.businessItemMeasurementUnit,
        quantity,
        onHand: Number(item.stockLevel),
        onHandAfter: Number(item.stockLevel) - quantity,
      })),
    });
  })
  .post(base, sends, async (c) => {
    const body = await readBody(c);
    const clientReference = textOrNull(body.clientReference);
    const from = c.get('store');
    const world = c.get('world');
    // A repeated request with the same reference from the same store gets the first transfer back,
    // so its stock doesn't leave twice. Without a reference the search is skipped and each request
    // sends anew.
    const earlier =
      clientReference &&
      world.stockTransfers.find(
        (transfer) => transfer.from === from && transfer.clientReference === clientReference,
      );
    // The checks run only for a new transfer. On a repeat the stock has already left, and
    // linesToSend could refuse what was sent correctly the first time. Both checks finish before
    // sendTransfer moves anything.
    const transfer =
      earlier ||
      sendTransfer(world, {
        from,
        to: destinationOf(c, body),
        lines: linesToSend(c, body),
        byName: c.get('member').name,
        notes: textOrNull(body.notes),
        clientReference,
      });
    return done(c, { stockTransfer: transferAnswer(c, transfer) }, 'Transfer sent');
  })
  .get(base, (c) => {
    const store = c.get('store');
    const direction = c.req.query('direction');
    // Any direction other than 'in' or 'out', or none, shows both.
    const found = c
      .get('world')
      .stockTransfers.where(
        ({ from, to }) =>
          (from === store && direction !== 'in') || (to === store && direction !== 'out'),
      );
    return pageOf(c, found);
  })
  .get(`${base}/incoming`, receives, (c) => pageOf(c, waitingFor(c)))
  .get(`${base}/incoming/count`, receives, (c) => done(c, { inTransit: waitingFor(c).length }))
  .get(`${base}/incoming/:id`, receives, (c) => {
    // The route for the count is registered before this one, because Hono tries routes in that
    // order and `:id` would match 'count' as well. The items go along so that each line can
    // suggest its twin in this store.
    const items = itemsOf(c.get('world'), c.get('store'));
    return done(c, {
      stockTransfer: transferAnswer(c, transferOf(c, 'to'), items),
      businessItems: items.map((item) => itemAnswer(c, item)),
      taxProfile: taxProfileOf(c.get('store')),
    });
  })
  .post(`${base}/incoming/:id/accept`, receives, async (c) => {
    const transfer = inTransit(transferOf(c, 'to'));
    // Must come before endTransfer, which reads the destination and the received quantity from the
    // lines. If a line is refused here, the transfer stays in transit and can be accepted later.
    receiveLines(c.get('world'), transfer, await readBody(c));
    endTransfer(c.get('world'), transfer, 'received', c.get('member').name);
    return done(c, { stockTransfer: transferAnswer(c, transfer) }, 'Transfer received');
  })
  .post(`${base}/incoming/:id/reject`, receives, async (c) => {
    const transfer = inTransit(transferOf(c, 'to'));
    transfer.rejectReason = textOrNull((await readBody(c)).reason);
    // The whole quantity of each line goes back to the sending store; a rejection can't cover only
    // some lines.
    endTransfer(c.get('world'), transfer, 'rejected', c.get('member').name);
    return done(c, {}, 'Transfer rejected');
  })
  .get(`${base}/:id`, (c) => done(c, { stockTransfer: transferAnswer(c, transferOf(c, 'either')) }))
  .post(`${base}/:id/cancel`, sends, (c) => {
    // Only the sending store can cancel, and only until the other store has accepted or rejected.
    const transfer = inTransit(transferOf(c, 'from'));
    endTransfer(c.get('world'), transfer, 'cancelled', c.get('member').name);
    return done(c, { stockTransfer: transferAnswer(c, transfer) }, 'Transfer cancelled');
  });
