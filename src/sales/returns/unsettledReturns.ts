import { savedCopies } from '../../offline/savedCopies';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { SalesReturn } from '../../state/records';
import { addSalesReturn, setSalesReturns } from '../../state/slices/salesReturnsSlice';
import { store, watchActions } from '../../state/store';
import { keepReturn, recallReturn } from './keptReturns';

/** A return that got no answer: nobody knows yet whether the service made it. */
interface UnsettledReturn {
  sent: SalesReturn;
  /** The returns that were there before. */
  idsBefore: ReadonlySet<RecordId>;
  /** Called once, by whichever load of the returns shows it. */
  onFound: (made: SalesReturn) => void;
}

/**
 * By the sale that the goods come back from. They outlive the screen: a cashier who saw no success goes
 * back and tries again, and a second return would pay the customer twice.
 */
const unsettled = new Map<string, UnsettledReturn>();

/** What one user sent is never told to another. */
const ownPart = () => `u${savedCopies.userId()}:`;
type OfSale = Record<'storeId' | 'saleId', RecordId>;
const keyOf = ({ storeId, saleId }: OfSale) => `${ownPart()}${storeId}:${saleId}`;

const listed = () => store.getState().salesReturns.salesReturns;

export const listedReturnIds = (): ReadonlySet<RecordId> =>
  new Set(listed().map(({ salesReturnId }) => salesReturnId));

const whatCameBack = ({ salesReturnItems }: SalesReturn): string =>
  salesReturnItems
    .filter(({ itemQuantity }) => Number(itemQuantity) > 0)
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${Number(itemQuantity)}`)
    .sort()
    .join();

/** A return has no id of its own until it is made, so its contents tell. */
const isMadeFrom =
  ({ sent, idsBefore }: UnsettledReturn) =>
  (made: SalesReturn): boolean =>
    !idsBefore.has(made.salesReturnId) &&
    sameAsTexts(made.saleId, sent.saleId) &&
    made.returnReason === sent.returnReason &&
    whatCameBack(made) === whatCameBack(sent);

function lookForThem(): void {
  for (const [key, one] of [...unsettled]) {
    if (!key.startsWith(ownPart())) continue;
    const made = listed().find(isMadeFrom(one));
    if (!made) continue;
    unsettled.delete(key);
    void keepReturn(one.sent, undefined);
    one.onFound(made);
  }
}

watchActions([setSalesReturns, addSalesReturn], lookForThem);

export const unsettledReturns = {
  /** From now on every load of the returns is searched for it. */
  add(one: UnsettledReturn): void {
    unsettled.set(keyOf(one.sent), one);
    lookForThem();
  },

  /** To be awaited before it is sent. */
  willSend: (sent: SalesReturn, idsBefore: ReadonlySet<RecordId>): Promise<void> =>
    keepReturn(sent, { sent, idsBefore: [...idsBefore] }),

  /** Whether any return from the same sale is still open, whatever goods it was for. */
  has: (from: OfSale): boolean => unsettled.has(keyOf(from)),

  /** Whether an earlier run of the app left one open. It may be found right now. */
  async recall(
    salesReturn: SalesReturn,
    onFound: (made: SalesReturn, sent: SalesReturn) => void,
  ): Promise<boolean> {
    const kept = await recallReturn(salesReturn);
    if (!kept) return false;
    const { sent, idsBefore } = kept;
    unsettledReturns.add({
      sent,
      idsBefore: new Set(idsBefore),
      onFound: (made) => onFound(made, sent),
    });
    return true;
  },

  settled(sent: SalesReturn): boolean {
    void keepReturn(sent, undefined);
    return unsettled.delete(keyOf(sent));
  },
};
