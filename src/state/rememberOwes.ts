import { type RecordId, sameAsTexts } from './ids';
import { milestones } from './milestones';
import type { Amount } from './records';
import { updateCustomer } from './slices/customersSlice';
import { store } from './store';

type MaybeAmount = Amount | null | undefined;
type MaybeId = RecordId | null | undefined;

/** Each payment, sale or return that told what a customer owes since. */
const changes = milestones();

const listed = (customerId: MaybeId) =>
  store
    .getState()
    .customers.customers.find((customer) => sameAsTexts(customer.customerId, customerId));

function show(customerId: MaybeId, owes: MaybeAmount): void {
  const customer = listed(customerId);
  if (owes != null && customer && customer.owes !== owes)
    store.dispatch(updateCustomer({ ...customer, owes }));
}

/** Keeps every list of customers in step with what a write left one of them owing. */
export function rememberOwes(customerId: MaybeId, owes: MaybeAmount): void {
  if (owes == null) return;
  changes.pass();
  show(customerId, owes);
}

/**
 * Called before a customer is read: gives the way to take in what they owe, which gives back what they owe
 * now. An answer that a payment has overtaken would bring the paid debt back.
 */
export function owesAskedFor(customerId: MaybeId): (read: MaybeAmount) => MaybeAmount {
  const isUpToDate = changes.ask();
  return (read) => {
    if (!isUpToDate()) return listed(customerId)?.owes ?? read;
    show(customerId, read);
    return read;
  };
}
