import { logFailure } from '../platform/log';
import { type ApiEnvelope, apiErrorText } from '../server/envelope';
import { currentShiftCopies } from '../server/loader/currentShift';
import { openStoreId } from '../server/loader/openStore';
import { ShiftService } from '../server/services/ShiftService';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { Shift } from '../state/records';
import { upsertShift } from '../state/slices/shiftsSlice';
import { store } from '../state/store';
import { doneWhen } from '../ui';

/** Brings a shift, as the service has just answered it, to every place that shows it or sells by it. */
export function shiftChanged(storeId: RecordId, shift: Shift): void {
  // A shift of another store can be closed too, when the user signs out.
  if (sameAsTexts(openStoreId(), storeId)) store.dispatch(upsertShift(shift));
  void currentShiftCopies.rememberChange(storeId, shift);
}

/** The shift as the service has it now, or null when it can't be had. */
export async function fetchShift(storeId: RecordId, shiftId: RecordId): Promise<Shift | null> {
  try {
    const { success, data } = await ShiftService.getShift(storeId, shiftId);
    return success === true ? (data?.shift ?? null) : null;
  } catch {
    return null;
  }
}

type ShiftAnswer = ApiEnvelope<{ shift: Shift }>;

interface ShiftWrite {
  /** "Could not close the shift." */
  failed: string;
  /** The same for the log, where it needs more words. */
  log?: string;
  tell: (problem: string) => void;
  /** Takes the changed shift to where it shows. */
  take: (shift: Shift) => void;
  done?: (shift: Shift) => void;
  /** After a refusal or a lost answer the shift may be another one than the user sees. */
  lookAgain?: () => unknown;
}

/** How the dialogs of a shift take the outcome of what they send; every answer carries the changed shift. */
export const shiftOutcomes = ({ failed, log, tell, take, done, lookAgain }: ShiftWrite) => {
  const takeFrom = ({ data }: ShiftAnswer) => {
    if (data) take(data.shift);
  };
  return {
    judge: doneWhen<ShiftAnswer>(({ success, data }) => success === true && Boolean(data?.shift)),
    done: (answer: ShiftAnswer) => {
      takeFrom(answer);
      if (answer.data) done?.(answer.data.shift);
    },
    late: takeFrom,
    refused: (answer: ShiftAnswer) => {
      tell(apiErrorText(answer, `${failed} Please try again.`));
      return lookAgain?.();
    },
    unknown: (error: unknown) => {
      logFailure(log ?? failed.slice(0, -1), error);
      tell(`${failed} Check your connection and try again.`);
      return lookAgain?.();
    },
  };
};
