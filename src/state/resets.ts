import type { ActionCreatorWithoutPayload } from '@reduxjs/toolkit';
import { resetAiChatSlice } from './slices/aiChatSlice';
import { resetBusinessItemsInventorySlice } from './slices/businessItemsInventorySlice';
import { resetBusinessItemsSlice } from './slices/businessItemsSlice';
import { resetCustomersSlice } from './slices/customersSlice';
import { resetActiveStoreDashboard, resetDeriziZudireSlice } from './slices/deriziZudireSlice';
import { resetDrafts } from './slices/draftsSlice';
import { resetExpensesSlice } from './slices/expensesSlice';
import { resetIntegrationsSlice } from './slices/integrationsSlice';
import { resetMobileMoneyProvidersSlice } from './slices/mobileMoneyProvidersSlice';
import { resetNewPurchaseData } from './slices/newPurchaseDataSlice';
import { resetNewPurchasesReturnData } from './slices/newPurchasesReturnDataSlice';
import { resetNewSaleData } from './slices/newSaleDataSlice';
import { resetNewSalesReturnData } from './slices/newSalesReturnDataSlice';
import { resetOfflineSlice } from './slices/offlineSlice';
import { resetPurchasesSlice } from './slices/purchaseSlice';
import { resetPurchasesReturnsSlice } from './slices/purchasesReturnsSlice';
import { resetRecentlyOpenedStoresSlice } from './slices/recentlyOpenedStoresSlice';
import { resetSalesSlice } from './slices/saleSlice';
import { resetActiveSalesReturn } from './slices/salesReturnsSlice';
import { resetShiftsSlice } from './slices/shiftsSlice';
import {
  resetStoreAssistantsSlice,
  resetStoreScopedAssistants,
} from './slices/storeAssistantsSlice';
import { resetStoreNavigationSlice } from './slices/storeNavigationSlice';
import { resetStoreTypesSlice } from './slices/storeTypesSlice';
import { resetSuppliersSlice } from './slices/suppliersSlice';
import { resetZraReference } from './slices/zraReferenceSlice';
import { resetZraSlice } from './slices/zraSlice';

/*
 * What each way of starting over empties: `for (const reset of resetsForBoot) dispatch(reset())`.
 * Every list starts from the open store's records and drafts.
 */
type Resets = readonly ActionCreatorWithoutPayload[];

const openStoreRecords: Resets = [
  resetExpensesSlice,
  resetBusinessItemsInventorySlice,
  resetBusinessItemsSlice,
  resetNewPurchaseData,
  resetPurchasesSlice,
  resetNewPurchasesReturnData,
  resetPurchasesReturnsSlice,
  resetNewSaleData,
  resetSalesSlice,
  resetNewSalesReturnData,
  resetActiveSalesReturn,
  resetSuppliersSlice,
  resetMobileMoneyProvidersSlice,
  resetCustomersSlice,
  resetShiftsSlice,
  resetDrafts,
];

/** The app starts, or starts again after a sign-in. */
export const resetsForBoot: Resets = [
  ...openStoreRecords,
  resetDeriziZudireSlice,
  resetStoreTypesSlice,
  resetZraSlice,
  resetZraReference,
];

/** The user signs out. The offline state is reset earlier in that flow, before the service is told. */
export const resetsForSignOut: Resets = [
  ...openStoreRecords,
  resetDeriziZudireSlice,
  resetRecentlyOpenedStoresSlice,
  resetStoreAssistantsSlice,
  resetAiChatSlice,
];

/** The service refused the user's token. */
export const resetsForSessionEnd: Resets = [
  ...resetsForSignOut,
  resetZraSlice,
  resetStoreNavigationSlice,
  resetIntegrationsSlice,
  resetOfflineSlice,
];

/** Back to the list of stores. Assistants, chats and the month's figures stay for coming back. */
export const resetsForLeavingStore: Resets = [
  ...openStoreRecords,
  resetZraSlice,
  resetStoreNavigationSlice,
  resetIntegrationsSlice,
  resetActiveStoreDashboard,
];

/**
 * Another store becomes the active one; `store` sees to this by itself. An opening that was given up
 * may have left records behind.
 */
export const resetsForAnotherStore: Resets = [
  ...resetsForLeavingStore,
  resetDeriziZudireSlice,
  resetStoreScopedAssistants,
  resetAiChatSlice,
];
