import { whileSameUser } from '../../offline/sameUser';
import { savedCopies } from '../../offline/savedCopies';
import { logWarning, warns } from '../../platform/log';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { CurrentShiftAnswer, CurrentShiftCopy, Shift } from '../../state/records';
import { asRecord, Refused } from '../envelope';
import type { ShiftService } from '../services/ShiftService';
import type { Question } from './keeper';

const NOT_SAVED = 'The shift could not be saved on this phone (non-blocking)';

export const currentShiftCopyName = (storeId: RecordId): string => `store:${storeId}:current-shift`;

const openShift = (value: unknown): Shift | null =>
  asRecord(value)?.shiftStatus === 'open' ? (value as Shift) : null;

export function currentShiftAnswerFrom(data: unknown): CurrentShiftAnswer {
  const answer = asRecord(data);
  return { shift: openShift(answer?.shift), mustOpenShift: answer?.mustOpenShift === true };
}

export function readCurrentShiftCopy(value: unknown): CurrentShiftCopy | undefined {
  const copy = asRecord(value);
  if (!copy || !('shift' in copy)) return undefined;
  return {
    shift: openShift(copy.shift),
    mustOpenShift: typeof copy.mustOpenShift === 'boolean' ? copy.mustOpenShift : null,
    savedAt: typeof copy.savedAt === 'string' ? copy.savedAt : '',
  };
}

/** The copy after a change to a shift, or null when it stays: another cashier's shift never touches it. */
export function shiftCopyAfterChange(
  copy: CurrentShiftCopy | undefined,
  changed: Shift,
  userId: RecordId | null | undefined,
  savedAt: string,
): CurrentShiftCopy | null {
  if (!sameAsTexts(changed.userId, userId)) return null;
  const mustOpenShift = copy?.mustOpenShift ?? null;
  if (openShift(changed)) return { shift: changed, mustOpenShift, savedAt };
  const closesTheCopied = sameAsTexts(copy?.shift?.shiftId, changed.shiftId);
  return closesTheCopied ? { shift: null, mustOpenShift, savedAt } : null;
}

/** The phone's copy of the user's current shift in each store. */
export const currentShiftCopies = {
  async read(storeId: RecordId): Promise<CurrentShiftCopy | undefined> {
    try {
      return readCurrentShiftCopy(await savedCopies.read(currentShiftCopyName(storeId)));
    } catch {
      return undefined;
    }
  },

  async save(
    storeId: RecordId,
    { shift, mustOpenShift }: Pick<CurrentShiftCopy, 'shift' | 'mustOpenShift'>,
    savedAt = new Date().toISOString(),
  ): Promise<void> {
    await savedCopies.save(currentShiftCopyName(storeId), { shift, mustOpenShift, savedAt });
  },

  /** Brings the copy up to date after this user opened, closed or counted a shift, or used the drawer. */
  async rememberChange(storeId: RecordId, changed: Shift): Promise<void> {
    try {
      const copy = await currentShiftCopies.read(storeId);
      const now = new Date().toISOString();
      const next = shiftCopyAfterChange(copy, changed, savedCopies.userId(), now);
      if (next) await currentShiftCopies.save(storeId, next, now);
    } catch (error) {
      logWarning(NOT_SAVED, error);
    }
  },
};

export type CurrentShiftResult =
  | { kind: 'copy'; copy: CurrentShiftCopy }
  | { kind: 'none' }
  | { kind: 'answer'; answer: CurrentShiftAnswer; lastAutoClosed: Shift | null };

interface CurrentShiftOperations {
  isOffline: () => boolean;
  getCurrent: typeof ShiftService.getCurrent;
}

/**
 * The user's shift in a store: the phone's copy while offline, else the service's answer. One that was
 * asked for before the user's latest change is dropped: it would close a shift just opened again. So is
 * one that a later question's answer has overtaken.
 */
export async function getCurrentShift(
  storeId: RecordId,
  { isOffline, getCurrent }: CurrentShiftOperations,
  question: Question,
): Promise<CurrentShiftResult> {
  if (isOffline()) {
    const copy = await currentShiftCopies.read(storeId);
    return copy ? { kind: 'copy', copy } : { kind: 'none' };
  }
  const isSameUser = whileSameUser();
  const { success, message, httpStatus, data } = await getCurrent(storeId);
  if (success !== true)
    throw new Refused(message || 'Failed to load the current shift', httpStatus);
  const answer = currentShiftAnswerFrom(data);
  const isUpToDate = () => question.answered() && question.isUnchanged();
  if (isUpToDate() && isSameUser()) {
    await currentShiftCopies.save(storeId, answer).catch(warns(NOT_SAVED));
  }
  if (!isUpToDate()) return { kind: 'none' };
  return { kind: 'answer', answer, lastAutoClosed: data?.lastAutoClosed ?? null };
}
