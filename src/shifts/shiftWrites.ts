import { type ApiEnvelope, apiErrorText } from '../server/envelope';
import { currentShiftCopies } from '../server/loader/currentShift';
import {
  noteOwnChange,
  overtakenSinceNow,
  readAgain,
  unchangedSinceNow,
} from '../server/loader/keeper';
import { openStoreId } from '../server/loader/openStore';
import { appDataLoader } from '../server/loader/useAppDataLoader';
import { ShiftService } from '../server/services/ShiftService';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Shift } from '../state/records';
import { upsertShift } from '../state/slices/shiftsSlice';
import { store } from '../state/store';
import { judgeSent, readRecord } from '../ui';

/** Brings a shift, as the service has just answered it, to every place that shows it or sells by it. */
export function shiftChanged(storeId: RecordId, shift: Shift): void {
  noteOwnChange(appDataLoader.loadCurrentShift, storeId);
  // A shift of another store can be closed too, when the user signs out.
  if (sameAsTexts(openStoreId(), storeId)) store.dispatch(upsertShift(shift));
  void currentShiftCopies.rememberChange(storeId, shift);
}

/** The shift as the service has it now. Fails when it can't be had, or was changed since the question. */
export async function readShift(storeId: RecordId, shiftId: RecordId): Promise<Shift> {
  const { loadCurrentShift } = appDataLoader;
  const isUpToDate = unchangedSinceNow(loadCurrentShift, storeId);
  const isOvertaken = overtakenSinceNow(loadCurrentShift, storeId);
  const answer = await ShiftService.getShift(storeId, shiftId).catch((error: unknown) => {
    // The dialogs ask here what became of a write, and may be closed before there is an answer.
    readAgain(storeId, loadCurrentShift);
    throw error;
  });
  const shift = readRecord(answer, 'shift', 'Could not load this shift.');
  if (!isUpToDate()) throw new Error('The shift was changed meanwhile');
  const { currentShift } = store.getState().shifts;
  const hasNewer = isOvertaken() && sameAsTexts(currentShift?.shiftId, shiftId);
  return hasNewer ? { ...shift, ...currentShift } : shift;
}

export type ShiftAnswer = ApiEnvelope<{ shift: Shift }>;

interface ShiftOutcomes {
  /** Takes the changed shift, which every answer carries. */
  done: (shift: Shift) => unknown;
  /** "Could not close the shift." */
  refused: string;
  /** After a refusal, too, the shift may be another one than the user sees. */
  lookAgain: () => unknown;
}

/** How the dialogs of a shift take the outcome of what they send. */
export const shiftOutcomes = ({ done, refused, lookAgain }: ShiftOutcomes) => ({
  judge: (answer: ShiftAnswer) => judgeSent(answer, Boolean(answer.data?.shift)),
  done: ({ data }: ShiftAnswer) => data && done(data.shift),
  refused: (answer: ShiftAnswer) => {
    void lookAgain();
    return apiErrorText(answer, `${refused} Please try again.`);
  },
  lookAgain,
});
