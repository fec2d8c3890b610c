/*
 * Checks how the menu sent by the service becomes the entries of the drawer, and which of them
 * opens first. Everything runs on plain objects, with a predicate in place of the app's real list
 * of routes.
 */
import type { StoreNavigation } from '../../state/records';
import { firstRoute, storeDrawerEntries } from '../drawer/storeDrawerEntries';

/**
 * The cast lets tests pass text or nothing as the sort order, as a service might.
 */
const item = (screen: string, sortOrder?: unknown) => ({
  label: screen,
  icon: 'home',
  sortOrder: sortOrder as number,
  target: { screen },
});

const known = ['home', 'sales', 'businessItems', 'reports'];

const menu = (sections: StoreNavigation['sections'], isOffline = false) =>
  storeDrawerEntries({ sections }, isOffline, (route) => known.includes(route));

test('keeps the order of the sections, and sorts within them', () => {
  // In A the text '1' sorts as a number before 3, and 'last', being no number, goes to the end. In
  // B the unknown and the empty route are skipped, and sales is left out because A already has it.
  const entries = menu([
    { title: 'A', items: [item('reports', 'last'), item('sales', 3), item('home', '1')] },
    {
      title: 'B',
      items: [item('unknown', 0), item('sales', 0), item('', 0), item('businessItems', 0)],
    },
  ]);
  expect(entries.map(({ route, sectionTitle }) => `${sectionTitle} ${route}`)).toEqual([
    'A home',
    'A sales',
    'A reports',
    'B businessItems',
  ]);
  expect(storeDrawerEntries(null, false, () => true)).toEqual([]);
});

test('offline it opens on the sales and refuses what needs the service', () => {
  const sections = [{ title: 'A', items: [item('home'), item('sales'), item('reports')] }];
  const entries = menu(sections, true);
  expect(entries.map(({ needsInternet }) => needsInternet)).toEqual([true, false, true]);
  expect(firstRoute(entries, true)).toBe('sales');
  expect(firstRoute(entries, false)).toBe('home');
  expect(firstRoute([], true)).toBe('home');

  // Without a sales entry home has to work offline, otherwise the drawer would have nothing to
  // open on.
  const withoutSales = menu([{ title: 'A', items: [item('home'), item('reports')] }], true);
  expect(withoutSales.map(({ needsInternet }) => needsInternet)).toEqual([false, true]);
});

test('leads to sales that were refused also without the right to see the others', () => {
  // The last argument says that there are refused sales. It adds a sales entry at the end, but
  // only where the menu has none, so no route appears twice.
  const refused = (sections: StoreNavigation['sections']) =>
    storeDrawerEntries({ sections }, false, () => true, true).map(({ route }) => route);
  expect(refused([{ title: 'A', items: [item('home')] }])).toEqual(['home', 'sales']);
  expect(refused([{ title: 'A', items: [item('sales'), item('home')] }])).toEqual([
    'sales',
    'home',
  ]);
});
