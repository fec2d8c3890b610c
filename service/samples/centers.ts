import { newCenter } from '../centerStock';
import type { Item, StorageCenter, Store, World } from '../records';
import { countsStock, moveStock } from '../stock';

interface SampleCenter {
  name: string;
  location: string;
  notes?: string;
  /** Every so many of the store's items lie here too. */
  every: number;
  /** How much of each, in multiples of its reorder level. */
  times: number;
}

/** A further place of a store, with stock that isn't sold until it is moved. */
export const addCenter = (
  world: World,
  store: Store,
  items: readonly Item[],
  { name, location, notes, every, times }: SampleCenter,
): StorageCenter => {
  const center = world.centers.add((id) =>
    newCenter(id, store, {
      storageCenterName: name,
      storageCenterLocation: location,
      storageCenterNotes: notes ?? null,
    }),
  );
  items.filter(countsStock).forEach((item, at) => {
    const quantity = Number(item.businessItemStockLevelWarningQty) * times;
    if (at % every === 0) moveStock(world, item, '06', quantity, {}, center);
  });
  return center;
};
