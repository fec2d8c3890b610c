import { whileSameUser } from '../../offline/sameUser';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { Amount } from '../../state/records';
import { updateCustomer } from '../../state/slices/customersSlice';
import { store } from '../../state/store';
import { overtakenSinceNow, readAgain } from './keeper';
import { simpleLoads } from './loads';
import { anotherStoreIsOpen } from './openStore';

type MaybeAmount = Amount | null | undefined;
type MaybeId = RecordId | null | undefined;

/** How often each customer's debt was changed on this phone. */
const changes = new Map<string, number>();

const listed = (customerId: MaybeId) =>
  store
    .getState()
    .customers.customers.find((customer) => sameAsTexts(customer.customerId, customerId));

function show(customerId: MaybeId, owes: MaybeAmount): void {
  const customer = listed(customerId);
  if (owes != null && customer && customer.owes !== owes)
    store.dispatch(updateCustomer({ ...customer, owes }));
}

/**
 * Called before each request whose answer tells what a customer owes. An answer that something newer has
 * overtaken would bring a paid debt back, or lose one.
 */
export function owesAskedFor(storeId: RecordId, customerId: MaybeId) {
  const { loadCustomers } = simpleLoads;
  const place = `${storeId}:${customerId}`;
  const changesBefore = changes.get(place);
  const hasNewerList = overtakenSinceNow(loadCustomers, storeId);
  const isSameUser = whileSameUser();
  const isWanted = () => isSameUser() && !anotherStoreIsOpen(storeId);
  const isNewest = () => changes.get(place) === changesBefore && !hasNewerList();
  return {
    /** Takes in what was read, and gives back what the customer owes now. */
    takeIn(owes: MaybeAmount): MaybeAmount {
      if (!isWanted()) return owes;
      if (!isNewest()) return listed(customerId)?.owes ?? owes;
      show(customerId, owes);
      return owes;
    },
    /**
     * Takes in what a payment or a sale left them owing. Sent more than once, it may be answered with the
     * figure of the first time. Where that is in doubt, the list is read.
     */
    changed(owes: MaybeAmount, wasSentBefore = false): void {
      if (owes == null || customerId == null || !isWanted()) return;
      const counts = isNewest() && !wasSentBefore;
      changes.set(place, (changes.get(place) ?? 0) + 1);
      if (counts) show(customerId, owes);
      else readAgain(storeId, loadCustomers);
    },
  };
}

export type OwesQuestion = ReturnType<typeof owesAskedFor>;
