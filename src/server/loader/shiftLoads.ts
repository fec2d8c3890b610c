/*
 * Loads a store's current shift and its list of shifts into the state. Both loads open a question
 * first and close it at the end, and each checks after waiting whether its answer still counts:
 * the current shift by store visit and open store, the list by a running number and what `awaited`
 * says. A failed current shift gives null, while a failed list rejects.
 */
import { logWarning } from '../../platform/log';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import { isOffline } from '../../state/online';
import type { CurrentShiftAnswer } from '../../state/records';
import { listOf, recordOf, text } from '../../state/shapes';
import {
  currentShiftAnswered,
  currentShiftFromCopy,
  setShifts,
  shiftsSlice,
  upsertShift,
} from '../../state/slices/shiftsSlice';
import { store } from '../../state/store';
import type { ShiftListFilter } from '../services/payloads';
import { ShiftService } from '../services/ShiftService';
import { changesMeanwhile } from './changesMeanwhile';
import { getCurrentShift } from './currentShift';
import { askingFor } from './keeper';
import { openStoreId } from './openStore';
import { answeredOrRefused, successDataOf, whole } from './runLoad';
import { ShiftNoticeService } from './ShiftNoticeService';

/** Each opening and leaving of a store. */
const storeVisits = (() => {
  let visit = 0;
  return {
    next: () => {
      visit += 1;
    },
    /** Gives a test that stays true until the next visit. */
    ask: () => {
      const asked = visit;
      return () => asked === visit;
    },
  };
})();

/** Starts a new store visit: current-shift answers asked for before it are dropped. */
export const forgetShiftLoads = (): void => storeVisits.next();

async function loadCurrentShift(storeId: RecordId): Promise<CurrentShiftAnswer | null> {
  // Read before the wait, so the notice goes to the user for whom the shift was asked, even if
  // another has signed in since.
  const userId = store.getState().auth.user?.id;
  const isSameVisit = storeVisits.ask();
  const question = askingFor(loadCurrentShift, storeId);
  try {
    const asked = getCurrentShift(
      storeId,
      { isOffline, getCurrent: ShiftService.getCurrent },
      question,
    );
    const result = await answeredOrRefused(question, asked);
    // The ids alone would let an answer through when the same store was left and opened again; the
    // visit test catches that.
    if (!isSameVisit() || !sameAsNumbers(openStoreId(), storeId)) return null;
    if (result.kind === 'copy') store.dispatch(currentShiftFromCopy(result.copy));
    // A copy fills the state but still gives null: the caller receives only what the service
    // answered.
    if (result.kind !== 'answer') return null;
    store.dispatch(currentShiftAnswered(result.answer));
    void ShiftNoticeService.tellAutoClosedOnce(userId, result.lastAutoClosed);
    return result.answer;
  } catch (error) {
    logWarning('Failed to load the current shift (non-blocking)', error);
    return null;
  } finally {
    question.end();
  }
}

const shiftRecords = listOf(recordOf({ cashierName: text }));

const shiftsAwaited = changesMeanwhile([upsertShift]);
/**
 * Shared by all stores and filters. If request 1 answers after request 2 was made, 1 differs from
 * 2 and its list isn't shown.
 */
let listsAskedFor = 0;

async function loadShifts(storeId: RecordId, filter?: ShiftListFilter) {
  listsAskedFor += 1;
  const number = listsAskedFor;
  const question = askingFor(loadShifts, storeId, filter);
  const awaited = shiftsAwaited(question, storeId);
  try {
    const asked = ShiftService.getShifts(storeId, filter).then((answer) =>
      successDataOf(answer, 'Failed to load shifts'),
    );
    const data = await answeredOrRefused(question, asked);
    // A missing list becomes an empty one, but a misshapen list throws before anything is shown.
    const shifts = {
      shifts: whole(data.shifts, shiftRecords) ?? [],
      canManage: data.canManage === true,
    };
    question.answered(shifts);
    // The answer to an earlier filter can come last.
    if (number === listsAskedFor && awaited.isWanted()) {
      // Only the list: done again in the state, an older change would bring its cash to the current shift.
      const steps = [setShifts(shifts), ...awaited.changes];
      // The reducer works on a fresh slice state, not on the one in the store. With one change
      // waiting it runs twice, for the answer and then the change, and the store gets a single
      // `setShifts`.
      store.dispatch(setShifts(steps.reduce(shiftsSlice.reducer, shiftsSlice.getInitialState())));
    }
    // The answer as it came: without the changes made meanwhile, and also when its list was not
    // shown.
    return data;
  } finally {
    awaited.end();
    question.end();
  }
}

export const shiftLoads = { loadCurrentShift, loadShifts };
