import { sameAsTexts } from '../../state/ids';
import type { Supplier } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { hideMessage, moneyFromText, nextMoneyText, PAYMENT_METHOD_CASH, useDraft } from '../../ui';
import { NOTHING_CHOSEN, PURCHASE_DRAFT, type PurchaseChoices } from '../cart/purchaseDraft';
import { totalDue } from './purchasePayment';
import type { SellingPriceChoices } from './sellingPrices';

/** What is picked, typed and decided to complete a purchase, with what follows from it. */
export function usePurchaseForm() {
  const lines = useAppSelector((state) => state.newPurchaseDataSlice.purchaseItems);
  const suppliers = useAppSelector((state) => state.suppliersSlice.suppliers);
  const { values, change } = useDraft(PURCHASE_DRAFT, NOTHING_CHOSEN);
  const { method, typedPaid, discountText, unticked, choices } = values;
  const discount = moneyFromText(discountText);
  const due = totalDue(lines, discount);
  const paidText = typedPaid ?? (due > 0 ? String(due) : '');
  // Another phone may have deleted the supplier since.
  const supplier = suppliers.find(({ supplierId }) => sameAsTexts(supplierId, values.supplierId));
  /** What was wrong with the last press is being put right, and its message covers the change. */
  const changeForm = (changes: Partial<PurchaseChoices>) => {
    hideMessage();
    change(changes);
  };
  return {
    lines,
    method,
    setMethod: (chosen: string) => changeForm({ method: chosen }),
    isCash: method === PAYMENT_METHOD_CASH,
    paidText,
    typePaid: (typed: string) => changeForm({ typedPaid: nextMoneyText(paidText, typed) }),
    discount,
    discountText,
    typeDiscount: (typed: string) =>
      changeForm({ discountText: nextMoneyText(discountText, typed) }),
    supplierId: supplier?.supplierId ?? 0,
    setSupplierId: (supplierId: Supplier['supplierId']) => changeForm({ supplierId }),
    due,
    unticked,
    toggleCost: (id: number) =>
      change({
        unticked: unticked.includes(id)
          ? unticked.filter((other) => other !== id)
          : [...unticked, id],
      }),
    choices,
    choosePrice: (id: number, choice: SellingPriceChoices[number]) =>
      change({ choices: { ...choices, [id]: choice } }),
  };
}

export type PurchaseForm = ReturnType<typeof usePurchaseForm>;
