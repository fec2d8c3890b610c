import {
  combineReducers,
  configureStore,
  isAction,
  type Middleware,
  type UnknownAction,
} from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { sameAsNumbers } from './ids';
import { resetsForAnotherStore } from './resets';
import { accountRecoverySlice } from './slices/accountRecoverySlice';
import { aiChatSlice } from './slices/aiChatSlice';
import { appSlice } from './slices/appSlice';
import { appUpdateSlice } from './slices/appUpdateSlice';
import { authenticationSlice } from './slices/authenticationSlice';
import { businessItemsInventorySlice } from './slices/businessItemsInventorySlice';
import { businessItemsSlice } from './slices/businessItemsSlice';
import { customersSlice } from './slices/customersSlice';
import { deriziZudireSlice, setActiveStore } from './slices/deriziZudireSlice';
import { draftsSlice } from './slices/draftsSlice';
import { expensesSlice } from './slices/expensesSlice';
import { integrationsSlice } from './slices/integrationsSlice';
import { mobileMoneyProvidersSlice } from './slices/mobileMoneyProvidersSlice';
import { newPurchaseDataSlice } from './slices/newPurchaseDataSlice';
import { newPurchasesReturnDataSlice } from './slices/newPurchasesReturnDataSlice';
import { newSaleDataSlice } from './slices/newSaleDataSlice';
import { newSalesReturnDataSlice } from './slices/newSalesReturnDataSlice';
import { offlineSlice } from './slices/offlineSlice';
import { purchaseSlice } from './slices/purchaseSlice';
import { purchasesReturnsSlice } from './slices/purchasesReturnsSlice';
import { recentlyOpenedStoresSlice } from './slices/recentlyOpenedStoresSlice';
import { saleSlice } from './slices/saleSlice';
import { salesReturnsSlice } from './slices/salesReturnsSlice';
import { shiftsSlice } from './slices/shiftsSlice';
import { storeAssistantsSlice } from './slices/storeAssistantsSlice';
import { storeNavigationSlice } from './slices/storeNavigationSlice';
import { storeTypesSlice } from './slices/storeTypesSlice';
import { suppliersSlice } from './slices/suppliersSlice';
import { zraReferenceSlice } from './slices/zraReferenceSlice';
import { zraSlice } from './slices/zraSlice';

const reducer = combineReducers({
  app: appSlice.reducer,
  auth: authenticationSlice.reducer,
  accountRecoverySlice: accountRecoverySlice.reducer,
  deriziZudire: deriziZudireSlice.reducer,
  businessItems: businessItemsSlice.reducer,
  businessItemsInventory: businessItemsInventorySlice.reducer,
  expenses: expensesSlice.reducer,
  sales: saleSlice.reducer,
  newSaleDataSlice: newSaleDataSlice.reducer,
  salesReturns: salesReturnsSlice.reducer,
  newSalesReturnDataSlice: newSalesReturnDataSlice.reducer,
  purchases: purchaseSlice.reducer,
  purchasesReturnsSlice: purchasesReturnsSlice.reducer,
  newPurchasesReturnDataSlice: newPurchasesReturnDataSlice.reducer,
  newPurchaseDataSlice: newPurchaseDataSlice.reducer,
  suppliersSlice: suppliersSlice.reducer,
  storeAssistants: storeAssistantsSlice.reducer,
  aiChats: aiChatSlice.reducer,
  storeTypes: storeTypesSlice.reducer,
  zra: zraSlice.reducer,
  zraReference: zraReferenceSlice.reducer,
  recentlyOpenedStores: recentlyOpenedStoresSlice.reducer,
  storeNavigation: storeNavigationSlice.reducer,
  integrations: integrationsSlice.reducer,
  offline: offlineSlice.reducer,
  appUpdate: appUpdateSlice.reducer,
  mobileMoneyProviders: mobileMoneyProvidersSlice.reducer,
  customers: customersSlice.reducer,
  shifts: shiftsSlice.reducer,
  drafts: draftsSlice.reducer,
});

export type RootState = ReturnType<typeof reducer>;

/**
 * Some of a store's data outlives leaving it, for coming back to the same store. It goes before another
 * store takes its place, whichever screen chooses that store, so that it is never shown as the other's.
 */
const forgetStoreBeforeAnother: Middleware<object, RootState> =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    if (setActiveStore.match(action) && action.payload) {
      const { activeStore } = getState().deriziZudire;
      if (!sameAsNumbers(activeStore?.storeId, action.payload.storeId)) {
        for (const reset of resetsForAnotherStore) dispatch(reset());
      }
    }
    return next(action);
  };

type ActionWatcher = (action: UnknownAction, before: RootState) => void;

/** By the type of action. */
const watchers = new Map<string, ActionWatcher[]>();

/** Tells of these creators' actions once the state holds what they did, with the state as it was before. */
export function watchActions(creators: readonly { type: string }[], watcher: ActionWatcher): void {
  for (const { type } of creators) watchers.set(type, [...(watchers.get(type) ?? []), watcher]);
}

const tellWatchers: Middleware<object, RootState> =
  ({ getState }) =>
  (next) =>
  (action) => {
    const before = getState();
    const result = next(action);
    if (isAction(action)) for (const tell of watchers.get(action.type) ?? []) tell(action, before);
    return result;
  };

/** A store of its own, for tests; the app uses `store`. */
export function createAppStore(preloadedState?: Partial<RootState>) {
  return configureStore({
    reducer,
    preloadedState,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        thunk: false,
        // Both checks walk through all of the state on every action: seconds in a shop of 20,000 items.
        immutableCheck: false,
        serializableCheck: false,
      }).concat(forgetStoreBeforeAnother, tellWatchers),
  });
}

/** Reached as it is, in screens too: `store.dispatch(…)`. */
export const store = createAppStore();

export const useAppSelector = useSelector.withTypes<RootState>();
