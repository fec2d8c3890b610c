import { useMemo } from 'react';
import { changeOwes, debtsOf, selectWaitingDebts, withDebts } from '../offline/waitingDebts';
import { type RecordId, sameAsTexts } from '../state/ids';
import { useOpenStore } from '../state/openStore';
import type { Amount, Customer, WaitingDebt } from '../state/records';
import { store, useAppSelector } from '../state/store';

/** A customer's debts for sales that wait on this phone. */
export const unsentDebts = (storeId: RecordId, customerId: RecordId): WaitingDebt[] =>
  debtsOf(selectWaitingDebts(store.getState()), storeId, customerId);

export function useUnsentDebts(customerId: RecordId): WaitingDebt[] {
  const storeId = useOpenStore()?.storeId;
  const debts = useAppSelector(selectWaitingDebts);
  return useMemo(() => debtsOf(debts, storeId, customerId), [debts, storeId, customerId]);
}

/** The store's customers with all that they owe, those debts included. */
export function useCustomers(): Customer[] {
  const storeId = useOpenStore()?.storeId;
  const customers = useAppSelector((state) => state.customers.customers);
  const debts = useAppSelector(selectWaitingDebts);
  return useMemo(
    () => changeOwes(customers, debts, storeId, ({ owes }, own) => withDebts(owes, own)),
    [customers, debts, storeId],
  );
}

/**
 * What one customer owes as far as the service has told. The list hears of every payment and sale at once; whoever
 * isn't in it owes what was last `read`.
 */
export function useToldOwes(
  { customerId, owes }: Pick<Customer, 'customerId' | 'owes'>,
  read: Amount | null | undefined,
): Amount | null {
  const listed = useAppSelector((state) =>
    state.customers.customers.find((row) => sameAsTexts(row.customerId, customerId)),
  );
  return listed?.owes ?? read ?? owes ?? null;
}
