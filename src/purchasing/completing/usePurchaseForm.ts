import { useState } from 'react';
import type { Supplier } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { hideMessage, moneyFromText, nextMoneyText, PAYMENT_METHOD_CASH } from '../../ui';
import { totalDue } from './purchasePayment';

/** What is picked and typed to complete a purchase, with what follows from it. */
export function usePurchaseForm() {
  const lines = useAppSelector((state) => state.newPurchaseDataSlice.purchaseItems);
  const [method, setMethod] = useState<string>(PAYMENT_METHOD_CASH);
  const [paidText, setPaidText] = useState('');
  const [discountText, setDiscountText] = useState('');
  const [supplierId, setSupplierId] = useState<Supplier['supplierId']>(0);
  /** What was wrong with the last press is being put right, and its message covers the change. */
  const changing =
    <Value>(set: (value: Value) => void) =>
    (value: Value) => {
      hideMessage();
      set(value);
    };
  const discount = moneyFromText(discountText);
  const due = totalDue(lines, discount);
  return {
    lines,
    method,
    setMethod: changing(setMethod),
    isCash: method === PAYMENT_METHOD_CASH,
    paidText,
    typePaid: changing((typed: string) => setPaidText(nextMoneyText(paidText, typed))),
    discount,
    discountText,
    typeDiscount: changing((typed: string) => setDiscountText(nextMoneyText(discountText, typed))),
    supplierId,
    setSupplierId,
    due,
  };
}

export type PurchaseForm = ReturnType<typeof usePurchaseForm>;
