import type { UnknownAction } from '@reduxjs/toolkit';
import { savedCopies } from '../../offline/savedCopies';
import { turns } from '../../offline/turns';
import { logs } from '../../platform/log';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import type { BusinessItem, BusinessItemInventory } from '../../state/records';
import { readSavedStockLevels, withStockLevels } from '../../state/rules';
import { businessItemsInventorySlice } from '../../state/slices/businessItemsInventorySlice';
import { businessItemsSlice } from '../../state/slices/businessItemsSlice';

export const itemsCopy = (storeId: RecordId) => `store:${storeId}:businessItems`;
export const inventoryCopy = (storeId: RecordId) => `store:${storeId}:inventory`;

/** What the service has done to items, as the actions that show it. They change any other list alike. */
export type ItemChanges = readonly UnknownAction[];

const itemsAfter = (changes: ItemChanges, businessItems: BusinessItem[]): BusinessItem[] =>
  changes.reduce(businessItemsSlice.reducer, {
    ...businessItemsSlice.getInitialState(),
    businessItems,
  }).businessItems;

const stockAfter = (changes: ItemChanges, businessItemsInventory: BusinessItemInventory[]) =>
  changes.reduce(businessItemsInventorySlice.reducer, {
    ...businessItemsInventorySlice.getInitialState(),
    businessItemsInventory,
  }).businessItemsInventory;

/** The answers that are on their way, each with the changes that it may be older than. */
const awaited = new Set<{ storeId: RecordId; changes: UnknownAction[] }>();

export interface Newest {
  items: (answered: BusinessItem[]) => BusinessItem[];
  stock: (answered: BusinessItemInventory[]) => BusinessItemInventory[];
}

/** Runs a load, which by `newest` puts into its answer what has changed since it asked. */
export async function withChangesSince(
  storeId: RecordId,
  load: (newest: Newest) => Promise<void>,
): Promise<void> {
  const answer = { storeId, changes: [] };
  awaited.add(answer);
  try {
    await load({
      items: (answered) => itemsAfter(answer.changes, answered),
      stock: (answered) => stockAfter(answer.changes, answered),
    });
  } finally {
    awaited.delete(answer);
  }
}

/** The items' copy takes the levels of the stock's copy. */
export const keepLevelsInItems = (storeId: RecordId): Promise<void> =>
  savedCopies
    .change(
      itemsCopy(storeId),
      (items, stock) =>
        Array.isArray(items)
          ? withStockLevels(items, readSavedStockLevels(stock).productsInventory)
          : items,
      inventoryCopy(storeId),
    )
    .catch(logs('Could not update the saved stock levels'));

/** For all that reads the copies to show them or to change them. */
export const inTurn = turns();

/** A reload that fails, or an answer from before, must not bring back what was. */
export async function keepItemChanges(storeId: RecordId, changes: ItemChanges): Promise<void> {
  for (const answer of awaited) {
    if (sameAsNumbers(answer.storeId, storeId)) answer.changes.push(...changes);
  }
  await inTurn(async () => {
    await savedCopies.change(itemsCopy(storeId), (saved) =>
      Array.isArray(saved) ? itemsAfter(changes, saved) : saved,
    );
    await savedCopies.change(inventoryCopy(storeId), (saved) => {
      const { productsInventory, stockTotals } = readSavedStockLevels(saved);
      const changed = stockAfter(changes, productsInventory);
      // A new price, say, leaves the stock alone, and the copy is long.
      return changed === productsInventory ? saved : { productsInventory: changed, stockTotals };
    });
  }).catch(logs('Could not update the saved item list'));
}
