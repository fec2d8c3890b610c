import { changeOwes, debtsOf, owesBeforeSales } from '../../offline/waitingDebts';
import { type RecordId, sameAsNumbers, sameAsTexts } from '../../state/ids';
import type { Amount, Customer } from '../../state/records';
import { store } from '../../state/store';
import { openStoreId } from './openStore';

type MaybeAmount = Amount | null | undefined;
type MaybeId = RecordId | null | undefined;

export const listedCustomer = (customerId: MaybeId): Customer | undefined =>
  store
    .getState()
    .customers.customers.find((customer) => sameAsTexts(customer.customerId, customerId));

/** A customer's debt as answered, without the sales that this phone still holds and adds by itself. */
export const withoutUnsent = (storeId: RecordId, customerId: MaybeId, owes: MaybeAmount) =>
  owesBeforeSales(
    owes,
    listedCustomer(customerId)?.owes,
    debtsOf(store.getState().offline.waitingDebts, storeId, customerId),
  );

/** The same for the list of them all. */
export const customersWithoutUnsent = (storeId: RecordId, customers: Customer[]): Customer[] =>
  sameAsNumbers(openStoreId(), storeId)
    ? changeOwes(customers, store.getState().offline.waitingDebts, storeId, (customer) =>
        withoutUnsent(storeId, customer.customerId, customer.owes),
      )
    : customers;
