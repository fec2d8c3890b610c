import { useEffect, useState } from 'react';
import { resolveSaleCustomer } from '../../customers/findCustomer';
import { readAgain, readNow } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { nearestDecimal, toHundredths } from '../../state/money';
import { useOpenStore } from '../../state/openStore';
import type { MobileMoneyProvider, SaleItem } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import { useAppSelector } from '../../state/store';
import {
  findProvider,
  hideMessage,
  moneyFromText,
  needsMobileMoneyProvider,
  nextMoneyText,
  SALE_METHOD_CASH,
  SALE_METHOD_CREDIT,
  useMobileMoneyProviders,
} from '../../ui';
import { creditNeedsCustomer } from './salePayment';

const sumOf = (lines: readonly SaleItem[], field: 'itemTotal' | 'itemTaxAmount') =>
  nearestDecimal(
    lines.reduce((sum, line) => sum + line[field], 0),
    2,
  );

const plainAmount = (total: number) => (total > 0 ? String(total) : '');

/** What the cashier picks and types to be paid, with all that follows from it. */
export function usePayment() {
  const { canUserDo } = useAppAccessControl();
  const lines = useAppSelector((state) => state.newSaleDataSlice.saleItems);
  const customerId = useAppSelector((state) => state.newSaleDataSlice.customerId);
  const customers = useAppSelector((state) => state.customers.customers);

  const total = sumOf(lines, 'itemTotal');
  const [method, setMethod] = useState(SALE_METHOD_CASH);
  const [typed, setTyped] = useState(() => plainAmount(total));
  const providers = useMobileMoneyProviders(method);
  const [providerId, setProviderId] = useState<string | null>(null);
  const [providerMissing, setProviderMissing] = useState(false);

  const isCash = method === SALE_METHOD_CASH;
  const isCredit = method === SALE_METHOD_CREDIT;
  useCustomersForCredit(isCredit);
  const showCustomer = isCredit || canUserDo('customer.list');
  const customer = showCustomer ? resolveSaleCustomer(customers, customerId) : null;
  const needsProvider = needsMobileMoneyProvider(method, providers);
  const paid = moneyFromText(typed);
  const tooMuch = toHundredths(paid) > toHundredths(total);

  return {
    itemCount: lines.length,
    total,
    tax: sumOf(lines, 'itemTaxAmount'),
    method,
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
    providers,
    needsProvider,
    provider: needsProvider ? findProvider(providers, providerId) : null,
    providerId,
    providerMissing,

    pickMethod(code: string) {
      if (code === method) return;
      hideMessage();
      setMethod(code);
      if (code === SALE_METHOD_CREDIT) setTyped('');
      if (code === SALE_METHOD_CASH) setTyped(plainAmount(total));
      if (!needsMobileMoneyProvider(code, providers)) {
        setProviderId(null);
        setProviderMissing(false);
      }
    },
    type(text: string) {
      // What was wrong with the last press is being put right, and the message covers the change.
      hideMessage();
      setTyped(nextMoneyText(typed, text));
    },
    pickProvider({ mobileMoneyProviderId }: MobileMoneyProvider) {
      hideMessage();
      setProviderId(String(mobileMoneyProviderId));
      setProviderMissing(false);
    },
    askForProvider: () => setProviderMissing(true),
  };
}

export type Payment = ReturnType<typeof usePayment>;

/** Credit needs a named customer, also where the user may not list them and none were loaded. */
function useCustomersForCredit(isCredit: boolean) {
  const { loadCustomers } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const count = useAppSelector((state) => state.customers.customers.length);
  useEffect(() => {
    if (!isCredit || count > 0 || !storeId) return;
    readAgain(storeId, loadCustomers);
    readNow(loadCustomers);
  }, [isCredit, count, storeId, loadCustomers]);
}
