import type { UnknownAction } from '@reduxjs/toolkit';
import { type RecordId, sameAsTexts } from './ids';
import { resetActiveBusinessItemInventory } from './slices/businessItemsInventorySlice';
import { setActiveBusinessItem } from './slices/businessItemsSlice';
import { setActiveCustomer } from './slices/customersSlice';
import { setActiveStore } from './slices/deriziZudireSlice';
import { setActiveExpense } from './slices/expensesSlice';
import { setActivePurchase } from './slices/purchaseSlice';
import { setActivePurchasesReturn } from './slices/purchasesReturnsSlice';
import { setActiveSale } from './slices/saleSlice';
import { setActiveSalesReturn } from './slices/salesReturnsSlice';
import { setActiveSupplier } from './slices/suppliersSlice';
import { type RootState, store } from './store';

const SLID_AWAY_AFTER_MS = 700;

interface ActiveRecord {
  id: (state: RootState) => RecordId | undefined;
  clear: () => UnknownAction;
  /** For a screen that takes longer than most to slide away. */
  afterMs?: number;
}

const activeRecords = {
  store: {
    id: (state) => state.deriziZudire.activeStore?.storeId,
    clear: () => setActiveStore(null),
    afterMs: 1000,
  },
  businessItem: {
    id: (state) => state.businessItems.activeBusinessItem?.businessItemId,
    clear: () => setActiveBusinessItem(null),
    afterMs: 1000,
  },
  businessItemInventory: {
    id: (state) => state.businessItemsInventory.activeBusinessItemInventory?.businessItemId,
    clear: () => resetActiveBusinessItemInventory(),
  },
  sale: {
    id: (state) => state.sales.activeSale?.saleId,
    clear: () => setActiveSale(null),
  },
  salesReturn: {
    id: (state) => state.salesReturns.activeSalesReturn?.salesReturnId,
    clear: () => setActiveSalesReturn(null),
  },
  purchase: {
    id: (state) => state.purchases.activePurchase?.purchaseId,
    clear: () => setActivePurchase(null),
  },
  purchasesReturn: {
    id: (state) => state.purchasesReturnsSlice.activePurchasesReturn?.purchasesReturnId,
    clear: () => setActivePurchasesReturn(null),
  },
  supplier: {
    id: (state) => state.suppliersSlice.activeSupplier?.supplierId,
    clear: () => setActiveSupplier(null),
  },
  customer: {
    id: (state) => state.customers.activeCustomer?.customerId,
    clear: () => setActiveCustomer(null),
  },
  expense: {
    id: (state) => state.expenses.activeExpense?.expenseId,
    clear: () => setActiveExpense(null),
  },
} satisfies Record<string, ActiveRecord>;

export type ActiveRecordKind = keyof typeof activeRecords;

const pendingClears = new Map<ActiveRecordKind, ReturnType<typeof setTimeout>>();

/**
 * Clears the record that a detail or form screen showed, once that screen has slid away. By then the
 * user may have opened the next record, so only the one shown now is ever cleared.
 */
export function clearActiveLater(kind: ActiveRecordKind): void {
  const { id, clear, afterMs = SLID_AWAY_AFTER_MS }: ActiveRecord = activeRecords[kind];
  const left = id(store.getState());
  keepActive(kind);
  pendingClears.set(
    kind,
    setTimeout(() => {
      pendingClears.delete(kind);
      if (sameAsTexts(id(store.getState()), left)) store.dispatch(clear());
    }, afterMs),
  );
}

/**
 * Every screen that shows the active record calls this when it is opened or gains focus, and so does
 * the opening of a store: the same record may have been opened again before its clear was due.
 */
export function keepActive(kind: ActiveRecordKind): void {
  clearTimeout(pendingClears.get(kind));
  pendingClears.delete(kind);
}
