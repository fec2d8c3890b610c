import type { SaleItem } from '../../state/records';
import { changeDraft, endDraft } from '../../state/slices/draftsSlice';
import { removeSaleItem, removeSoldItems } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { SALE_METHOD_CASH } from '../../ui';

/** What is chosen and typed at the checkout for the lines in the cart. */
export const SALE_DRAFT = 'sale';

/** None is marked, and the cashier is asked. */
export const NO_METHOD = '';

/**
 * Nobody knows whether an emptied cart gets its wrong item swapped or the next customer's. So its payment goes with
 * the last line, and cash may only follow on cash.
 */
export function removeFromCart(line: SaleItem): void {
  store.dispatch(removeSaleItem(line));
  const { newSaleDataSlice, drafts } = store.getState();
  if (newSaleDataSlice.saleItems.length > 0) return;
  const { method = SALE_METHOD_CASH }: { method?: string } = drafts.touched[SALE_DRAFT] ?? {};
  store.dispatch(endDraft(SALE_DRAFT));
  if (method !== SALE_METHOD_CASH)
    store.dispatch(changeDraft({ name: SALE_DRAFT, changes: { method: NO_METHOD } }));
}

/** The lines are sold, and the payment was theirs. By now the cart may hold nothing but the next sale. */
export function takeOutSold(lines: SaleItem[]): void {
  const { saleItems } = store.getState().newSaleDataSlice;
  const isStillThere = saleItems.some(({ saleItemId }) =>
    lines.some((line) => line.saleItemId === saleItemId),
  );
  if (isStillThere) store.dispatch(endDraft(SALE_DRAFT));
  store.dispatch(removeSoldItems(lines));
}
