import { keptOnPhone } from '../../offline/keptOnPhone';
import { savedCopies } from '../../offline/savedCopies';
import { turns } from '../../offline/turns';
import type { RecordId } from '../../state/ids';
import type { SalesReturn } from '../../state/records';

/*
 * A return that was sent stays on the phone until its answer has come: the app may be closed meanwhile, and
 * a second return would pay the customer twice.
 */

export interface KeptReturn {
  sent: SalesReturn;
  /** The returns from the same sale that were there before. */
  idsBefore: RecordId[];
}

/** By the sale. */
const ofStore = keptOnPhone<Partial<Record<string, KeptReturn>>>('sentReturns');

const inTurn = turns();

/** Keeps it in the place of an earlier one from the same sale; without one, forgets that. */
export function keepReturn(
  { storeId, saleId }: SalesReturn,
  kept: KeptReturn | undefined,
): Promise<void> {
  const userId = savedCopies.userId();
  return inTurn(async () => {
    const others = await ofStore.read(userId, storeId);
    if (others === undefined) return;
    if (kept || others?.[saleId])
      await ofStore.write(userId, storeId, { ...others, [saleId]: kept });
  });
}

/** After what is being forgotten, which would be told of a second time. */
export function recallReturn({ storeId, saleId }: SalesReturn): Promise<KeptReturn | undefined> {
  const userId = savedCopies.userId();
  return inTurn(async () => (await ofStore.read(userId, storeId))?.[saleId]);
}
