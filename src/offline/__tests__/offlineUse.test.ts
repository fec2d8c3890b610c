/*
 * Checks what the app promises to work offline. The tests put a store, the user's rights and
 * sometimes a shift into the real Redux store, then turn its state into a headline and a sentence
 * through offlineUse.
 */
import type { Shift, Store, StoreNavigation } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { currentShiftAnswered, setCurrentShift } from '../../state/slices/shiftsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { mayDoOfflineText, offlineUse, worksOfflineText } from '../offlineUse';

const SEES_ALL = ['sale.list', 'businessItem.list'];

// The tax status "approved" rules out selling offline, but the headline mentions that just to
// users with the right to sell: the third case may not sell anyway and reads as if nothing were
// missing.
test.each([
  [
    [...SEES_ALL, 'sale.create'],
    '',
    'Sales, products and making sales work offline',
    'While offline you can make sales, and see products and sales.',
  ],
  [
    [...SEES_ALL, 'sale.create'],
    'approved',
    'Selling needs the network',
    'While offline you can see products and sales.',
  ],
  [
    ['businessItem.list'],
    'approved',
    'Products work offline',
    'While offline you can see products.',
  ],
  [['sale.create'], '', 'Making sales works offline', 'While offline you can make sales.'],
  [[], '', 'This store needs the network', 'Nothing in this store works offline.'],
])(
  'with the rights %j, tax status "%s", says what works offline',
  (features, storeZraStatus, works, may) => {
    // The Redux store is shared by all cases, so each one sets both parts again.
    store.dispatch(setActiveStore({ storeId: 3, storeZraStatus } as Store));
    store.dispatch(setStoreNavigation({ features } as StoreNavigation));
    const use = offlineUse(store.getState());
    expect([worksOfflineText(use), mayDoOfflineText(use)]).toEqual([works, may]);
  },
);

test('promises selling offline to nobody who would have to open a shift first', () => {
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  store.dispatch(setStoreNavigation({ features: ['sale.create'] } as StoreNavigation));
  // The right to sell is there, but a shift is required and none is open. Setting an open shift
  // below is enough to bring the promise back.
  store.dispatch(currentShiftAnswered({ shift: null, mustOpenShift: true }));
  expect(worksOfflineText(offlineUse(store.getState()))).toBe('Selling needs the network');
  store.dispatch(setCurrentShift({ shiftStatus: 'open' } as Shift));
  expect(worksOfflineText(offlineUse(store.getState()))).toBe('Making sales works offline');
});
