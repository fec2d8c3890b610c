import { useEffect, useState } from 'react';
import { withDebts } from '../../offline/waitingDebts';
import { type OwesQuestion, owesAskedFor } from '../../server/loader/customerOwes';
import { CustomerService } from '../../server/services/CustomerService';
import { type RecordId, sameAsTexts } from '../../state/ids';
import { finiteNumber } from '../../state/money';
import type { Customer, CustomerStats, Sale } from '../../state/records';
import { isDefaultCustomer } from '../../state/rules';
import { setActiveCustomer } from '../../state/slices/customersSlice';
import { store } from '../../state/store';
import { readData, useOnReturn, usePagedList, useReading } from '../../ui';
import { useToldOwes, useUnsentDebts } from '../useOwing';

const FAILED = 'Could not load the customer';

/** What the service knows about the customer on the screen, read anew whenever the user comes back. */
export function useCustomerAccount(storeId: RecordId, customer: Customer) {
  const { customerId } = customer;
  // Once a sale is sent that waited on this phone, the service tells more.
  const unsent = useUnsentDebts(customerId);
  const id = `${customerId} ${unsent.length}`;
  const isWalkIn = isDefaultCustomer(customer);

  const account = useReading({
    question: id,
    onFocus: true,
    failure: FAILED,
    read: async () => {
      const asked = owesAskedFor(storeId, customerId);
      return {
        ...readData(await CustomerService.getCustomer(storeId, customerId), FAILED),
        asked,
      };
    },
  });
  const payments = useReading({
    question: isWalkIn ? null : id,
    onFocus: true,
    failure: 'Could not load the customer payments',
    read: async () =>
      readData(await CustomerService.getPayments(storeId, customerId), FAILED).payments ?? [],
  });

  const { data, loading } = account;
  const stats = data?.stats;
  useEffect(() => {
    if (data) showAsRead(customerId, data);
  }, [data, customerId]);

  // Debts come first where there are any. After that the choice is the user's.
  const [chosen, setOnlyOwing] = useState<boolean | null>(null);
  useEffect(() => {
    if (stats) setOnlyOwing((before) => before ?? finiteNumber(stats.owingSales) > 0);
  }, [stats]);
  // Where it can't be told whether there are any, the customer's sales show all the same.
  const onlyOwing = chosen ?? (loading || stats ? null : false);

  const hasDebtView = !isWalkIn && stats?.owes != null;
  const owing = hasDebtView && onlyOwing === true;
  const sales = usePagedList<Sale>({
    question: onlyOwing === null ? null : `${id} ${owing}`,
    failure: 'Could not load the customer sales',
    idOf: ({ saleId }) => saleId,
    readPage: async (page) => {
      const answer = await CustomerService.getCustomerSales(storeId, customerId, page, 10, {
        owing,
      });
      const { sales: rows = [], total } = readData(answer, FAILED);
      return { rows, total };
    },
  });

  const { load } = sales;
  useOnReturn(() => {
    if (onlyOwing !== null) void load('refresh');
  });

  const told = useToldOwes(customer, stats?.owes);
  return {
    stats,
    isWalkIn,
    hasDebtView,
    owes: withDebts(told, unsent),
    unsent,
    /** Null until they are known: a payment that isn't shown looks like one to be taken again. */
    payments: payments.data,
    sales,
    owing,
    setOnlyOwing,
    failed: [account, payments, sales].some(({ error }) => error !== null),
    /** Gives for each reading whether the service has answered. */
    reload: () => Promise.all([account.reload(), payments.reload(), load('refresh')]),
    /** Shows figures that a write gave back until the next reading. */
    takeStats(fresh: CustomerStats) {
      if (data) account.replace({ ...data, stats: { ...stats, ...fresh } });
    },
  };
}

export type CustomerAccount = ReturnType<typeof useCustomerAccount>;

interface ReadCustomer {
  customer?: Customer;
  stats?: CustomerStats;
  asked: OwesQuestion;
}

/** Shows the details as they are now, unless the user has gone on to another customer. */
function showAsRead(customerId: RecordId, { customer, stats, asked }: ReadCustomer) {
  const owes = asked.takeIn(stats?.owes);
  const { activeCustomer } = store.getState().customers;
  if (customer && sameAsTexts(activeCustomer?.customerId, customerId)) {
    store.dispatch(setActiveCustomer({ ...customer, owes: owes ?? customer.owes }));
  }
}
