/*
 * Spreads stock over further places and shows goods on their way. Centers are made and stocked
 * first, then goods move between them, and last the hardware store sends three transfers to the
 * market, each left in a different state. Goods are chosen by name from the items of the two
 * stores. Each step takes stock that earlier ones put in place, and the dates are set by hand so
 * that the history spans several days.
 */
import { moveBetweenCenters } from '../centers/centerMoves';
import { newCenter, primaryOf } from '../centers/centerStock';
import { daysAgo, HOUR, timeText } from '../clock';
import { countsStock, moveStock } from '../items/stock';
import type { Item, StorageCenter, Store, World } from '../records';
import { receiveLines } from '../transfers/transferLines';
import { endTransfer, sendTransfer } from '../transfers/transfers';

interface SampleCenter {
  name: string;
  location: string;
  notes?: string;
  /** Every so many of the store's items lie here too. */
  every: number;
  /** How much of each, in multiples of its reorder level. */
  times: number;
}

/**
 * A store with its own items; goods of another store must not be mixed in, since centers are
 * stocked straight from this list.
 */
interface StockedStore {
  store: Store;
  items: readonly Item[];
}

/** A further place of a store, with stock that isn't sold until it is moved. */
const addCenter = (
  world: World,
  { store, items }: StockedStore,
  { name, location, notes, every, times }: SampleCenter,
): StorageCenter => {
  const center = world.centers.add((id) =>
    newCenter(id, store, {
      storageCenterName: name,
      storageCenterLocation: location,
      storageCenterNotes: notes ?? null,
    }),
  );
  // The place is counted after the filter, so services don't use one up. With every = 2 the items
  // at 0, 2, 4 and so on get stock; with a reorder level of 10 and times = 4 that is 40 each.
  items.filter(countsStock).forEach((item, at) => {
    const quantity = Number(item.businessItemStockLevelWarningQty) * times;
    if (at % every === 0) moveStock(world, item, '06', quantity, {}, center);
  });
  return center;
};

const morning = (back: number): string => timeText(new Date(daysAgo(back).getTime() + 9 * HOUR));

/**
 * Lines come in the order of the items, not of the wanted names. A name that no item has, or a
 * quantity of 0, gives no line and no error.
 */
const linesOf = (items: readonly Item[], wanted: Record<string, number>) =>
  items.flatMap((item) => {
    const quantity = wanted[item.businessItemName];
    return quantity ? [{ item, quantity }] : [];
  });

interface Sample {
  owner: string;
  market: StockedStore;
  tools: StockedStore;
}

/** Storage centers, moves between them, and transfers between the stores in every state. */
export const addStorage = (world: World, { owner, market, tools }: Sample): void => {
  const warehouse = addCenter(world, market, {
    name: 'Makeni Warehouse',
    location: 'Makeni, Lusaka',
    notes: 'Ask Joseph for the key.',
    every: 2,
    times: 4,
  });
  const backRoom = addCenter(world, market, {
    name: 'Back Room',
    location: 'Behind the shop',
    every: 5,
    times: 1,
  });
  addCenter(world, tools, {
    name: 'Kamwala Yard',
    location: 'Yard 12, Kamwala',
    every: 3,
    times: 3,
  });

  // The store's primary center, which the moves below treat as the shop itself.
  const shop = primaryOf(world, market.store);
  const move = (
    back: number,
    from: StorageCenter,
    to: StorageCenter,
    wanted: Record<string, number>,
  ) =>
    moveBetweenCenters(world, {
      storeId: market.store.storeId,
      from,
      to,
      lines: linesOf(market.items, wanted),
      userName: owner,
      createdAt: morning(back),
      notes: to === shop ? 'Weekly top-up for the shop' : null,
    });
  // The Exercise Book is at place 31, no multiple of 5, so the back room has none before this
  // move.
  move(9, shop, backRoom, { 'Exercise Book': 20 });
  // Both goods are at even places, so the warehouse holds them: 48 packs of rice and 40 bags of
  // meal, enough for 6 and 4.
  move(4, warehouse, shop, { 'White Rice 2 kg': 6, 'Breakfast Meal 10 kg': 4 });

  const send = (back: number, wanted: Record<string, number>, notes?: string) =>
    sendTransfer(world, {
      from: tools.store,
      to: market.store,
      lines: linesOf(tools.items, wanted),
      byName: owner,
      at: morning(back),
      notes,
    });
  // Sent twelve days ago, and followed through to its receipt the next morning.
  const received = send(12, { 'LED Bulb 9 W': 12, 'Claw Hammer': 1 });
  // Two pieces get lost from larger lines: of 12 bulbs 10 arrive, while the single hammer arrives
  // whole. The market doesn't sell these goods yet, so they are to be created there.
  receiveLines(world, received, {
    lines: received.lines.map(({ stockTransferItemId, quantity }) => ({
      stockTransferItemId,
      receivedQuantity: quantity > 2 ? quantity - 2 : quantity,
      createInDestination: true,
      shortReason: 'damaged',
    })),
  });
  // Comes after the lines are received, since it closes the transfer with what they hold.
  endTransfer(world, received, 'received', owner, morning(11));
  endTransfer(world, send(6, { 'Paint Roller': 3 }), 'cancelled', owner, morning(6));
  // Not ended, so it stays on its way.
  send(1, { 'LED Bulb 9 W': 10, 'Tape Measure 5 m': 4 }, 'For the shelf by the door');
};
