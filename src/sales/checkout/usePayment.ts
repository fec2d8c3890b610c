import { useEffect, useState } from 'react';
import { resolveSaleCustomer } from '../../customers/findCustomer';
import { useCustomers } from '../../customers/useOwing';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { nearestDecimal, toHundredths } from '../../state/money';
import { useOpenStore } from '../../state/openStore';
import type { MobileMoneyProvider, SaleItem } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import { useAppSelector } from '../../state/store';
import {
  hideMessage,
  moneyFromText,
  nextMoneyText,
  PAID_IN_CASH,
  SALE_METHOD_CASH,
  SALE_METHOD_CREDIT,
  useDraft,
  usePaymentMethod,
  useReadNow,
} from '../../ui';
import { SALE_DRAFT } from '../cart/saleDraft';
import { creditNeedsCustomer } from './salePayment';

const sumOf = (lines: readonly SaleItem[], field: 'itemTotal' | 'itemTaxAmount') =>
  nearestDecimal(
    lines.reduce((sum, line) => sum + line[field], 0),
    2,
  );

const plainAmount = (total: number) => (total > 0 ? String(total) : '');

const NOTHING_CHOSEN = {
  ...PAID_IN_CASH,
  /** As typed; without it, the customer hands over the total, whatever that has become. */
  cash: '',
  paidNow: '',
};

/** What the cashier picks and types to be paid, with all that follows from it. */
export function usePayment() {
  const { canUserDo } = useAppAccessControl();
  const lines = useAppSelector((state) => state.newSaleDataSlice.saleItems);
  const customerId = useAppSelector((state) => state.newSaleDataSlice.customerId);
  const customers = useCustomers();

  const total = sumOf(lines, 'itemTotal');
  const { values, change: choose } = useDraft(SALE_DRAFT, NOTHING_CHOSEN);
  const choice = usePaymentMethod(values, choose);
  const { method } = choice;
  const isCash = method === SALE_METHOD_CASH;
  const isCredit = method === SALE_METHOD_CREDIT;
  // Whoever clears the box is about to type: filling it again would get in the way.
  const [isCleared, setCleared] = useState(false);
  const typed = isCredit ? values.paidNow : values.cash || (isCleared ? '' : plainAmount(total));

  useCustomersForCredit(isCredit);
  const showCustomer = isCredit || canUserDo('customer.list');
  const customer = showCustomer ? resolveSaleCustomer(customers, customerId) : null;
  const paid = moneyFromText(typed);
  const tooMuch = toHundredths(paid) > toHundredths(total);

  return {
    ...choice,
    lines,
    total,
    tax: sumOf(lines, 'itemTaxAmount'),
    isCash,
    isCredit,
    typed,
    paid,
    change: isCash && tooMuch ? paid - total : null,
    paidTooMuch: isCredit && tooMuch,
    customers,
    showCustomer,
    customer,
    namedCustomer: customer && !isDefaultCustomer(customer) ? customer : null,
    needsCustomer: creditNeedsCustomer(method, customer),

    pickMethod(code: string) {
      if (code === method) return;
      hideMessage();
      choice.pickMethod(code);
      setCleared(false);
    },
    type(text: string) {
      // What was wrong with the last press is being put right, and the message covers the change.
      hideMessage();
      const next = nextMoneyText(typed, text);
      if (next === typed) return;
      setCleared(next === '');
      choose(isCredit ? { paidNow: next } : { cash: next });
    },
    pickProvider(provider: MobileMoneyProvider) {
      hideMessage();
      choice.pickProvider(provider);
    },
  };
}

export type Payment = ReturnType<typeof usePayment>;

/** Credit needs a named customer, also where the user may not list them and none were loaded. */
function useCustomersForCredit(isCredit: boolean) {
  const { loadCustomers } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const count = useAppSelector((state) => state.customers.customers.length);
  useEffect(() => {
    if (isCredit && count === 0 && storeId) readAgain(storeId, loadCustomers);
  }, [isCredit, count, storeId, loadCustomers]);
  // What they owe may have been paid at another till.
  useReadNow(loadCustomers, isCredit);
}
