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
  const isOnlineOnly = isZraStore(state.deriziZudire.activeStore);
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
  const things = named({ Sales: seesSales, products: seesItems, 'making sales': sells });
  const [first = '', ...others] = things;
  const verb = things.length === 1 && sells ? 'works' : 'work';
  const sentences = named({
    [`${inWords([first.charAt(0).toUpperCase() + first.slice(1), ...others])} ${verb} offline`]:
      things.length > 0,
    'Selling needs the network': sellsOnlineOnly,
  });
  return sentences.join('. ') || 'This store needs the network';
}

/** "While offline you can make sales, and see products and sales." */
export function mayDoOfflineText({ seesSales, seesItems, sells }: OfflineUse): string {
  const seen = named({ products: seesItems, sales: seesSales });
  const deeds = named({ 'make sales': sells, [`see ${inWords(seen)}`]: seen.length > 0 });
  return deeds.length > 0
    ? `While offline you can ${deeds.join(', and ')}.`
    : 'Nothing in this store works offline.';
}
