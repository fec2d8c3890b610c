import { whileSameUser } from '../../offline/sameUser';
import { debtsOf, withDebts } from '../../offline/waitingDebts';
import type { RecordId } from '../../state/ids';
import { toHundredths } from '../../state/money';
import type { Amount, WaitingDebt } from '../../state/records';
import { updateCustomer } from '../../state/slices/customersSlice';
import { store } from '../../state/store';
import { overtakenSinceNow, readAgain } from './keeper';
import { simpleLoads } from './loads';
import { anotherStoreIsOpen } from './openStore';
import { listedCustomer, withoutUnsent } from './unsettledDebts';

type MaybeAmount = Amount | null | undefined;
type MaybeId = RecordId | null | undefined;

/** How often each customer's debt was changed on this phone. */
const changes = new Map<string, number>();

function show(customerId: MaybeId, owes: MaybeAmount): void {
  const customer = listedCustomer(customerId);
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
  const before = listedCustomer(customerId)?.owes;
  return {
    /**
     * What an answer tells them to owe after a sale or payment that changed it `by` so much, without the sales that
     * this phone adds by itself. Null while nobody knows whether the answer holds those already.
     */
    withoutUnsent(answered: MaybeAmount, by: number | null): string | null {
      const { waitingDebts } = store.getState().offline;
      const isInDoubt = debtsOf(waitingDebts, storeId, customerId).some((debt) => debt.isInDoubt);
      if (isInDoubt && (before == null || by === null)) return null;
      const expected = withDebts(before, [{ cents: toHundredths(by ?? 0) }]);
      const owes = withoutUnsent(storeId, customerId, answered, expected);
      return owes == null ? null : String(owes);
    },
    /** Takes in what was read, and gives back what the customer owes now. */
    takeIn(answered: MaybeAmount): MaybeAmount {
      if (!isWanted()) return answered;
      const owes = withoutUnsent(storeId, customerId, answered);
      if (!isNewest()) return listedCustomer(customerId)?.owes ?? owes;
      show(customerId, owes);
      return owes;
    },
    /**
     * Takes in what a payment or a sale left them owing. Sent more than once, it may be answered with the
     * figure of the first time. Where that is in doubt, the list is read, and shows until then with the debt of a
     * sale that no longer waits on this phone.
     */
    changed(
      owes: MaybeAmount,
      wasSentBefore = false,
      delivered: readonly WaitingDebt[] = [],
    ): void {
      const isTold = owes != null || delivered.length > 0;
      if (!isTold || customerId == null || !isWanted()) return;
      const counts = owes != null && isNewest() && !wasSentBefore;
      changes.set(place, (changes.get(place) ?? 0) + 1);
      show(customerId, counts ? owes : withDebts(listedCustomer(customerId)?.owes, delivered));
      if (!counts) readAgain(storeId, loadCustomers);
    },
  };
}

export type OwesQuestion = ReturnType<typeof owesAskedFor>;
