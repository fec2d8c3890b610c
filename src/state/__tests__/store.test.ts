/*
 * Checks which parts of the app state survive each list of resets, and how a few slices answer
 * their own actions. Each test works on newly created stores, so nothing carries over from one to
 * the next. The resets meet two kinds of starting state: one with a marker in every field, which
 * shows exactly what a list leaves untouched, and one filled through the slices' own actions,
 * which shows the values that result.
 */
import { APP_BOOTING_STATE } from '../appStates';
import type {
  AssistantInvitation,
  Sale,
  Store,
  StoreAssistant,
  StoreDashboardSummary,
} from '../records';
import {
  resetsForAnotherStore,
  resetsForBoot,
  resetsForLeavingStore,
  resetsForSessionEnd,
  resetsForSignOut,
} from '../resets';
import { readStoreDashboard } from '../rules';
import { setChats } from '../slices/aiChatSlice';
import {
  setActiveStore,
  setActiveStoreDashboard,
  setActiveStoreStatistics,
  setStores,
} from '../slices/deriziZudireSlice';
import { addNotices, setOffline, setOnline } from '../slices/offlineSlice';
import { setSales } from '../slices/saleSlice';
import { setAssistants, setMyAssistantInvitations } from '../slices/storeAssistantsSlice';
import { setStoreTypes } from '../slices/storeTypesSlice';
import { createAppStore, type RootState } from '../store';

const lusaka: Store = { storeId: 12, storeName: 'Lusaka' };
const ndola: Store = { storeId: 40, storeName: 'Ndola' };
const dashboard = readStoreDashboard({}) as StoreDashboardSummary;
const askedOn = { year: 2026, month: 3, day: 5 };

/**
 * The store is opened before its dashboard and people are put in: a dashboard is dropped unless
 * the store with its id is open, and opening a different store empties the assistants and chats.
 */
function openStoreInUse() {
  const store = createAppStore();
  store.dispatch(setStores([lusaka, ndola]));
  store.dispatch(setActiveStore(lusaka));
  store.dispatch(setActiveStoreStatistics({ totalProducts: 3, askedOn }));
  store.dispatch(setActiveStoreDashboard({ storeId: 12, dashboard, askedOn }));
  store.dispatch(setAssistants([{ storePersonnelId: 1 } as StoreAssistant]));
  store.dispatch(
    setMyAssistantInvitations([{ storePersonnelRequestId: 2 } as AssistantInvitation]),
  );
  store.dispatch(setChats([{ aiChatId: 3, chatTitle: 'Sales', createdAt: '', updatedAt: '' }]));
  store.dispatch(setSales([{ saleId: 4 } as Sale]));
  store.dispatch(setStoreTypes([]));
  store.dispatch(setOffline('2025-03-05T10:00:00.000Z'));
  store.dispatch(addNotices(['A cancelled sale went through']));
  return store;
}

test('a fresh start waits for the boot with nobody signed in', () => {
  const state = createAppStore().getState();
  expect(state.app).toEqual({
    appState: APP_BOOTING_STATE,
    appInitialRoute: 'AppBootingScreen',
    sessionEndedMessage: null,
  });
  expect(state.auth).toEqual({ user: null, accessToken: null });
});

/** What resets leave of a state that is full: slices, or fields of a slice that is emptied in part. */
function leftBy(resets: typeof resetsForBoot): string[] {
  // Each field gets the text 'full' whatever its type, so it keeps that text unless a reset writes
  // to it. The keys come from a fresh state, so a new slice or field takes part by itself.
  const full = Object.entries(createAppStore().getState()).map(([slice, fields]) => [
    slice,
    Object.fromEntries(Object.keys(fields).map((field) => [field, 'full'])),
  ]);
  const store = createAppStore(Object.fromEntries(full) as RootState);
  for (const reset of resets) store.dispatch(reset());
  return Object.entries(store.getState()).flatMap(([slice, fields]) => {
    const left = Object.keys(fields).filter((field) => Object(fields)[field] === 'full');
    // A slice untouched in every field goes by its bare name, one emptied in part as 'slice.field'
    // for each field left, and one emptied entirely adds nothing. Leaving a store gives plain
    // 'aiChats' but 'deriziZudire.activeStoreStatistics'.
    const isWhole = left.length === Object.keys(fields).length;
    return isWhole ? slice : left.map((field) => `${slice}.${field}`);
  });
}

/**
 * Expected to survive all five lists, even the sign-out, so emptying 'auth' is not the work of
 * these resets. The deriziZudire fields are named singly because the dashboard in that slice is
 * emptied each time.
 */
const userAndStores = [
  'app',
  'appUpdate',
  'auth',
  'accountRecoverySlice',
  'deriziZudire.stores',
  'deriziZudire.storesImAssisting',
  'deriziZudire.activeStore',
];
const sameForAll = ['storeTypes', 'zraReference'];
const usersOwn = ['offline', 'recentlyOpenedStores'];
const peopleAndChats = ['storeAssistants', 'aiChats'];
const rights = ['storeNavigation', 'integrations'];

test.each([
  [
    'another store',
    resetsForAnotherStore,
    [...sameForAll, ...usersOwn, 'storeAssistants.myStoreAssistantInvitations'],
  ],
  [
    'the list of stores',
    resetsForLeavingStore,
    [...sameForAll, ...usersOwn, ...peopleAndChats, 'deriziZudire.activeStoreStatistics'],
  ],
  ['a start', resetsForBoot, [...usersOwn, ...peopleAndChats, ...rights]],
  ['a sign-out', resetsForSignOut, [...sameForAll, 'offline', 'zra', ...rights]],
  [
    'a refused session',
    resetsForSessionEnd,
    [...sameForAll, 'offline.isOffline', 'offline.offlineSince'],
  ],
])('for %s, `resets.ts` empties each slice but those named here', (_, resets, kept) => {
  // Sorting both sides makes only membership count. A slice added to the state fails here until
  // each list either resets it or names it as kept.
  expect(leftBy(resets).sort()).toEqual([...userAndStores, ...kept].sort());
});

test('signing out and a refused session leave nothing of one user for the next', () => {
  for (const resets of [resetsForSignOut, resetsForSessionEnd]) {
    const store = openStoreInUse();
    for (const reset of resets) store.dispatch(reset());
    const { storeAssistants, aiChats, deriziZudire, sales } = store.getState();
    // Comparing with a fresh state covers every field of the three slices, the user's own
    // invitations included.
    const fresh = createAppStore().getState();
    expect({ storeAssistants, aiChats, sales }).toEqual({
      storeAssistants: fresh.storeAssistants,
      aiChats: fresh.aiChats,
      sales: fresh.sales,
    });
    expect(deriziZudire.activeStoreStatistics).toBeNull();
  }
});

test('a refused session also empties the offline state, all but the mark itself', () => {
  const store = openStoreInUse();
  for (const reset of resetsForSessionEnd) store.dispatch(reset());
  expect(store.getState().offline).toMatchObject({
    isOffline: true,
    offlineSince: '2025-03-05T10:00:00.000Z',
    notices: [],
  });
});

test('the boot forgets the store types, which the end of a session keeps', () => {
  const store = openStoreInUse();
  for (const reset of resetsForSessionEnd) store.dispatch(reset());
  // The list of types was set empty, so isLoaded is what tells a kept slice from an emptied one.
  expect(store.getState().storeTypes.isLoaded).toBe(true);
  for (const reset of resetsForBoot) store.dispatch(reset());
  expect(store.getState().storeTypes.isLoaded).toBe(false);
});

test('leaving a store keeps its people and figures for coming back, another store never gets them', () => {
  const store = openStoreInUse();
  for (const reset of resetsForLeavingStore) store.dispatch(reset());
  expect(store.getState().sales.sales).toEqual([]);
  // These resets don't close the store: lusaka stays active with its statistics, while its
  // dashboard goes.
  expect(store.getState().deriziZudire).toMatchObject({
    activeStore: lusaka,
    activeStoreStatistics: { totalProducts: 3 },
    activeStoreDashboard: null,
  });

  // The text '12' and the number 12 name one store, so opening it again must not count as a change
  // of store.
  store.dispatch(setActiveStore({ ...lusaka, storeId: '12' }));
  expect(store.getState().storeAssistants.assistants).toHaveLength(1);

  // A different id drops the assistants, chats and statistics in this one dispatch. The
  // invitations are addressed to the user, not tied to the open store, and stay.
  store.dispatch(setActiveStore(ndola));
  const { storeAssistants, aiChats, deriziZudire } = store.getState();
  expect(storeAssistants.assistants).toEqual([]);
  expect(storeAssistants.myStoreAssistantInvitations).toHaveLength(1);
  expect(aiChats.chats).toEqual([]);
  expect(deriziZudire.activeStoreStatistics).toBeNull();
});

test('an action redraws only what it changed, and a repeated reset nothing at all', () => {
  const store = openStoreInUse();
  const before = store.getState();
  store.dispatch(setSales([]));
  // toBe compares references: an equal copy would satisfy toEqual, yet still redraw whatever
  // selects this slice.
  expect(store.getState().offline).toBe(before.offline);

  const everyReset = [...resetsForBoot, ...resetsForSessionEnd, ...resetsForLeavingStore];
  for (const reset of everyReset) store.dispatch(reset());
  // The first round brings the state to its emptied values, so the second must give back the very
  // same root object. A reset that puts a new empty array in place of an empty one would fail
  // here.
  const settled = store.getState();
  for (const reset of everyReset) store.dispatch(reset());
  expect(store.getState()).toBe(settled);
});

test('a dashboard is kept only for the open store, whose id may be a text', () => {
  const store = createAppStore();
  const dashboardNow = () => store.getState().deriziZudire.activeStoreDashboard;
  // No store is open yet, so this dashboard belongs to none and is dropped.
  store.dispatch(setActiveStoreDashboard({ storeId: 12, dashboard, askedOn }));
  expect(dashboardNow()).toBeNull();
  store.dispatch(setActiveStore({ ...lusaka, storeId: '12' }));
  // A dashboard of store 40 is dropped while 12 is open. The next one carries the number 12, which
  // matches the open store's text '12', and is kept.
  store.dispatch(setActiveStoreDashboard({ storeId: 40, dashboard, askedOn }));
  expect(dashboardNow()).toBeNull();
  store.dispatch(setActiveStoreDashboard({ storeId: 12, dashboard, askedOn }));
  expect(dashboardNow()).toEqual({ storeId: 12, dashboard, askedOn });
});

test('offline keeps the time of the first failure until the app is online again', () => {
  const store = createAppStore();
  store.dispatch(setOffline('10:00'));
  // Already offline since 10:00, so the later 10:05 must not replace it.
  store.dispatch(setOffline('10:05'));
  expect(store.getState().offline.offlineSince).toBe('10:00');
  store.dispatch(setOnline());
  expect(store.getState().offline).toMatchObject({ isOffline: false, offlineSince: null });
});
