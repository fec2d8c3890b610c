import { offlineStore } from '../../offline/offlineStore';
import { savedCopies } from '../../offline/savedCopies';
import { turns } from '../../offline/turns';
import { logFailure } from '../../platform/log';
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

type KeptOfStore = Partial<Record<string, KeptReturn>>;

const inTurn = turns();

const placeIn = (storeId: RecordId) => `sentReturns:u${savedCopies.userId()}:store:${storeId}`;

/** Keeps it in the place of an earlier one from the same sale; without one, forgets that. */
export function keepReturn(
  { storeId, saleId }: SalesReturn,
  kept: KeptReturn | undefined,
): Promise<void> {
  const place = placeIn(storeId);
  return inTurn(async () => {
    try {
      const offline = await offlineStore();
      const others = await offline.metaGet<KeptOfStore>(place);
      if (kept || others?.[saleId]) await offline.metaPut(place, { ...others, [saleId]: kept });
    } catch (error) {
      logFailure('Could not keep the return', error);
    }
  });
}

export async function recallReturn({
  storeId,
  saleId,
}: SalesReturn): Promise<KeptReturn | undefined> {
  try {
    return (await (await offlineStore()).metaGet<KeptOfStore>(placeIn(storeId)))?.[saleId];
  } catch (error) {
    logFailure('Could not read the kept return', error);
    return undefined;
  }
}
