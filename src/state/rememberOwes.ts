import { type RecordId, sameAsTexts } from './ids';
import type { Amount } from './records';
import { updateCustomer } from './slices/customersSlice';
import { store } from './store';

/** Keeps every list of customers in step with what the service says that one of them owes now. */
export function rememberOwes(
  customerId: RecordId | null | undefined,
  owes: Amount | null | undefined,
): void {
  if (owes == null) return;
  const customer = store
    .getState()
    .customers.customers.find((row) => sameAsTexts(row.customerId, customerId));
  if (customer && customer.owes !== owes) store.dispatch(updateCustomer({ ...customer, owes }));
}
