/*
 * Builds storage centers, finds them for a store or a request, and reads what they hold. The
 * primary center's stock sits on the items and its movements on the world, while other centers
 * keep both themselves; `stockIn` and `movementsIn` hide that split. Ids from requests pass
 * through `centerOf`, which holds them to the current store, or `activeCenterOf`, which also
 * refuses archived centers.
 */
import type { Context } from 'hono';
import { type Env, Refusal } from '../answers';
import { idOf, textOf } from '../input';
import type { Item, StockMovements, StorageCenter, Store, World } from '../records';

/**
 * `about` can replace the defaults, but the id and the store come last and stand. The maps are
 * made anew on each call, so two centers don't share stock.
 */
export const newCenter = (
  storageCenterId: number,
  store: Store,
  about: Partial<StorageCenter> & { storageCenterName: string },
): StorageCenter => ({
  storageCenterLocation: null,
  storageCenterNotes: null,
  storageCenterIsPrimary: 0,
  storageCenterStatus: 'active',
  lastMoveAt: null,
  stock: new Map(),
  stockMovements: new Map(),
  ...about,
  storageCenterId,
  storeId: store.storeId,
});

export const primaryCenter = (storageCenterId: number, store: Store): StorageCenter =>
  newCenter(storageCenterId, store, {
    storageCenterName: store.storeName,
    storageCenterLocation: store.storeAddress || null,
    storageCenterIsPrimary: 1,
  });

/** The primary center first, as every store has one from its first day. */
export const centersOf = (world: World, store: Store): StorageCenter[] =>
  world.centers.where((center) => center.storeId === store.storeId);

/**
 * Throws a plain `Error`, not a `Refusal`: a store without a primary center is broken data, not a
 * mistake in the request.
 */
export const primaryOf = (world: World, store: Store): StorageCenter => {
  const primary = centersOf(world, store).find((center) => center.storageCenterIsPrimary === 1);
  if (!primary) throw new Error(`Store ${store.storeId} has no primary storage center`);
  return primary;
};

/**
 * Outside the primary center, an item without an entry counts as 0, so a new center needs no rows
 * for its items.
 */
export const stockIn = (center: StorageCenter, item: Item): number =>
  center.storageCenterIsPrimary
    ? Number(item.stockLevel)
    : (center.stock.get(item.businessItemId) ?? 0);

export const movementsIn = (world: World, center: StorageCenter): StockMovements =>
  center.storageCenterIsPrimary ? world.stockMovements : center.stockMovements;

export const centerOf = (c: Context<Env>, id: unknown): StorageCenter => {
  const center = c.get('world').centers.get(idOf(id));
  // A center that doesn't exist has no `storeId`, so it fails here in the same way as one of
  // another store.
  if (center?.storeId !== c.get('store').storeId) {
    throw new Refusal(404, 'This storage center is not in this store.');
  }
  return center;
};

export const activeCenterOf = (c: Context<Env>, id: unknown): StorageCenter => {
  const center = centerOf(c, id);
  if (center.storageCenterStatus === 'archived') {
    throw new Refusal(422, `${center.storageCenterName} is archived. Pick another storage center.`);
  }
  return center;
};

/** The center that a request names in `storageCenterId`; the primary one when it names none. */
export const centerFrom = (c: Context<Env>, id: unknown): StorageCenter =>
  textOf(id) === '' ? primaryOf(c.get('world'), c.get('store')) : activeCenterOf(c, id);
