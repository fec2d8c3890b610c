import type { RecordId } from '../state/ids';

/** The name of an item while a change of it is on its way. */
export const itemThing = (storeId: RecordId, itemId: RecordId | undefined): string =>
  `item:${storeId}:${itemId}`;

/** The same for one that has no id yet: whoever enters it a second time would make its twin. */
export const newItemThing = (storeId: RecordId, name: string): string =>
  `new item:${storeId}:${name.trim().toLowerCase()}`;
