import type { Store } from '../state/records';

/** An exclusive assistant's account can't open a store of its own. */

export const EXCLUSIVE_SWITCH_LABEL = 'Exclusive access';
export const EXCLUSIVE_SWITCH_HELP =
  "This person can't open their own store on Pembra with this account while they work here.";
export const EXCLUSIVE_TAG = 'Exclusive';
export const EXCLUSIVE_INVITE_LINE = "Accepting means this account can't open its own store.";
export const ASSISTED_STORES_TITLE = "Stores I'm assisting";
export const EXCLUSIVE_STORES_EMPTY = 'This account works only for the stores you assist.';

export const isOn = (flag: unknown): boolean =>
  flag === true || flag === 1 || flag === '1' || flag === 'true';

export const isExclusiveAccount = (assistedStores: readonly Store[]): boolean =>
  assistedStores.some(({ personnelExclusive }) => isOn(personnelExclusive));

/** Archived stores can't be opened any more. */
export const storesToOpen = (stores: readonly Store[]): Store[] =>
  stores.filter(({ storeStatus }) => storeStatus !== 'archived');

/** Whoever has no store of their own looks for those that they assist, also where they may open one. */
export const onlyAssists = (own: readonly Store[], assisted: readonly Store[]): boolean =>
  isExclusiveAccount(assisted) ||
  (storesToOpen(own).length === 0 && storesToOpen(assisted).length > 0);
