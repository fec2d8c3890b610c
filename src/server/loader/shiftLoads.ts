import { type RecordId, sameAsNumbers } from '../../state/ids';
import { storeVisits } from '../../state/milestones';
import type { CurrentShiftAnswer } from '../../state/records';
import { listOf, recordOf, text } from '../../state/shapes';
import {
  currentShiftAnswered,
  currentShiftFromCopy,
  setShifts,
  upsertShift,
} from '../../state/slices/shiftsSlice';
import { store } from '../../state/store';
import type { ShiftListFilter } from '../services/payloads';
import { ShiftService } from '../services/ShiftService';
import { changesMeanwhile } from './changesMeanwhile';
import { getCurrentShift } from './currentShift';
import { tellOfAnswer, tellOfReading } from './lookUntilRead';
import { openStoreId } from './openStore';
import { successDataOf, warns, whole } from './runLoad';
import { ShiftNoticeService } from './ShiftNoticeService';

/** Starts a new store visit: current-shift answers asked for before it are dropped. */
export const forgetShiftLoads = (): void => storeVisits.pass();

async function loadCurrentShift(storeId: RecordId): Promise<CurrentShiftAnswer | null> {
  const userId = store.getState().auth.user?.id;
  const isSameVisit = storeVisits.ask();
  tellOfReading(loadCurrentShift);
  try {
    const result = await getCurrentShift(storeId, {
      isOffline: () => store.getState().offline.isOffline,
      getCurrent: ShiftService.getCurrent,
    });
    if (result.kind !== 'copy' && !store.getState().offline.isOffline)
      tellOfAnswer(loadCurrentShift);
    if (!isSameVisit() || !sameAsNumbers(openStoreId(), storeId)) return null;
    if (result.kind === 'copy') store.dispatch(currentShiftFromCopy(result.copy));
    if (result.kind !== 'answer') return null;
    store.dispatch(currentShiftAnswered(result.answer));
    void ShiftNoticeService.tellAutoClosedOnce(userId, result.lastAutoClosed);
    return result.answer;
  } catch (error) {
    warns('Failed to load the current shift (non-blocking)')(error);
    return null;
  }
}

const shiftRecords = listOf(recordOf({ cashierName: text }));

const shiftsAwaited = changesMeanwhile([upsertShift]);
let listsAskedFor = 0;

async function loadShifts(storeId: RecordId, filter?: ShiftListFilter) {
  listsAskedFor += 1;
  const question = listsAskedFor;
  const awaited = shiftsAwaited(storeId);
  try {
    const answer = await ShiftService.getShifts(storeId, filter);
    const data = successDataOf(answer, 'Failed to load shifts');
    const shifts = {
      shifts: whole(data.shifts, shiftRecords) ?? [],
      canManage: data.canManage === true,
    };
    // The answer to an earlier filter can come last.
    if (question === listsAskedFor) awaited.show(setShifts(shifts));
    return data;
  } finally {
    awaited.end();
  }
}

export const shiftLoads = { loadCurrentShift, loadShifts };
