import { isOfflineScreen } from '../../offline/offlineSales';
import type { StoreNavigation, StoreNavigationItem } from '../../state/records';

export interface StoreDrawerEntry {
  /** The service's key of the screen, and the name of its route. */
  route: string;
  label: string;
  icon: string;
  sectionTitle?: string;
  /** The menu refuses it while the app is offline. */
  needsInternet?: boolean;
}

/** Keeps the menu from being empty when the service names no screen that this app has. */
export const HOME_ENTRY: StoreDrawerEntry = { route: 'home', label: 'Home', icon: 'home' };

/** For who may not see the sales, but has some of their own that were refused. */
const REFUSED_SALES_ENTRY: StoreDrawerEntry = {
  route: 'sales',
  label: 'Sales',
  icon: 'cash-register',
  sectionTitle: 'Not sent',
};

const placeOf = ({ sortOrder }: StoreNavigationItem): number => {
  const place = Number(sortOrder ?? Number.NaN);
  return Number.isNaN(place) ? Number.POSITIVE_INFINITY : place;
};

/** Subtracting would give no order between two entries without a place. */
const byPlace = (a: StoreNavigationItem, b: StoreNavigationItem): number =>
  placeOf(a) === placeOf(b) ? 0 : placeOf(a) < placeOf(b) ? -1 : 1;

/** The menu as the service lays it out for this user, without the screens that this app lacks. */
export function storeDrawerEntries(
  navigation: StoreNavigation | null,
  isOffline: boolean,
  hasScreen: (route: string) => boolean,
  hasRefusedSales = false,
): StoreDrawerEntry[] {
  const entries = new Map<string, StoreDrawerEntry>();
  for (const { title, items } of navigation?.sections ?? []) {
    for (const item of [...(items ?? [])].sort(byPlace)) {
      const route = item.target?.screen;
      // A route exists once, so a second entry for a screen is left out.
      if (!route || !hasScreen(route) || entries.has(route)) continue;
      entries.set(route, {
        route,
        label: item.label,
        icon: item.icon,
        sectionTitle: title,
        needsInternet: isOffline && !isOfflineScreen(route),
      });
    }
  }
  if (hasRefusedSales && !entries.has('sales')) entries.set('sales', REFUSED_SALES_ENTRY);
  // Who has no list of sales starts each sale from there.
  const home = entries.get('home');
  if (home && !entries.has('sales')) home.needsInternet = false;
  return [...entries.values()];
}

/** Offline the menu opens where one can work. */
export function firstRoute(entries: readonly StoreDrawerEntry[], isOffline: boolean): string {
  const sales = isOffline && entries.find(({ route }) => route === 'sales');
  return (sales || entries[0] || HOME_ENTRY).route;
}
