import type { PurchaseItem, Supplier } from '../../state/records';
import { changeDraft } from '../../state/slices/draftsSlice';
import { removePurchaseItem } from '../../state/slices/newPurchaseDataSlice';
import { store } from '../../state/store';
import { PAYMENT_METHOD_CASH } from '../../ui';
import type { SellingPriceChoices } from '../completing/sellingPrices';

/** Names what is chosen for the purchase in the making, beside its lines. */
export const PURCHASE_DRAFT = 'purchase';

export interface PurchaseChoices {
  method: string;
  /** Null until an amount is typed. */
  typedPaid: string | null;
  discountText: string;
  supplierId: Supplier['supplierId'];
  /** Items that don't take the new cost price. */
  unticked: readonly number[];
  choices: SellingPriceChoices;
}

const NOTHING_TYPED: Omit<PurchaseChoices, 'method' | 'supplierId'> = {
  typedPaid: null,
  discountText: '',
  unticked: [],
  choices: {},
};

export const NOTHING_CHOSEN: PurchaseChoices = {
  ...NOTHING_TYPED,
  method: PAYMENT_METHOD_CASH,
  supplierId: 0,
};

/** What was typed was meant for these goods, and goes with the last of them. Supplier and method stay in sight. */
export function removeFromPurchase(line: PurchaseItem): void {
  store.dispatch(removePurchaseItem(line));
  if (store.getState().newPurchaseDataSlice.purchaseItems.length === 0)
    store.dispatch(changeDraft({ name: PURCHASE_DRAFT, changes: NOTHING_TYPED }));
}
