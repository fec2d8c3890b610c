import { savedCopies } from '../../offline/savedCopies';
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

/**
 * A customer's debt as answered, without the sales that this phone still holds and adds by itself. What was owed
 * `before` shows in the list, once there is one.
 */
export const withoutUnsent = (
  storeId: RecordId,
  customerId: MaybeId,
  owes: MaybeAmount,
  before: MaybeAmount = listedCustomer(customerId)?.owes,
) =>
  owesBeforeSales(
    owes,
    before,
    debtsOf(store.getState().offline.waitingDebts, storeId, customerId),
  );

/** The same for the list of them all, whose `copy` on the phone tells what was owed before the app started. */
export async function customersWithoutUnsent(
  storeId: RecordId,
  customers: Customer[],
  copy: string,
): Promise<Customer[]> {
  const { offline, customers: shown } = store.getState();
  const isFirst = shown.customers.length === 0 && offline.waitingDebts.length > 0;
  const saved = isFirst && (await savedCopies.read<Customer[]>(copy).catch(() => null));
  const before = new Map((saved || []).map(({ customerId, owes }) => [String(customerId), owes]));
  if (!sameAsNumbers(openStoreId(), storeId)) return customers;
  return changeOwes(
    customers,
    store.getState().offline.waitingDebts,
    storeId,
    ({ customerId, owes }) =>
      withoutUnsent(storeId, customerId, owes, before.get(String(customerId))),
  );
}
