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

interface ActiveRecord {
  id: (state: RootState) => RecordId | undefined;
  clear: () => UnknownAction;
  /** Long enough for the screen to have slid away. */
  afterMs: number;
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
    afterMs: 700,
  },
  sale: {
    id: (state) => state.sales.activeSale?.saleId,
    clear: () => setActiveSale(null),
    afterMs: 700,
  },
  salesReturn: {
    id: (state) => state.salesReturns.activeSalesReturn?.salesReturnId,
    clear: () => setActiveSalesReturn(null),
    afterMs: 700,
  },
  purchase: {
    id: (state) => state.purchases.activePurchase?.purchaseId,
    clear: () => setActivePurchase(null),
    afterMs: 700,
  },
  purchasesReturn: {
    id: (state) => state.purchasesReturnsSlice.activePurchasesReturn?.purchasesReturnId,
    clear: () => setActivePurchasesReturn(null),
    afterMs: 700,
  },
  supplier: {
    id: (state) => state.suppliersSlice.activeSupplier?.supplierId,
    clear: () => setActiveSupplier(null),
    afterMs: 700,
  },
  customer: {
    id: (state) => state.customers.activeCustomer?.customerId,
    clear: () => setActiveCustomer(null),
    afterMs: 700,
  },
  expense: {
    id: (state) => state.expenses.activeExpense?.expenseId,
    clear: () => setActiveExpense(null),
    afterMs: 700,
  },
} satisfies Record<string, ActiveRecord>;

export type ActiveRecordKind = keyof typeof activeRecords;

const pendingClears = new Map<ActiveRecordKind, ReturnType<typeof setTimeout>>();

/**
 * Clears the record that a detail or form screen showed, once that screen has slid away. By then the
 * user may have opened the next record, so only the one shown now is ever cleared.
 */
export function clearActiveLater(kind: ActiveRecordKind): void {
  const { id, clear, afterMs } = activeRecords[kind];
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
