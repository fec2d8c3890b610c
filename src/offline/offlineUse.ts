import { selectAccessControl } from '../state/accessRights';
import { inWords } from '../state/counted';
import type { RootState } from '../state/store';
import { isZraStore } from './offlineSales';

/** What the user can do in the open store while the app is offline. */
export interface OfflineUse {
  seesSales: boolean;
  seesItems: boolean;
  sells: boolean;
  /** Whoever may sell there can only do so online. */
  sellsOnlineOnly: boolean;
}

export function offlineUse(state: RootState): OfflineUse {
  const { canUserDo } = selectAccessControl(state);
  const may = (feature: string) => state.storeNavigation.navigation === null || canUserDo(feature);
  const { mustOpenShift, currentShift } = state.shifts;
  // A shift can only be opened online.
  const lacksShift = mustOpenShift === true && currentShift === null;
  const isOnlineOnly = lacksShift || isZraStore(state.deriziZudire.activeStore);
  return {
    seesSales: may('sale.list'),
    seesItems: may('businessItem.list'),
    sells: may('sale.create') && !isOnlineOnly,
    sellsOnlineOnly: may('sale.create') && isOnlineOnly,
  };
}

const named = (parts: Record<string, boolean>): string[] =>
  Object.keys(parts).filter((name) => parts[name]);

/** "Sales, products and making sales work offline". */
export function worksOfflineText({ seesSales, seesItems, sells, sellsOnlineOnly }: OfflineUse) {
  if (sellsOnlineOnly) return 'Selling needs the network';
  const things = named({ sales: seesSales, products: seesItems, 'making sales': sells });
  if (things.length === 0) return 'This store needs the network';
  const text = inWords(things);
  const verb = text === 'making sales' ? 'works' : 'work';
  return `${text.charAt(0).toUpperCase()}${text.slice(1)} ${verb} offline`;
}

/** "While offline you can make sales, and see products and sales." */
export function mayDoOfflineText({ seesSales, seesItems, sells }: OfflineUse): string {
  const seen = named({ products: seesItems, sales: seesSales });
  const deeds = named({ 'make sales': sells, [`see ${inWords(seen)}`]: seen.length > 0 });
  return deeds.length > 0
    ? `While offline you can ${deeds.join(', and ')}.`
    : 'Nothing in this store works offline.';
}
