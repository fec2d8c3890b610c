import { type RecordId, sameAsTexts } from '../../state/ids';
import type { SalesReturn } from '../../state/records';

/** A return whose answer never came, with the returns that were there before it was sent. */
export interface LostReturn {
  sent: SalesReturn;
  idsBefore: ReadonlySet<RecordId>;
}

const whatCameBack = ({ salesReturnItems }: SalesReturn): string =>
  salesReturnItems
    .map(({ businessItemId, itemQuantity }) => `${businessItemId}×${Number(itemQuantity)}`)
    .sort()
    .join();

/**
 * The record that the service made of it after all. A return carries no id of its own, so it is known
 * by its sale, reason and items: sending it again would pay the customer twice.
 */
export const findLostReturn = (
  { sent, idsBefore }: LostReturn,
  returns: readonly SalesReturn[],
): SalesReturn | undefined =>
  returns.find(
    (made) =>
      !idsBefore.has(made.salesReturnId) &&
      sameAsTexts(made.saleId, sent.saleId) &&
      made.returnReason === sent.returnReason &&
      whatCameBack(made) === whatCameBack(sent),
  );
