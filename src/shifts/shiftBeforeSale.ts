import { withinTimeLimit } from '../platform/timeLimit';
import { type RecordId, sameAsTexts } from '../state/ids';
import type { CurrentShiftAnswer, CurrentShiftCopy, Flag, Shift } from '../state/records';
import { requiresShiftToSell } from '../stores/storeSettings';
import { isShiftOpen } from './shiftRules';

/** Also the service's own words when it refuses a sale for want of a shift. */
export const SHIFT_REQUIRED_ERROR = 'Open a shift before making a sale';
export const OFFLINE_SHIFT_REQUIRED_TEXT = 'Open a shift while online before selling.';
export const SHIFT_CHECK_TIME_LIMIT_MS = 8000;

export interface ShiftCheckInput {
  storeRequireShiftToSell: Flag | undefined;
  isOwner: boolean;
  isOffline: boolean;
  /** The service itself has said what the current shift is. */
  currentShiftLoaded: boolean;
  currentShift: Shift | null;
  mustOpenShift: boolean;
  /** What the phone knows, from the service or from its own copy. */
  deviceShift: CurrentShiftCopy | null;
  userId: RecordId | null | undefined;
  storeId: RecordId | null | undefined;
}

/** Why a sale can't be made yet. */
export interface ShiftHold {
  /** The user can open a shift now; otherwise nothing helps until the app is online. */
  askToOpen: boolean;
  text: string;
}

type TillState = Omit<ShiftCheckInput, 'deviceShift' | 'mustOpenShift'> & {
  currentShiftFromDevice: boolean;
  mustOpenShift: boolean | null;
};

/** Turns the state of the till into what the rules below ask for. */
export function tillShiftCheck({
  currentShiftFromDevice,
  currentShiftLoaded,
  mustOpenShift,
  ...till
}: TillState): ShiftCheckInput {
  return {
    ...till,
    currentShiftLoaded: currentShiftLoaded && !currentShiftFromDevice && mustOpenShift !== null,
    mustOpenShift: mustOpenShift === true,
    deviceShift: currentShiftLoaded
      ? { shift: till.currentShift, mustOpenShift, savedAt: '' }
      : null,
  };
}

/** Online the service alone decides who needs a shift, owners included. */
export const mustOpenShiftToSell = (input: ShiftCheckInput): boolean =>
  !input.isOffline &&
  input.currentShiftLoaded &&
  input.mustOpenShift &&
  !isShiftOpen(input.currentShift);

/** What keeps the user from selling offline, or null. */
export function offlineShiftBlock(input: ShiftCheckInput): string | null {
  if (!input.isOffline) return null;
  const { deviceShift, userId, storeId } = input;
  const required =
    deviceShift?.mustOpenShift ??
    (requiresShiftToSell(input.storeRequireShiftToSell) && !input.isOwner);
  if (!required) return null;
  const shift = deviceShift?.shift;
  const isOwnShiftHere =
    isShiftOpen(shift) && sameAsTexts(shift.userId, userId) && sameAsTexts(shift.storeId, storeId);
  return isOwnShiftHere ? null : OFFLINE_SHIFT_REQUIRED_TEXT;
}

interface ShiftCheckOperations {
  /** Null when the service gave no answer. */
  loadFromApi: () => Promise<CurrentShiftAnswer | null>;
  readDeviceCopy: () => Promise<CurrentShiftCopy | null | undefined>;
  isOfflineNow: () => boolean;
  timeLimitMs?: number;
}

/**
 * Whether a sale has to wait for a shift; null lets it go ahead. Never fails: a service that stays
 * silent must not keep a shop from selling, and can still refuse the sale itself.
 */
export async function shiftHoldForSale(
  input: ShiftCheckInput,
  {
    loadFromApi,
    readDeviceCopy,
    isOfflineNow,
    timeLimitMs = SHIFT_CHECK_TIME_LIMIT_MS,
  }: ShiftCheckOperations,
): Promise<ShiftHold | null> {
  const within = <T>(work: () => Promise<T>) =>
    withinTimeLimit(new Promise<T>((resolve) => resolve(work())), timeLimitMs);

  const offlineHold = async (): Promise<ShiftHold | null> => {
    const deviceShift = (await within(readDeviceCopy)) ?? null;
    const text = offlineShiftBlock({ ...input, isOffline: true, deviceShift });
    return text === null ? null : { askToOpen: false, text };
  };

  if (input.isOffline) return offlineHold();
  const answer = input.currentShiftLoaded
    ? { shift: input.currentShift, mustOpenShift: input.mustOpenShift }
    : await within(loadFromApi);
  if (!answer) return isOfflineNow() ? offlineHold() : null;
  const mustOpen = mustOpenShiftToSell({
    ...input,
    currentShiftLoaded: true,
    currentShift: answer.shift,
    mustOpenShift: answer.mustOpenShift,
  });
  return mustOpen ? { askToOpen: true, text: SHIFT_REQUIRED_ERROR } : null;
}

/** Whether the service refused a sale because no shift is open. */
export const isShiftRequiredRefusal = (errors: unknown): boolean =>
  Array.isArray(errors) && errors[0] === SHIFT_REQUIRED_ERROR;
