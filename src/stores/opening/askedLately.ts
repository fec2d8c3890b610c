import { storeCodeGate } from '../../offline/storeCodeGate';
import type { RecordId } from '../../state/ids';
import { setAppState } from '../../state/slices/appSlice';
import { resetSalesSlice } from '../../state/slices/saleSlice';
import { watchActions } from '../../state/store';
import { msLeft } from '../../state/waits';

export type StoreLoad = (storeId: RecordId) => Promise<unknown>;

const GOOD_FOR_MS = 60_000;

interface Asked {
  answer: Promise<unknown>;
  cameMs?: number;
}

const asked = new Map<StoreLoad, Asked>();

const forget = () => asked.clear();

// Once the store is open, and when its lists are emptied for another one.
watchActions([setAppState, resetSalesSlice], forget);
// Some lists come empty while the access code is missing.
storeCodeGate.subscribe(forget);

const isGood = ({ cameMs }: Asked): boolean =>
  cameMs === undefined || msLeft(cameMs, GOOD_FOR_MS, Date.now()) > 0;

/**
 * Whoever gives an opening up on a weak line soon tries again. What has come, or is on its way, isn't asked for a
 * second time then.
 */
export const unlessAskedLately =
  (load: StoreLoad): StoreLoad =>
  (storeId) => {
    const known = asked.get(load);
    if (known && isGood(known)) return known.answer;
    const now: Asked = { answer: load(storeId) };
    asked.set(load, now);
    now.answer.then(
      () => {
        now.cameMs = Date.now();
      },
      () => asked.get(load) === now && asked.delete(load),
    );
    return now.answer;
  };
