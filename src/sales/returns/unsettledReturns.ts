import { type RecordId, sameAsTexts } from '../../state/ids';
import type { SalesReturn } from '../../state/records';

/** A return that was sent, while nobody knows yet whether the service made it. */
interface UnsettledReturn {
  sent: SalesReturn;
  /** The returns that were there before. */
  idsBefore: ReadonlySet<RecordId>;
  /** Its answer is still awaited. */
  onItsWay: boolean;
}

/**
 * By the sale that the goods come back from. They outlive the screen: a cashier who saw no success goes
 * back and tries again, and a second return would pay the customer twice.
 */
const unsettled = new Map<string, UnsettledReturn>();

const keyOf = ({ storeId, saleId }: SalesReturn) => `${storeId}:${saleId}`;

const whatCameBack = ({ salesReturnItems }: SalesReturn): string =>
  salesReturnItems
    .filter(({ itemQuantity }) => Number(itemQuantity) > 0)
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${Number(itemQuantity)}`)
    .sort()
    .join();

export const unsettledReturns = {
  isOnItsWay: (salesReturn: SalesReturn): boolean =>
    unsettled.get(keyOf(salesReturn))?.onItsWay === true,

  /** Whether the same goods were sent back before, without a clear outcome. */
  has(salesReturn: SalesReturn): boolean {
    const earlier = unsettled.get(keyOf(salesReturn));
    return earlier !== undefined && whatCameBack(earlier.sent) === whatCameBack(salesReturn);
  },

  sending(sent: SalesReturn, known: readonly SalesReturn[]): void {
    const idsBefore = new Set(known.map(({ salesReturnId }) => salesReturnId));
    unsettled.set(keyOf(sent), { sent, idsBefore, onItsWay: true });
  },

  mark(sent: SalesReturn, { onItsWay }: Pick<UnsettledReturn, 'onItsWay'>): void {
    const earlier = unsettled.get(keyOf(sent));
    if (earlier) earlier.onItsWay = onItsWay;
  },

  settled: (sent: SalesReturn): boolean => unsettled.delete(keyOf(sent)),

  /** The record that the service made after all. A return has no id of its own, so its contents tell. */
  findMade(salesReturn: SalesReturn, returns: readonly SalesReturn[]): SalesReturn | undefined {
    const earlier = unsettled.get(keyOf(salesReturn));
    if (!earlier) return undefined;
    const { sent, idsBefore } = earlier;
    return returns.find(
      (made) =>
        !idsBefore.has(made.salesReturnId) &&
        sameAsTexts(made.saleId, sent.saleId) &&
        made.returnReason === sent.returnReason &&
        whatCameBack(made) === whatCameBack(sent),
    );
  },
};
