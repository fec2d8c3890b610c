import type { SaleItem } from '../../state/records';
import { endDraft } from '../../state/slices/draftsSlice';
import { removeSoldItems } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';

/** What is chosen and typed at the checkout for the lines in the cart. */
export const SALE_DRAFT = 'sale';

/** The lines are sold, and the payment was theirs. By now the cart may hold nothing but the next sale. */
export function takeOutSold(lines: SaleItem[]): void {
  const { saleItems } = store.getState().newSaleDataSlice;
  const isStillThere = saleItems.some(({ saleItemId }) =>
    lines.some((line) => line.saleItemId === saleItemId),
  );
  if (isStillThere) store.dispatch(endDraft(SALE_DRAFT));
  store.dispatch(removeSoldItems(lines));
}
